#pragma once
#include "engine/platform/StartOptions.h"

namespace engine {

/// What the engine needs to know of its game.
struct Game {
  std::string title;
  std::string version;
  std::string firstScene;
  std::vector<std::filesystem::path> assetFolders;
};

/// The life of the process: start, one frame after another, end.
class Program {
 public:
  /// Gives the exit code: 2 when it cannot start as asked.
  static int Run(const Game& game, int count, char** arguments);

 private:
  Program(const Game& game, const StartOptions& options);
  ~Program();
  void LoadFirstScene();
  void Loop();
  void React();
  void Draw();
  void WaitForNextFrame();

  const Game& _game;
  const StartOptions& _options;
  double _lastFrame = 0;
};

}  // namespace engine
