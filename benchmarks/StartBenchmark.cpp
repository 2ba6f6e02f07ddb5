#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>

#include <fstream>

#include "engine/pch.h"

namespace {

namespace fs = std::filesystem;

/// From the start of the process until a script's first steps have passed; the process then kills itself, so that its
/// end costs nothing.
void Start(benchmark::State& state, const std::string& scene, std::string_view steps) {
  const fs::path folder = fs::temp_directory_path() / fmt::format("start{}", ::getpid());
  fs::create_directories(folder);
  std::ofstream(folder / "script") << steps << "\ncrash\n";
  std::vector<std::string> words{fs::read_symlink("/proc/self/exe").parent_path() / "knockabout",
                                 "--offscreen",
                                 "--data",
                                 folder / "data",
                                 "--script",
                                 folder / "script"};
  if (!scene.empty()) words.insert(words.end(), {"--scene", scene});
  std::vector<char*> arguments;
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);

  posix_spawn_file_actions_t quiet;
  ::posix_spawn_file_actions_init(&quiet);
  for (const int output : {STDOUT_FILENO, STDERR_FILENO})
    ::posix_spawn_file_actions_addopen(&quiet, output, "/dev/null", O_WRONLY, 0);
  for (auto _ : state) {
    pid_t process = 0;
    int status = 0;
    if (::posix_spawn(&process, arguments[0], &quiet, nullptr, arguments.data(), environ) != 0 ||
        ::waitpid(process, &status, 0) != process || !WIFSIGNALED(status)) {
      state.SkipWithError("the game did not play its script");
      break;
    }
  }
  ::posix_spawn_file_actions_destroy(&quiet);
  fs::remove_all(folder);
}

// The first frame is drawn when the second one looks at the clock.
BENCHMARK_CAPTURE(Start, UntilFirstPictureOfEmptyScene, "empty", "wait 0.0001")
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime();
BENCHMARK_CAPTURE(Start, UntilFirstPictureOfGame, "", "wait 0.0001")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(Start, UntilMenu, "", "until MenuScreen 20")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
