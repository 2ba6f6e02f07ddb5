/*
 * Runs the real game without drawing, to measure how long the frames of a fight take and what is
 * left behind when fights are begun again and again. Arena sets up folders, providers and saves,
 * and takes them down when it goes out of scope, so it must be made before a fight begins. Both
 * benchmarks get their level from BeginFight and move it on with RunFrames. The results are given
 * as counters beside the usual time.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <fstream>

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

/// The game without drawing, from its saves on.
class Arena {
 public:
  Arena() {
    // The data folder is chosen before the saves are loaded below, so that the run uses a folder
    // of its own.
    Folders::Choose(_folder);
    Assets::SetFolders({SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"});
    Frame::Start(true);
    Scenes::Create("Arena");
    PluginsProviderManager::Instance().Load();
    CorvanelSave::Instance().LoadingAwait();
    RunFrames(10);
  }
  ~Arena() {
    GameManager::ReleaseAll();
    Frame::Clear();
    Assets::SetFolders({});
    std::filesystem::remove_all(_folder);
  }

  /// Eight figures that throw at one another.
  static LevelBase& BeginFight() {
    // Instantiate only makes the level; the four calls after it bring it to a running fight, in
    // this order.
    LevelBase& level = Instantiate(Assets::Load<LevelBase>("brawlBoard/Brawl"));
    level.Create();
    level.FinishSetup();
    level.Initialize();
    level.StartLevel();
    return level;
  }
  static void RunFrames(int count) {
    while (count-- > 0) Frame::Run(1 / 60.0);
  }
  /// All that the process holds, assets included.
  static double Megabytes() {
    size_t pages = 0, resident = 0;
    // The first two numbers in statm are the whole size and the resident part, both in pages. With
    // pages of 4096 bytes, 50,000 resident pages give 204.8.
    std::ifstream("/proc/self/statm") >> pages >> resident;
    return double(resident) * double(::sysconf(_SC_PAGESIZE)) / 1e6;
  }

 private:
  // The process number in the name keeps two runs at the same time apart.
  const std::filesystem::path _folder = std::filesystem::temp_directory_path() / fmt::format("fight{}", ::getpid());
};

void FramesOfAFight(benchmark::State& state) {
  Arena arena;
  LevelBase& level = Arena::BeginFight();
  std::vector<double> milliseconds;
  for (auto _ : state) {
    const auto begin = std::chrono::steady_clock::now();
    Arena::RunFrames(1);
    milliseconds.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
  }
  std::sort(milliseconds.begin(), milliseconds.end());
  state.counters["p50_ms"] = milliseconds[milliseconds.size() / 2];
  // With the 6000 iterations set below, the sorted times are read at 6000 / 2 = 3000 and 6000 * 99
  // / 100 = 5940.
  state.counters["p99_ms"] = milliseconds[milliseconds.size() * 99 / 100];
  state.counters["megabytes"] = Arena::Megabytes();
  level.Dispose();
}
BENCHMARK(FramesOfAFight)->Unit(benchmark::kMillisecond)->Iterations(6000);

/// What stays of fights that begin anew: once the pools are as wide as they get, neither objects nor memory.
void RestartsOfAFight(benchmark::State& state) {
  constexpr int kUntilPoolsAreWide = 100;
  Arena arena;
  const auto living = [] {
    Arena::RunFrames(400);  // effects go back to their pools
    size_t count = 0;
    for (const auto& [name, objects] : Object::Living()) count += objects;
    return double(count);
  };
  const auto fight = [] {
    LevelBase& level = Arena::BeginFight();
    Arena::RunFrames(60);
    level.Dispose();
    // Dispose comes first, while the object that carries the level still stands.
    DestroyNow(level.Owner());
  };
  for (int i = 0; i < kUntilPoolsAreWide; ++i) fight();
  // Objects are counted before the memory is read, so the 400 frames inside living() have passed
  // by then. The counters after the loop keep the same order, so that both ends are compared
  // alike.
  const double objects = living(), megabytes = Arena::Megabytes();
  for (auto _ : state) fight();
  state.counters["objects_left"] = living() - objects;
  state.counters["megabytes_left"] = Arena::Megabytes() - megabytes;
}
BENCHMARK(RestartsOfAFight)->Unit(benchmark::kMillisecond)->Iterations(300);

}  // namespace
