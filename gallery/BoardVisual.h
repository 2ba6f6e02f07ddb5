#pragma once
#include "ui/ICanvasVisual.h"
#include "ui/ScreenComponentCaller.h"

namespace gallery {

/// A board that hosts screen components as a screen does. Who derives from it shows them when it is ready.
class BoardVisual : public engine::Component, public game::ICanvasVisual {
  FIELDS(BoardVisual, Component, _caller)
 public:
  const game::CanvasVisualAnalyticsData& CanvasAnalyticsData() const override { return _analyticsData; }
  Component& CanvasBehaviour() override { return *this; }
  game::ScreenComponentCaller* ComponentCaller() override { return &_caller; }
  const game::ShowInfo& ShowData() const override { return _showData; }
  std::string Placement() const override { return "board"; }
  void SetPlacement(const std::string&) override {}

 protected:
  void ShowComponents(const game::ShowInfo& showData);

 private:
  game::ScreenComponentCaller _caller;
  game::ShowInfo _showData;
  game::CanvasVisualAnalyticsData _analyticsData{"board", "board"};
};

}  // namespace gallery
