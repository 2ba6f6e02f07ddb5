#include "engine/platform/Program.h"

int main(int count, char** arguments) {
  const engine::Game game{.title = "Knockabout",
                          .folder = "knockabout",
                          .version = "0.1.0",
                          .firstScene = "arena",
                          .assetFolders = {SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"},
                          .restart = {}};
  return engine::Program::Run(game, count, arguments);
}
