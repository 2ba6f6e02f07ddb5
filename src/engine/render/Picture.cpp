/*
 * Draws each frame into a target of its own, which can then be put into the window or read back. A
 * frame fits the targets to size and quality, lets the cameras draw in turn, smooths the edges
 * into a second target if there is one, and last draws the layers on top. All functions share one
 * state, made at first use, so a new size or quality only takes effect with the next frame.
 */
#include "engine/render/Picture.h"

#include "engine/render/draw/CameraView.h"
#include "engine/render/draw/PaintedSides.h"
#include "engine/render/draw/SmoothEdges.h"

namespace engine {
namespace {

struct TopLayer {
  int order;
  std::function<void()> draw;
};

struct State {
  glm::ivec2 size{540, 960};
  std::unique_ptr<gpu::Target> target;    // drawn into
  std::unique_ptr<gpu::Target> finished;  // the same with its edges smoothed
  std::unique_ptr<DrawTools> tools;
  std::vector<std::unique_ptr<CameraView>> views;
  std::vector<SortedLayer*> layers;
  std::vector<TopLayer> top;
  PaintedSides sides;
  SmoothEdges smooth;
  DrawCosts costs;
  Quality quality = Quality::Full, targetQuality = Quality::Full;
};

// Never deleted, so layers can still remove themselves while the program ends.
State& The() {
  static State& state = *new State;
  return state;
}

enum class Smoothing : uint8_t { None, Afterwards, Samples };

/// Where the processor draws, four samples a pixel cost as much as all else together: each step of quality is smoothed
/// there as the next lower one is by a card.
Smoothing SmoothingOf(Quality quality) {
  // The cast relies on both enums having the same order. On a card Full gives Samples; on a
  // processor Full (2) becomes 1, Afterwards, while Middle and Cheap both end at None.
  static const int less = gpu::IsProcessor() ? 1 : 0;
  return Smoothing(std::max(int(quality) - less, 0));
}

const gpu::Target& Finished() { return The().finished ? *The().finished : *The().target; }

bool FillsPicture(const Camera& camera) {
  const bool clears = camera.GetClear() == Clear::Color || camera.GetClear() == Clear::Sky;
  return clears && camera.Viewport() == Rect{0, 0, 1, 1};
}

void PrepareTargets() {
  State& state = The();
  if (state.target && state.target->Size() == state.size && state.targetQuality == state.quality) return;
  // Drivers tell targets with samples from others.
  if (std::exchange(state.targetQuality, state.quality) != state.quality && state.tools) state.tools->looks = {};
  // Stays empty when nothing is smoothed; `Finished` then falls back to the target itself.
  state.finished.reset();
  const Smoothing smoothing = SmoothingOf(state.quality);
  state.target =
      std::make_unique<gpu::Target>(state.size, gpu::Target::Kind::Color, smoothing == Smoothing::Samples ? 4 : 0);
  if (smoothing != Smoothing::None) state.finished = std::make_unique<gpu::Target>(state.size, gpu::Target::Kind::Flat);
}

void DrawOnTop() {
  gpu::SetViewport({0, 0}, The().size);
  for (const TopLayer& layer : The().top) {
    // Set anew for each layer, since the one before may have left other settings behind.
    gpu::State{.mixing = gpu::Mixing::Over, .faces = gpu::Faces::Both, .testsDepth = false, .writesDepth = false}.Use();
    layer.draw();
  }
}

/// Canvases smooth their own edges: they are drawn afterwards.
void FinishWorld() {
  State& state = The();
  if (!state.finished) return;
  const DrawCosts::Watch watch(state.costs, DrawCosts::Finish);
  if (state.target->Samples() > 0)
    state.target->CopyTo(*state.finished);
  else
    state.smooth.Draw(*state.target, *state.finished);
  // What is drawn on top has to land in the smoothed picture, which is the one shown and read.
  state.finished->Use();
}

}  // namespace

Quality CurrentQuality() { return The().quality; }
void SetQuality(Quality quality) { The().quality = quality; }

const glm::ivec2& Picture::Size() { return The().size; }
void Picture::SetSize(const glm::ivec2& size) { The().size = glm::max(size, glm::ivec2(1)); }

void Picture::Add(SortedLayer& layer) { The().layers.push_back(&layer); }
void Picture::Remove(SortedLayer& layer) { std::erase(The().layers, &layer); }

void Picture::AddOnTop(int order, std::function<void()> draw) {
  auto& top = The().top;
  // The first layer with a greater order. Among orders 1, 5, 5 a new 3 goes before both fives and
  // a new 5 after them, so equal orders are drawn as they were added.
  const auto later = std::find_if(top.begin(), top.end(), [&](const TopLayer& one) { return one.order > order; });
  top.insert(later, {order, std::move(draw)});
}

void Picture::Draw() {
  State& state = The();
  PrepareTargets();
  state.costs.stages = {};

  if (!state.tools) state.tools = std::make_unique<DrawTools>();
  const std::vector<Camera*>& cameras = Camera::All();
  while (state.views.size() < cameras.size()) state.views.push_back(std::make_unique<CameraView>(*state.tools));
  if (!state.tools->looks.HaveBegun()) {
    state.target->Use();
    DrawOnTop();  // so that the driver is ready for canvases in the world; what follows covers it
  }
  // Only a first camera that clears the whole picture hides what the last frame left; otherwise it
  // is wiped to black here.
  if (cameras.empty() || !FillsPicture(*cameras[0])) {
    state.target->Use();
    gpu::State().Use();
    gpu::ClearColor({0, 0, 0, 1});
    gpu::ClearDepth();
  }
  for (size_t i = 0; i < cameras.size(); ++i)
    state.views[i]->Draw(*cameras[i], state.layers, *state.target, state.costs);

  FinishWorld();
  const DrawCosts::Watch watch(state.costs, DrawCosts::Canvases);
  DrawOnTop();
}

void Picture::Show(const glm::ivec2& window, const glm::ivec2& corner, const glm::ivec2& size) {
  The().sides.Draw(window, corner, size);
  Finished().Show(corner, size);
}

Pixels Picture::Read() {
  Pixels pixels;
  // Before the first frame, and after `Clear`, there is nothing to read: the result is empty with
  // size zero.
  if (!The().target) return pixels;
  Finished().Read(pixels.rgba);
  pixels.size = Finished().Size();
  // The GPU counts rows from the bottom.
  const size_t row = size_t(pixels.size.x) * 4;
  // Rows are swapped in place from both ends; of five rows, 0 and 4 change places, then 1 and 3,
  // and 2 stays. A height is at least 1, so `high` does not start below zero.
  for (size_t low = 0, high = size_t(pixels.size.y) - 1; low < high; ++low, --high)
    std::swap_ranges(&pixels.rgba[low * row], &pixels.rgba[low * row] + row, &pixels.rgba[high * row]);
  return pixels;
}

const DrawCosts& Picture::LastCosts() { return The().costs; }
void Picture::SetTimed(bool timed) { The().costs.isTimed = timed; }

// Layers, size and quality are kept, so a later frame can build the rest again. The views go
// before the tools from which they were made.
void Picture::Clear() {
  The().target.reset();
  The().finished.reset();
  The().views.clear();
  The().tools.reset();
  The().sides = {};
  The().smooth = {};
}

}  // namespace engine
