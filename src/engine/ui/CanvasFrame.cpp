#include "engine/Modules.h"
#include "engine/loop/Frame.h"
#include "engine/render/Picture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasContent.h"
#include "engine/ui/CanvasTargets.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

void modules::Canvases() {
  Frame::On(Phase::Input, &EventSystem::RunFrame, 100);  // after the devices
  Frame::On(Phase::Layout, [] {
    // By index: a new size may switch canvases on and off.
    for (size_t i = 0; i < Canvas::Sorted().size(); ++i) Canvas::Sorted()[i]->FitToScreen();
    Layout::UpdateCanvases();
    Canvas::Sorted();  // as the cameras will draw them
  });
  Picture::AddOnTop(0, [] {
    for (Canvas* canvas : Canvas::Sorted())
      if (canvas->Root().IsOverlay() && canvas->IsShown()) canvas->Content().DrawOverlay();
  });
  ScriptTargets::Add(MakeCanvasTargets());
}

}  // namespace engine
