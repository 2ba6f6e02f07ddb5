/*
 * Times what a large canvas costs in a frame: at rest, after one small change, when all is laid
 * out anew, and when a point is looked up in it. Each benchmark builds its own FullScreen before
 * the timed loop, so that building is not measured. The screen keeps references to the canvas, one
 * layout element and one text, and the benchmarks make their changes through these. RunFrame then
 * does the work that follows from a change.
 */
#include <benchmark/benchmark.h>

#include "engine/assets/Assets.h"
#include "engine/loop/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Screen.h"
#include "engine/text/Quads.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasContent.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"

using namespace engine;

namespace {

/// A screen of 1,000 elements: ten columns of twenty rows, each row a box with a button, a picture and two labels.
class FullScreen {
 public:
  FullScreen() {
    Assets::SetFolders({SOURCE_FOLDER "/assets"});
    Frame::Start(true);
    Screen::SetWindowSize({1080, 1920}, {1080, 1920});
    SceneObject& root = Scenes::Create("Benchmark").Adopt(SceneObject::Make("canvas", &RectTransform::StaticClass()));
    canvas = &root.Add<Canvas>();
    root.Add<CanvasScaler>();
    root.Add<GraphicRaycaster>();
    root.Add<HorizontalLayoutGroup>().SetExpandsWidth(true);
    for (int column = 0; column < 10; ++column) {
      SceneObject& list = AddRect(root);
      list.Add<VerticalLayoutGroup>().SetSpacing(4);
      for (int row = 0; row < 20; ++row) {
        SceneObject& line = AddRect(list);
        line.Add<Box>().SetRadius(8);
        line.Add<HorizontalLayoutGroup>().SetSpacing(2);
        for (int part = 0; part < 4; ++part) {
          SceneObject& child = AddRect(line);
          if (part < 2) {
            child.Add<Image>();
          } else {
            Text& text = child.Add<Text>();
            text.SetSize(16);
            text.SetWraps(false);
            text.SetText("12,450");
            // Keeps the first text made, which is part 2 of the first row in the first column. The
            // later ones find the reference taken.
            if (!words) words = &text;
          }
          if (part == 0) child.Add<Button>();
          auto& element = child.Add<LayoutElement>();
          element.SetPreferredWidth(20);
          element.SetPreferredHeight(60);
          // Likewise the first layout element, which sits on the button in part 0 of the first
          // row.
          if (!label) label = &element;
        }
      }
    }
    // One whole frame runs here, so that the first layout of the new screen stays out of the timed
    // loops.
    Frame::Run(1 / 60.0);
  }
  ~FullScreen() {
    Frame::Clear();
    Assets::SetFolders({});
  }

  /// All that a frame does for the canvases, but the drawing itself.
  void RunFrame() {
    // Layout goes first, so that the content is updated from the rectangles of this frame and not
    // of the one before.
    Layout::UpdateCanvases();
    canvas->Content().Update();
  }

  Ref<Canvas> canvas;
  Ref<LayoutElement> label;
  Ref<Text> words;

 private:
  static SceneObject& AddRect(SceneObject& parent) {
    return parent.AddChild(SceneObject::Make("element", &RectTransform::StaticClass()));
  }
};

void CanvasIdle(benchmark::State& state) {
  FullScreen screen;
  for (auto _ : state) screen.RunFrame();
  // Shows how much the canvas holds, to read the time against.
  state.counters["quads"] = double(screen.canvas->Content().Quads().size());
}
BENCHMARK(CanvasIdle)->Unit(benchmark::kMicrosecond);

void CanvasWhenOneLabelGrows(benchmark::State& state) {
  FullScreen screen;
  float width = 20;
  for (auto _ : state) {
    // The width differs from the last one in each pass, so no pass is without a change: from 20 it
    // climbs to 31, and as 31 > 30 it then falls back to 20.
    width = width > 30 ? 20 : width + 1;
    screen.label->SetPreferredWidth(width);
    screen.RunFrame();
  }
}
BENCHMARK(CanvasWhenOneLabelGrows)->Unit(benchmark::kMicrosecond);

void CanvasWhenOneTextChanges(benchmark::State& state) {
  FullScreen screen;
  int coins = 12450;
  for (auto _ : state) {
    // Counts up from the number the label first shows, so the first new text is 12451 and no text
    // comes twice in a row.
    screen.words->SetText(std::to_string(++coins));
    screen.RunFrame();
  }
}
BENCHMARK(CanvasWhenOneTextChanges)->Unit(benchmark::kMicrosecond);

void CanvasLaidOutAnew(benchmark::State& state) {
  FullScreen screen;
  for (auto _ : state) {
    // Nothing has changed here, so both the layout and the structure are asked for by hand.
    Layout::RebuildNow(screen.canvas->Rectangle());
    Canvas::MarkStructure(screen.canvas->Owner());
    screen.canvas->Content().Update();
  }
}
BENCHMARK(CanvasLaidOutAnew)->Unit(benchmark::kMicrosecond);

void CanvasHit(benchmark::State& state) {
  FullScreen screen;
  // A point within the window of 1080 by 1920. DoNotOptimize keeps the compiler from dropping a
  // result that nobody reads.
  for (auto _ : state) benchmark::DoNotOptimize(EventSystem::Raycast({500, 900}));
}
BENCHMARK(CanvasHit)->Unit(benchmark::kMicrosecond);

}  // namespace
