#include <benchmark/benchmark.h>

#include "core/save/CorvanelSave.h"
#include "engine/assets/Assets.h"
#include "engine/loop/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Folders.h"
#include "flow/GameManager.h"
#include "levels/fights/LevelBase.h"
#include "services/providers/PluginsProviderManager.h"

namespace {

using namespace game;

/// A whole frame of eight figures that throw at one another, without drawing.
void FramesOfAFight(benchmark::State& state) {
  const std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("fight{}", ::getpid());
  Folders::Choose(folder);
  Assets::SetFolders({SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"});
  Frame::Start(true);
  Scenes::Create("Arena");
  PluginsProviderManager::Instance().Load();
  CorvanelSave::Instance().LoadingAwait();
  for (int i = 0; i < 10; ++i) Frame::Run(1 / 60.0);
  LevelBase& level = Instantiate(Assets::Load<LevelBase>("brawl/Brawl"));
  level.Create();
  level.FinishSetup();
  level.Initialize();
  level.StartLevel();

  std::vector<double> milliseconds;
  for (auto _ : state) {
    const auto begin = std::chrono::steady_clock::now();
    Frame::Run(1 / 60.0);
    milliseconds.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
  }
  std::sort(milliseconds.begin(), milliseconds.end());
  state.counters["p50_ms"] = milliseconds[milliseconds.size() / 2];
  state.counters["p99_ms"] = milliseconds[milliseconds.size() * 99 / 100];

  level.Dispose();
  GameManager::ReleaseAll();
  Frame::Clear();
  Assets::SetFolders({});
  std::filesystem::remove_all(folder);
}
BENCHMARK(FramesOfAFight)->Unit(benchmark::kMillisecond)->Iterations(6000);

}  // namespace
