#pragma once
#include "engine/objects/Component.h"

namespace engine {

/// One of the named layers in which cameras draw renderers and canvases; later names cover earlier ones.
struct SortingLayer {
  int32_t id = 0;

  static std::span<const std::string_view> Names();
  static bool Parse(std::string_view text, SortingLayer& layer);
  std::string ToText() const;
  auto operator<=>(const SortingLayer&) const = default;
};

/// Where something is drawn among the others that a camera sees: later ones on top.
struct Sorting {
  VALUE(Sorting, layer, order)
  SortingLayer layer;
  int32_t order = 0;
  auto operator<=>(const Sorting&) const = default;
};

/// Draws all renderers below its object as one, at its own place: none of them mixes with others.
class SortingGroup : public Component {
  FIELDS(SortingGroup, Component, _sorting, _sortsAtRoot)
 public:
  const Sorting& GetSorting() const { return _sorting; }
  void SetSorting(const Sorting& sorting) { _sorting = sorting; }
  /// Whether it stands among all others, and not inside a group above it.
  bool SortsAtRoot() const { return _sortsAtRoot; }
  void SetSortsAtRoot(bool sortsAtRoot) { _sortsAtRoot = sortsAtRoot; }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Sorting _sorting;
  bool _sortsAtRoot = false;
};

/// The place of a renderer with those of the groups around it, the outermost first.
struct SortingPath {
  struct Step {
    Sorting sorting;
    uint32_t group = 0;  // tells groups of one place apart
    auto operator<=>(const Step&) const = default;
  };
  std::array<Step, 4> steps{};
  auto operator<=>(const SortingPath&) const = default;

  static SortingPath Of(const SceneObject& object, const Sorting& own);
};

}  // namespace engine
