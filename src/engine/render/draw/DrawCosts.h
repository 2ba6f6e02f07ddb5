#pragma once
#include "engine/pch.h"

namespace engine {

/// What drawing a frame takes.
struct DrawCosts {
  enum Stage : uint8_t { Shadows, Sky, Solid, Outlines, Mixed, Canvases, Finish, kStages };
  static constexpr std::array<std::string_view, kStages> kNames{"shadows", "sky",      "solid", "outlines",
                                                                "mixed",   "canvases", "finish"};
  struct Cost {
    int calls = 0;
    int triangles = 0;
    double seconds = 0;
  };

  std::array<Cost, kStages> stages{};
  bool isTimed = false;

  Cost Sum() const;

  /// Adds the time until its end to a stage.
  class Watch {
   public:
    Watch(DrawCosts& costs, Stage stage);
    ~Watch();

   private:
    DrawCosts& _costs;
    Stage _stage;
    double _begin;
  };
};

}  // namespace engine
