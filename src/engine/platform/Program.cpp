#include "engine/platform/Program.h"

#include <malloc.h>
#include <signal.h>

#include <cstdio>
#include <ctime>
#include <thread>

#include "engine/Modules.h"
#include "engine/assets/Assets.h"
#include "engine/assets/ReadAhead.h"
#include "engine/input/Input.h"
#include "engine/input/InputEvent.h"
#include "engine/loop/Frame.h"
#include "engine/loop/LongFrames.h"
#include "engine/loop/Time.h"
#include "engine/loop/Workers.h"
#include "engine/maths/Random.h"
#include "engine/objects/Scene.h"
#include "engine/platform/App.h"
#include "engine/platform/CrashReport.h"
#include "engine/platform/Device.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Log.h"
#include "engine/platform/Preferences.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Window.h"
#include "engine/render/Picture.h"
#include "engine/render/gpu/State.h"
#include "engine/sound/SoundDesk.h"
#include "engine/sound/WaveFile.h"
#include "engine/tween/Tween.h"

namespace engine {
namespace {

constexpr int kFailed = 1, kCannotStart = 2;
constexpr double kFixedFrame = 1 / 60.0;
constexpr int kFramesASecondWhilePaused = 10;
constexpr double kLongestSave = 2;  // in seconds, after the game was closed
// A picture that nobody looks at is drawn now and then, so that its faults show.
constexpr uint64_t kUnseenPictures = 300, kUnseenWhileMeasured = 8;

void ChooseFolders(const Game& game, const StartOptions& options) {
  if (options.data.empty())
    Folders::ChooseStandard(game.folder);
  else
    Folders::Choose(options.data);
  if (!options.services.empty()) Folders::ChooseServices(options.services);
}

void OpenLog() {
  const std::filesystem::path file = Folders::Logs() / "log.txt";
  std::error_code noneYet;
  std::filesystem::rename(file, Folders::Logs() / "previous-log.txt", noneYet);
  log::OpenFile(file);
}

/// A terminal that closes ends the game as a wish to end it does, so that it saves. Who started it with nohup wants it
/// to go on.
void OutliveTerminal() {
  struct sigaction now{};
  if (::sigaction(SIGHUP, nullptr, &now) == 0 && now.sa_handler == SIG_DFL)
    ::signal(SIGHUP, [](int) { ::raise(SIGTERM); });
  // Nobody need read what the game prints. Ignored for good, the signal would be so in a browser that it opens, too.
  ::signal(SIGPIPE, [](int) {});
}

int Fail(int code, std::string_view why) {
  fmt::print(stderr, "{}\n", why);
  return code;
}

/// What outlives the game would outlive every restart and level too.
bool NothingIsLeft() {
  const auto living = Object::Living();
  for (const auto& [name, count] : living) log::Error("Still alive at the end: {} {}", count, name);
  return living.empty();
}

}  // namespace

int Program::Run(const Game& game, int count, char** arguments) {
  // Large blocks go back to the system when they are freed. By default the first that is freed ends that.
  ::mallopt(M_MMAP_THRESHOLD, 1 << 20);
  const std::vector<std::string> words(arguments + 1, arguments + count);
  bool hasFailed = true;
  try {
    const StartOptions options = StartOptions::Read(words, game.options);
    if (options.wantsHelp) {
      std::fputs(StartOptions::Help("./play", game.options).c_str(), stdout);
      return 0;
    }
    ChooseFolders(game, options);
    if (!Folders::Occupy()) {
      if (game.handOver && game.handOver()) {
        fmt::print("The game is running already, and opens this as soon as you turn to it.\n");
        return 0;
      }
      return Fail(kCannotStart,
                  fmt::format("The game is running already with the files in {}. Two would overwrite each "
                              "other's; --data DIR names another folder.",
                              Folders::Data().string()));
    }
    OpenLog();
    CrashReport::Begin(game.version);
    OutliveTerminal();
    {
      Program program(game, options);
      if (game.begin) game.begin();
      program.LoadFirstScene();
      program.ReadScript();
      program.Loop();
      if (options.longFrames) fmt::print("{}", LongFrames::Report());
      if (!options.sound.empty()) WriteWave(options.sound, program._heard);
      hasFailed = program._hasFailed;
    }
    CrashReport::End();
  } catch (const std::invalid_argument& error) {
    return Fail(kCannotStart, fmt::format("{}\nAll options: ./play --help", error.what()));
  } catch (const std::filesystem::filesystem_error& error) {
    return Fail(kCannotStart, fmt::format("The game cannot keep its files: {}", error.what()));
  } catch (const NoDisplay& error) {
    return Fail(kCannotStart, fmt::format("{}. Without a display start with --offscreen.", error.what()));
  } catch (const std::exception& error) {
    log::Error("{}", error.what());
    return kFailed;
  }
  return NothingIsLeft() && !hasFailed ? 0 : kFailed;
}

Program::Program(const Game& game, const StartOptions& options)
    : _game(game), _options(options), _readingAhead(ReadAhead(game.assetFolders)) {
  App::SetVersion(game.version);
  App::SetDeveloper(options.isDeveloper);
  Device::SetFixedId(options.seed.value_or(0));
  if (!options.locale.empty()) Device::SetLocale(options.locale);
  OpenWindow();
  if (options.isFixed) {
    ::setenv("TZ", "UTC", 1);
    ::tzset();
    _date.emplace();
  }
  modules::Start();
  Frame::On(Phase::Input, [this] { PlayScript(); }, -1000);
  Frame::On(Phase::Draw, [this] { Draw(); });
  Frame::Start(options.isFixed, _date ? _date->Start() : 0);
  if (options.seed) Random::Seed(*options.seed);
  Assets::SetFolders(game.assetFolders);
  if (!options.sound.empty())
    SoundDesk::Record(_heard);
  else if (!options.isOffscreen && !options.isFixed)
    SoundDesk::OpenCard();
}

Program::~Program() {
  Frame::Quit();
  if (_game.end) _game.end();
  Tween::KillAll();
  RememberWindow();
  Preferences::OfGame().Save();
  Frame::Clear();
  Tween::KillAll();  // what ending objects have begun
  Assets::SetFolders({});
  SoundDesk::Close();
  Picture::Clear();
  Window::Close();
  Workers::Finish();
}

void Program::OpenWindow() {
  Preferences kept("window");
  const bool isNew = _options.size || _options.isOffscreen;
  std::optional<glm::ivec2> size;
  if (isNew)
    size = _options.size.value_or(glm::ivec2(540, 960));
  else if (kept.Has("width"))
    size = {kept.GetInt("width"), kept.GetInt("height")};
  if (size) size = glm::clamp(*size, 180, 8192);
  Window::Open({.title = _game.title,
                .icon = _game.icon,
                .size = size,
                .mustFit = !isNew,
                .isFullscreen = !isNew && kept.GetInt("fullscreen") != 0,
                .isOffscreen = _options.isOffscreen});
  Window::SetVerticalSync(_options.isFixed ? 0 : 1);
  Picture::SetSize(Screen::Size());
  if (_options.isFixed || kept.GetText("slow") != gpu::DeviceName()) return;
  // A step better than last time: the machine may only have been busy.
  SetQuality(kept.GetInt("quality") == int(Quality::Cheap) ? Quality::Middle : Quality::Full);
  kept.SetInt("quality", int(CurrentQuality()));
  kept.Save();
}

/// Each start without late pictures takes one step of it back.
void Program::DrawLess() {
  if (CurrentQuality() == Quality::Cheap) return;
  log::Info("Pictures come late: they are drawn with less detail from now on");
  SetQuality(CurrentQuality() == Quality::Full ? Quality::Middle : Quality::Cheap);
  Preferences kept("window");
  kept.SetText("slow", gpu::DeviceName());
  kept.SetInt("quality", int(CurrentQuality()));
  kept.Save();
}

void Program::RememberWindow() {
  if (_options.size || _options.isOffscreen) return;
  Preferences kept("window");
  if (const std::optional<glm::ivec2> size = Window::ChosenSize()) {
    kept.SetInt("width", size->x);
    kept.SetInt("height", size->y);
  }
  kept.SetInt("fullscreen", Window::IsFullscreen());
  kept.Save();
}

void Program::LoadFirstScene() {
  const std::string& name = _options.scene.empty() ? _game.firstScene : _options.scene;
  if (!Assets::Exists(name)) {
    const std::vector<std::string> all = Assets::List();
    throw std::invalid_argument(
        fmt::format("there is no scene \"{}\"{}", name, DidYouMean(name, {all.begin(), all.end()})));
  }
  Scenes::Load(name);
}

void Program::ReadScript() {
  if (_options.script.empty()) return;
  _script.emplace(_options.script, ScriptHooks{.close = [this] { CloseAsPlayer(); },
                                               .restart = _game.restart,
                                               .showPicture = [this] { _isPictureWanted = true; },
                                               .heard = _options.sound.empty() ? nullptr : &_heard});
}

void Program::Loop() {
  _lastFrame = Time::Precise() - kFixedFrame;  // the first one comes at once
  if (_options.longFrames) LongFrames::Begin(*_options.longFrames);
  while (!App::IsQuitting()) {
    WaitForNextFrame();
    TakeNews();  // after the wait: what was touched meanwhile is in this picture
    const double now = Time::Precise();
    // Only what drawing takes: less detail would not bring back what files and a covered window do.
    if (!_options.isFixed && !Frame::IsPaused() && Input::HasFocus() &&
        _latePictures.Note(_drawing, App::TargetFrameRate()))
      DrawLess();
    Frame::Run(_options.isFixed ? kFixedFrame : now - _lastFrame);
    if (LongFrames::IsOn()) LongFrames::EndFrame(Moment());
    _lastFrame = now;
    if (_date) _date->Keep(Time::UtcMicroseconds());
  }
}

void Program::PlayScript() {
  if (!_script || App::IsQuitting()) return;
  try {
    _script->Advance();
    if (_script->IsDone()) App::Quit();
  } catch (const ScriptError& error) {
    log::Error("{}", error.what());
    _hasFailed = true;
    App::Quit();
  }
}

void Program::TakeNews() {
  const Window::News news = Window::TakeEvents();
  if (news.isFocused) {
    Feed({.kind = InputEvent::Kind::Focused, .isFocused = *news.isFocused});
    Frame::SetFocus(*news.isFocused);
  }
  if (news.isHidden) SetPaused(*news.isHidden);
  if (news.wantsToClose || App::IsClosing()) CloseAsPlayer();
  Device::CheckMemory();
}

void Program::SetPaused(bool paused) {
  if (paused) ReleaseAllInput();
  Frame::SetPaused(paused);
  if (paused) Preferences::OfGame().Save();
}

void Program::CloseAsPlayer() {
  SetPaused(true);
  FinishSaving();
  App::Quit();
}

// Files are written by now. What goes elsewhere may take its time, or never arrive.
void Program::FinishSaving() {
  if (!_game.isSaving) return;
  Window::Hide();
  for (double waited = 0; _game.isSaving() && waited < kLongestSave; waited += kFixedFrame) {
    if (!_options.isFixed) std::this_thread::sleep_for(std::chrono::duration<double>(kFixedFrame));
    Frame::PassPaused(kFixedFrame);
  }
}

void Program::Draw() {
  const bool isSeen = !_options.isOffscreen || !_options.isFixed ||
                      Time::FrameCount() % (LongFrames::IsOn() ? kUnseenWhileMeasured : kUnseenPictures) == 1;
  Picture::SetSize(Screen::Size());
  if (!std::exchange(_isPictureWanted, false) && !isSeen) return;
  const double begin = Time::Precise();
  if (LongFrames::IsOn())
    DrawMeasured();
  else
    Picture::Draw();
  if (!_options.isOffscreen) {
    Picture::Show(Screen::WindowSize(), Screen::CornerInWindow(), Screen::Size());
    Window::Swap();
  }
  _lastShown = Time::Precise();
  _drawing = _lastShown - begin;
}

void Program::DrawMeasured() {
  const std::clock_t begin = std::clock();  // of all threads: without a graphics card, several draw
  Picture::Draw();
  gpu::Finish();
  LongFrames::AddPicture(Moment(), double(std::clock() - begin) / CLOCKS_PER_SEC);
}

std::string Program::Moment() const {
  return _script ? _script->Moment() : fmt::format("{:.1f} s after the start", Time::Real());
}

void Program::WaitForNextFrame() {
  if (_options.isFixed) return;
  const int rate = Frame::IsPaused() ? kFramesASecondWhilePaused : App::TargetFrameRate();
  if (rate == 0) return;
  // Each picture stays for as many refreshes of the display as the others, or movements would jerk.
  const int display = std::max(Frame::IsPaused() ? 0 : Window::RefreshRate(), rate);
  const int refreshes = int(display / double(rate) + 0.1);  // one of 119 a second is one of 120
  const double refresh = 1.0 / display;
  // The display's own beat may already have waited for the last one; half a millisecond leaves it the last word.
  constexpr double kSpare = 0.0005;
  const double next =
      std::max(_lastFrame + refreshes * refresh - kSpare, _lastShown + (refreshes - 1) * refresh + kSpare);
  const double wait = next - Time::Precise();
  if (wait > 0) std::this_thread::sleep_for(std::chrono::duration<double>(wait));
}

}  // namespace engine
