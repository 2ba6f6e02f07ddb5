#pragma once
#include <thread>

#include "engine/platform/FixedDate.h"
#include "engine/platform/LatePictures.h"
#include "engine/platform/StartOptions.h"
#include "engine/platform/script/Script.h"

namespace engine {

/// What the engine needs to know of its game.
struct Game {
  std::string title;
  std::filesystem::path icon;  // for task bars
  std::string folder;          // for what it keeps, below the standard places
  std::string version;
  std::string firstScene;
  std::vector<std::filesystem::path> assetFolders;
  std::vector<StartOption> options;  // of its own
  /// Another process runs the game: leaves it what this start was to do. False when that was only to play.
  std::function<bool()> handOver;
  std::function<void()> begin;     // before the first scene; may be none
  std::function<void()> restart;   // inside the running game; may be none
  std::function<bool()> isSaving;  // a closed game may go on with that for a moment; may be none
  std::function<void()> end;       // the game lets go of its managers; may be none
};

/// The life of the process: start, one frame after another, end.
class Program {
 public:
  /// Gives the exit code: 1 when something failed, 2 when it cannot start as asked.
  static int Run(const Game& game, int count, char** arguments);

 private:
  Program(const Game& game, const StartOptions& options);
  ~Program();
  Program(const Program&) = delete;

  void OpenWindow();
  void LoadFirstScene();
  void ReadScript();
  void Loop();
  void PlayScript();
  void TakeNews();
  void CloseAsPlayer();
  void FinishSaving();
  void SetPaused(bool paused);
  void Draw();
  void DrawMeasured();
  std::string Moment() const;
  void WaitForNextFrame();
  void RememberWindow();
  void DrawLess();

  const Game& _game;
  const StartOptions& _options;
  const std::jthread _readingAhead;
  std::optional<FixedDate> _date;
  std::optional<Script> _script;
  double _lastFrame = 0;
  double _lastShown = 0;
  double _drawing = 0;  // seconds for the last picture
  LatePictures _latePictures;
  bool _isPictureWanted = false;
  bool _hasFailed = false;
  std::vector<float> _heard;  // for the option `--sound`
};

}  // namespace engine
