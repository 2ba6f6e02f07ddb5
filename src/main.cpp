/*
 * Describes the game to the engine in a single value, from title and folders to lifecycle
 * callbacks, and lets Program::Run do the rest; its result is the exit code.
 */
#include "core/loading/BuildScenes.h"
#include "engine/platform/Program.h"
#include "flow/GameManager.h"
#include "flow/ProfileStart.h"
#include "standins/AnalyticsSdks.h"
#include "standins/ServicesState.h"

int main(int count, char** arguments) {
  // On Linux this link names the running binary, so the assets are found whatever the working
  // directory is.
  const auto program = std::filesystem::canonical("/proc/self/exe");
  // Folds ".." as text, without touching the disk: /a/build joined with ../src becomes /a/src.
  const auto source = (program.parent_path() / SOURCE_FOLDER).lexically_normal();
  std::vector<engine::StartOption> options = game::ProfileStart::Options();
  options.push_back(game::ServicesState::Option());
  options.push_back(game::AppsFlyerSdk::Option());
  // The variable may share the namespace's name, since lookup before :: ignores variables.
  // Designated initializers must keep the member order of engine::Game.
  const engine::Game game{.title = "Knockabout",
                          .icon = source / "assets/pictures/icon.png",
                          .folder = "knockabout",
                          .version = "2.0.0",
                          .firstScene = game::BuildScenes::Path(game::BuildScenes::Loading),
                          .assetFolders = {source / "assets", source / "gallery"},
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
