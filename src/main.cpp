#include "engine/platform/Program.h"

int main(int count, char** arguments) {
  const engine::Game game{.title = "Knockabout",
                          .version = "0.1.0",
                          .firstScene = "",
                          .assetFolders = {SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"}};
  return engine::Program::Run(game, count, arguments);
}
