#include "core/loading/BuildScenes.h"
#include "engine/platform/Program.h"
#include "flow/GameManager.h"
#include "flow/ProfileStart.h"
#include "standins/AnalyticsSdks.h"
#include "standins/ServicesState.h"

int main(int count, char** arguments) {
  const std::filesystem::path source = std::filesystem::canonical("/proc/self/exe").parent_path() / SOURCE_FOLDER;
  std::vector<engine::StartOption> options = game::ProfileStart::Options();
  options.push_back(game::ServicesState::Option());
  options.push_back(game::AppsFlyerSdk::Option());
  const engine::Game game{.title = "Knockabout",
                          .icon = SOURCE_FOLDER "/assets/pictures/icon.png",
                          .folder = "knockabout",
                          .version = "2.0.0",
                          .firstScene = game::BuildScenes::Path(game::BuildScenes::Loading),
                          .assetFolders = {(source / "assets").lexically_normal(), (source / "gallery").lexically_normal()},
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
