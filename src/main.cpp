#include "core/loading/BuildScenes.h"
#include "engine/platform/Program.h"
#include "flow/GameManager.h"
#include "flow/ProfileStart.h"
#include "standins/AnalyticsSdks.h"
#include "standins/ServicesState.h"

int main(int count, char** arguments) {
  std::vector<engine::StartOption> options = game::ProfileStart::Options();
  options.push_back(game::ServicesState::Option());
  options.push_back(game::AppsFlyerSdk::Option());
  const engine::Game game{.title = "Knockabout",
                          .icon = SOURCE_FOLDER "/assets/pictures/icon.png",
                          .folder = "knockabout",
                          .version = "2.0.0",
                          .firstScene = game::BuildScenes::Path(game::BuildScenes::Loading),
                          .assetFolders = {SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"},
                          .options = options,
                          .handOver = game::AppsFlyerSdk::HandOver,
                          .begin = game::ProfileStart::Begin,
                          .restart = [] { game::GameManager::TryRestartGame(); },
                          .isSaving = game::GameManager::IsSaving,
                          .end =
                              [] {
                                game::GameManager::ReleaseAll();
                                game::ProfileStart::End();
                              }};
  return engine::Program::Run(game, count, arguments);
}
