#include <benchmark/benchmark.h>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>

#include <fstream>

#include "engine/pch.h"

namespace {

namespace fs = std::filesystem;

/// Starts the game as a player does, again and again from one data folder.
class Starter {
 public:
  Starter() {
    fs::create_directories(_folder);
    ::posix_spawn_file_actions_init(&_quiet);
    for (const int output : {STDOUT_FILENO, STDERR_FILENO})
      ::posix_spawn_file_actions_addopen(&_quiet, output, "/dev/null", O_WRONLY, 0);
  }
  ~Starter() {
    ::posix_spawn_file_actions_destroy(&_quiet);
    fs::remove_all(_folder);
  }
  Starter(const Starter&) = delete;

  /// Until the script's steps have passed: gives how the process ended, or -1.
  int Play(std::string_view steps, const std::string& scene = "") {
    std::ofstream(_folder / "script") << steps;
    std::vector<std::string> words{_program, "--offscreen", "--data", _folder / "data", "--script", _folder / "script"};
    if (!scene.empty()) words.insert(words.end(), {"--scene", scene});
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    int status = 0;
    if (::posix_spawn(&process, arguments[0], &_quiet, nullptr, arguments.data(), environ) != 0) return -1;
    return ::waitpid(process, &status, 0) == process ? status : -1;
  }

 private:
  const fs::path _program = fs::read_symlink("/proc/self/exe").parent_path() / "knockabout";
  const fs::path _folder = fs::temp_directory_path() / fmt::format("start{}", ::getpid());
  posix_spawn_file_actions_t _quiet;
};

void Measure(benchmark::State& state, Starter& starter, const std::string& steps, const std::string& scene = "") {
  // The process kills itself, so that its end costs nothing.
  for (auto _ : state)
    if (!WIFSIGNALED(starter.Play(steps + "\ncrash", scene))) return state.SkipWithError("a step of the script failed");
}

// The first picture is drawn when the second frame looks at the clock.
constexpr const char* kFirstPicture = "wait 0.0001";

void StartToTheFirstPicture(benchmark::State& state, const std::string& scene) {
  Starter starter;
  Measure(state, starter, kFirstPicture, scene);
}
BENCHMARK_CAPTURE(StartToTheFirstPicture, Game, "")->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(StartToTheFirstPicture, EmptyScene, "empty")->Unit(benchmark::kMillisecond)->UseRealTime();

void StartToTheMenu(benchmark::State& state) {
  Starter starter;
  starter.Play("until Accept 20\ntap Accept\nuntil MenuScreen 20\nclose");  // only a new player is asked
  Measure(state, starter, "until MenuScreen 20");
}
BENCHMARK(StartToTheMenu)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
