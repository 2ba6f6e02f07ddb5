#include "engine/platform/App.h"

#include <malloc.h>

#include "engine/loop/Time.h"
#include "engine/platform/Window.h"

namespace engine {
namespace {

struct State {
  bool isQuitting = false;
  bool isClosing = false;
  bool isDeveloper = false;
  int frameRate = 60;
  std::string version;
};

State& The() {
  static State& state = *new State;
  return state;
}

}  // namespace

void App::Quit() { The().isQuitting = true; }
bool App::IsQuitting() { return The().isQuitting; }
void App::Close() { The().isClosing = true; }
bool App::IsClosing() { return The().isClosing; }
void App::SetTargetFrameRate(int framesPerSecond) { The().frameRate = std::max(framesPerSecond, 0); }
int App::TargetFrameRate() { return The().frameRate; }
void App::SetVerticalSync(int refreshes) { Window::SetVerticalSync(Time::IsFixed() ? 0 : refreshes); }
bool App::IsDeveloper() { return The().isDeveloper; }
void App::SetDeveloper(bool isDeveloper) { The().isDeveloper = isDeveloper; }
void App::FreeMemory() { ::malloc_trim(0); }
Event<>& App::OnLowMemory() {
  static auto& event = *new Event<>;
  return event;
}
const std::string& App::Version() { return The().version; }
void App::SetVersion(std::string version) { The().version = std::move(version); }

}  // namespace engine
