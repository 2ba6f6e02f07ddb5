#include "core/loading/BuildScenes.h"
#include "engine/platform/Program.h"
#include "flow/GameManager.h"

int main(int count, char** arguments) {
  const engine::Game game{.title = "Knockabout",
                          .folder = "knockabout",
                          .version = "0.1.0",
                          .firstScene = game::BuildScenes::Path(game::BuildScenes::Loading),
                          .assetFolders = {SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"},
                          .restart = [] { game::GameManager::TryRestartGame(); },
                          .end = game::GameManager::ReleaseAll};
  return engine::Program::Run(game, count, arguments);
}
