#include "engine/platform/Screen.h"

namespace engine {
namespace {

constexpr float kWidest = 3 / 4.f, kNarrowest = 9 / 21.f;  // width by height

struct State {
  glm::ivec2 window{540, 960}, size{540, 960}, largest{540, 960};
  float cutTop = 0, cutBottom = 0;
  std::vector<Rect> displays;
};

State& The() {
  static State& state = *new State;
  return state;
}

glm::ivec2 FitInto(const glm::ivec2& area) {
  const int width = std::min(area.x, int(std::lround(float(area.y) * kWidest)));
  return glm::max(glm::ivec2(width, std::min(area.y, int(std::lround(float(width) / kNarrowest)))), glm::ivec2(1));
}

}  // namespace

glm::ivec2 Screen::Size() { return The().size; }
glm::ivec2 Screen::LargestSize() { return The().largest; }
Rect Screen::SafeArea() {
  const State& state = The();
  const glm::vec2 size(state.size);
  return {0, std::round(size.y * state.cutBottom), size.x, std::round(size.y * (1 - state.cutTop - state.cutBottom))};
}
void Screen::SetCutouts(float top, float bottom) {
  The().cutTop = top;
  The().cutBottom = bottom;
}
glm::ivec2 Screen::WindowSize() { return The().window; }
glm::ivec2 Screen::CornerInWindow() { return (The().window - The().size) / 2; }

glm::vec2 Screen::FromWindow(const glm::vec2& point) {
  return glm::vec2(point.x, float(The().window.y) - point.y) - glm::vec2(CornerInWindow());
}
glm::vec2 Screen::ToWindow(const glm::vec2& point) {
  const glm::vec2 inside = point + glm::vec2(CornerInWindow());
  return {inside.x, float(The().window.y) - inside.y};
}

void Screen::SetWindowSize(const glm::ivec2& window, const glm::ivec2& display) {
  State& state = The();
  state.window = glm::max(window, glm::ivec2(1));
  state.largest = FitInto(display);
  state.size = FitInto(state.window);
}

const std::vector<Rect>& Screen::Displays() { return The().displays; }
void Screen::SetDisplays(std::vector<Rect> displays) { The().displays = std::move(displays); }

}  // namespace engine
