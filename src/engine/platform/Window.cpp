#include "engine/platform/Window.h"

#include <SDL2/SDL.h>

#include "engine/platform/DesktopFullscreen.h"
#include "engine/platform/DisplayScale.h"
#include "engine/platform/Log.h"
#include "engine/platform/Screen.h"
#include "engine/platform/WindowEvents.h"
#include "engine/render/Pixels.h"

namespace engine {
namespace {

struct State {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  glm::ivec2 opened{0};
  std::optional<glm::ivec2> chosen;
  int refreshRate = 0;
  bool isOffscreen = false;
};

State& The() {
  static State& state = *new State;
  return state;
}

constexpr const char* kOffscreen = "offscreen";

/// As large as a low display can show, and then rather the game's widest shape than a tiny one.
glm::ivec2 Fit(const glm::ivec2& size, const glm::ivec2& room) {
  const glm::vec2 shares = glm::vec2(room) / glm::vec2(size);
  const glm::vec2 smaller = glm::vec2(size) * std::min({shares.x, shares.y, 1.f});
  return {std::min({size.x, room.x, int(std::max(smaller.x, smaller.y * 3 / 4))}), int(smaller.y)};
}

bool IsOnX11() { return SDL_GetCurrentVideoDriver() == std::string_view("x11"); }

/// SDL would believe to be fullscreen anyway, and the picture no longer match the window.
bool CanBeFullscreen() { return !IsOnX11() || DesktopKnowsFullscreen(); }

/// Where the window opens: in the middle of what panels leave of the first display, with its title bar.
SDL_Rect PlaceOnDisplay(const std::optional<glm::ivec2>& size) {
  // Elsewhere the desktop itself enlarges what it shows.
  const float scale = IsOnX11() ? DisplayScale() : 1;
  const glm::ivec2 wanted = size.value_or(glm::vec2(540, 960) * scale);
  SDL_Rect room;
  if (SDL_GetDisplayUsableBounds(0, &room) != 0)
    return {int(SDL_WINDOWPOS_CENTERED), int(SDL_WINDOWPOS_CENTERED), wanted.x, wanted.y};
  // Its height can be asked only when the window is there; no usual desktop has a higher one.
  const int titleBar = int(48 * scale);
  const glm::ivec2 most(room.w, room.h - titleBar), fitting = Fit(wanted, most);
  const glm::ivec2 corner = glm::ivec2(room.x, room.y) + (most - fitting) / 2;  // of the title bar
  return {corner.x, corner.y, fitting.x, fitting.y};
}

void ShowIcon(const std::filesystem::path& file) {
  try {
    Pixels icon = Pixels::Read(file);
    const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> surface(
        SDL_CreateRGBSurfaceWithFormatFrom(icon.rgba.data(), icon.size.x, icon.size.y, 32, icon.size.x * 4,
                                           SDL_PIXELFORMAT_RGBA32),
        &SDL_FreeSurface);
    SDL_SetWindowIcon(The().window, surface.get());
  } catch (const std::runtime_error& error) {
    log::Error("{} {}", file.string(), error.what());
  }
}

[[noreturn]] void Fail(std::string_view what) {
  const std::string reason = SDL_GetError();
  Window::Close();
  throw NoDisplay(fmt::format("{}: {}", what, reason));
}

void SetContextAttributes() {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
}

void TellDisplays(SDL_Window* window, const glm::vec2& pixelsInPoint) {
  glm::ivec2 corner;
  SDL_GetWindowPosition(window, &corner.x, &corner.y);
  std::vector<Rect> displays;
  for (int i = 0; i < SDL_GetNumVideoDisplays(); ++i) {
    SDL_Rect bounds{};
    SDL_GetDisplayBounds(i, &bounds);
    const glm::vec2 place = glm::vec2(bounds.x - corner.x, bounds.y - corner.y) * pixelsInPoint;
    const glm::vec2 size = glm::vec2(bounds.w, bounds.h) * pixelsInPoint;
    displays.insert(i == SDL_GetWindowDisplayIndex(window) ? displays.begin() : displays.end(),
                    {place.x, place.y, size.x, size.y});
  }
  Screen::SetDisplays(std::move(displays));
}

void TellSize() {
  SDL_Window* window = The().window;
  glm::ivec2 pixels, points;
  SDL_GL_GetDrawableSize(window, &pixels.x, &pixels.y);
  SDL_GetWindowSize(window, &points.x, &points.y);
  const bool fillsDisplay = Window::IsFullscreen() || SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED;
  if (!fillsDisplay && (The().chosen || points != The().opened)) The().chosen = points;
  SDL_DisplayMode mode;
  const bool isKnown = SDL_GetDesktopDisplayMode(std::max(SDL_GetWindowDisplayIndex(window), 0), &mode) == 0;
  The().refreshRate = isKnown ? mode.refresh_rate : 0;
  Screen::SetWindowSize(pixels, isKnown ? glm::max(glm::ivec2(mode.w, mode.h), pixels) : pixels);
  TellDisplays(window, glm::vec2(pixels) / glm::vec2(points));
}

}  // namespace

void Window::Open(const Options& options) {
  // The mouse becomes a touch in the input layer; SDL's own doubles would count twice.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  if (options.isOffscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, kOffscreen);
  if (SDL_Init(SDL_INIT_VIDEO) != 0) Fail("no display can be used");
  if (!options.isOffscreen) SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);  // the game does without
  // Without any display SDL falls back to drivers that show nothing.
  const std::string_view driver = SDL_GetCurrentVideoDriver();
  if (!options.isOffscreen && (driver == kOffscreen || driver == "dummy" || driver == "evdev")) {
    SDL_SetError("this session has none");
    Fail("no display can be used");
  }

  SetContextAttributes();
  uint32_t flags = SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
  if (options.isFullscreen && CanBeFullscreen()) flags |= SDL_WINDOW_FULLSCREEN_DESKTOP;
  constexpr int kMiddle = SDL_WINDOWPOS_CENTERED;
  const SDL_Rect place = options.size && !options.mustFit ? SDL_Rect{kMiddle, kMiddle, options.size->x, options.size->y}
                                                          : PlaceOnDisplay(options.size);
  The().opened = {place.w, place.h};
  The().isOffscreen = options.isOffscreen;
  The().window = SDL_CreateWindow(options.title.c_str(), place.x, place.y, place.w, place.h, flags);
  if (!The().window) Fail("the window does not open");
  SDL_SetWindowMinimumSize(The().window, 180, 320);
  if (!options.isOffscreen) ShowIcon(options.icon);
  The().context = SDL_GL_CreateContext(The().window);
  if (!The().context) Fail("the display does not draw with OpenGL ES 3");
  TellSize();
}

void Window::Close() {
  State& state = The();
  if (state.context) SDL_GL_DeleteContext(std::exchange(state.context, nullptr));
  if (state.window) SDL_DestroyWindow(std::exchange(state.window, nullptr));
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Window::IsOpen() { return The().context; }
void Window::Hide() { SDL_HideWindow(The().window); }
bool Window::IsOffscreen() { return The().isOffscreen; }
std::optional<glm::ivec2> Window::ChosenSize() { return The().chosen; }

bool Window::IsFullscreen() { return SDL_GetWindowFlags(The().window) & SDL_WINDOW_FULLSCREEN_DESKTOP; }
void Window::SetFullscreen(bool fullscreen) {
  if (fullscreen && !CanBeFullscreen()) return log::Info("This desktop cannot make a window fullscreen");
  SDL_SetWindowFullscreen(The().window, fullscreen ? uint32_t(SDL_WINDOW_FULLSCREEN_DESKTOP) : 0);
}

void Window::SetVerticalSync(int refreshes) {
  if (IsOpen()) SDL_GL_SetSwapInterval(refreshes);
}
int Window::RefreshRate() { return The().refreshRate; }
void Window::Swap() { SDL_GL_SwapWindow(The().window); }

Window::News Window::TakeEvents() {
  News news;
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    if (event.type == SDL_QUIT) news.wantsToClose = true;
    if (event.type != SDL_WINDOWEVENT) {
      FeedFromSystem(event);
      continue;
    }
    switch (event.window.event) {
      case SDL_WINDOWEVENT_CLOSE:
        news.wantsToClose = true;
        break;
      case SDL_WINDOWEVENT_SIZE_CHANGED:
      case SDL_WINDOWEVENT_MOVED:
      case SDL_WINDOWEVENT_DISPLAY_CHANGED:
        TellSize();
        break;
      case SDL_WINDOWEVENT_HIDDEN:
      case SDL_WINDOWEVENT_MINIMIZED:
        news.isHidden = true;
        break;
      case SDL_WINDOWEVENT_SHOWN:
      case SDL_WINDOWEVENT_RESTORED:
      case SDL_WINDOWEVENT_MAXIMIZED:
        news.isHidden = false;
        break;
      case SDL_WINDOWEVENT_FOCUS_GAINED:
        news.isFocused = true;
        break;
      case SDL_WINDOWEVENT_FOCUS_LOST:
        news.isFocused = false;
        break;
      default:
        break;
    }
  }
  return news;
}

}  // namespace engine
