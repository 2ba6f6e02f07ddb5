#include "engine/platform/Program.h"

#include <cstdio>
#include <thread>

#include "engine/Modules.h"
#include "engine/assets/Assets.h"
#include "engine/input/InputEvent.h"
#include "engine/loop/Frame.h"
#include "engine/loop/Time.h"
#include "engine/maths/Random.h"
#include "engine/objects/Scene.h"
#include "engine/platform/App.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/render/Picture.h"

namespace engine {
namespace {

constexpr double kFixedFrame = 1 / 60.0;
constexpr int kCannotStart = 2;

}  // namespace

int Program::Run(const Game& game, int count, char** arguments) {
  try {
    const std::vector<std::string> texts(arguments + 1, arguments + count);
    const StartOptions options = StartOptions::Read(texts);
    if (options.wantsHelp) {
      std::fputs(StartOptions::Help("./play").c_str(), stdout);
      return 0;
    }
    Program program(game, options);
    program.LoadFirstScene();
    program.Loop();
    return 0;
  } catch (const std::invalid_argument& error) {
    fmt::print(stderr, "{}\nAll options: ./play --help\n", error.what());
  } catch (const NoDisplay& error) {
    fmt::print(stderr, "{}. Without a display start with --offscreen.\n", error.what());
  }
  return kCannotStart;
}

Program::Program(const Game& game, const StartOptions& options) : _game(game), _options(options) {
  App::SetVersion(game.version);
  Window::Open(
      {.title = game.title, .size = options.size.value_or(glm::ivec2(540, 960)), .isOffscreen = options.isOffscreen});
  Window::SetVerticalSync(options.isFixed ? 0 : 1);
  modules::Start();
  Frame::On(Phase::Draw, [this] { Draw(); });
  Frame::Start(options.isFixed);
  if (options.seed) Random::Seed(*options.seed);
  Assets::SetFolders(game.assetFolders);
}

Program::~Program() {
  Frame::Quit();
  Frame::Clear();
  Assets::Clear();
  Picture::Clear();
  Window::Close();
}

void Program::LoadFirstScene() {
  const std::string& name = _options.scene.empty() ? _game.firstScene : _options.scene;
  if (!name.empty()) Scenes::Load(name);
}

void Program::Loop() {
  _lastFrame = Time::Precise();
  while (!App::IsQuitting()) {
    React();
    WaitForNextFrame();
    const double now = Time::Precise();
    Frame::Run(_options.isFixed ? kFixedFrame : now - _lastFrame);
    _lastFrame = now;
  }
}

void Program::React() {
  const Window::News news = Window::TakeEvents();
  if (news.isFocused) {
    Feed({.kind = InputEvent::Kind::Focused, .isFocused = *news.isFocused});
    Frame::SetFocus(*news.isFocused);
  }
  if (news.isHidden) Frame::SetPaused(*news.isHidden);
  if (news.wantsToClose) {
    Frame::SetPaused(true);
    App::Quit();
  }
}

void Program::Draw() {
  Picture::SetSize(Screen::Size());
  Picture::Draw();
  Picture::Show(Screen::WindowSize(), Screen::CornerInWindow(), Screen::Size());
  Window::Swap();
}

void Program::WaitForNextFrame() {
  if (_options.isFixed) return;
  const int rate = Frame::IsPaused() ? 10 : App::TargetFrameRate();
  if (rate == 0) return;
  const double wait = _lastFrame + 1.0 / rate - Time::Precise();
  // The display's own beat may already have waited; half a millisecond less leaves it the last word.
  if (wait > 0.0005) std::this_thread::sleep_for(std::chrono::duration<double>(wait - 0.0005));
}

}  // namespace engine
