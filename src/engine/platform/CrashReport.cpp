#include "engine/platform/CrashReport.h"

#include <execinfo.h>
#include <fcntl.h>
#include <link.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/loop/Task.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Log.h"
#include "engine/platform/SafeFile.h"

namespace engine {
namespace {

// AddressSanitizer catches the same signals and tells more.
constexpr bool kIsSanitized = __has_feature(address_sanitizer);

constexpr int kSignals[] = {SIGSEGV, SIGABRT, SIGBUS, SIGFPE, SIGILL};

// All that the handler touches is here, made beforehand: after a crash no memory may be taken and no lock waited for.
int file = -1;
std::array<char, 96> opening;
size_t openingLength = 0;
uintptr_t programStart = 0;
std::array<char, 1024> program{};
alignas(16) std::array<char, 65536> handlerStack;

void Write(int to, std::string_view text) {
  if (::write(to, text.data(), text.size()) < 0) return;
}

void WriteNumber(int to, uint64_t number, unsigned base) {
  std::array<char, 24> digits;
  size_t at = digits.size();
  do {
    digits[--at] = "0123456789abcdef"[number % base];
    number /= base;
  } while (number);
  Write(to, {&digits[at], digits.size() - at});
}

void WriteFrames(int to, std::span<void* const> frames) {
  for (void* const frame : frames) {
    Write(to, "0x");
    WriteNumber(to, reinterpret_cast<uintptr_t>(frame) - programStart, 16);
    Write(to, "\n");
  }
}

/// Functions, files and lines on the terminal, where the tool for it is installed.
void Explain(std::span<void* const> frames) {
  constexpr const char* kTool = "/usr/bin/addr2line";
  int pipe[2];
  if (::access(kTool, X_OK) != 0 || ::pipe(pipe) != 0) return;
  WriteFrames(pipe[1], frames);
  ::close(pipe[1]);
  const pid_t child = ::fork();
  if (child == 0) {
    ::dup2(pipe[0], STDIN_FILENO);
    ::dup2(STDERR_FILENO, STDOUT_FILENO);
    ::execl(kTool, kTool, "-Cfpe", program.data(), nullptr);
    ::_exit(1);
  }
  ::close(pipe[0]);
  if (child > 0) ::waitpid(child, nullptr, 0);
}

void OnCrash(int signal) {
  constexpr size_t kOwn = 2;  // this function and the system's call of it
  std::array<void*, 64> place;
  const int count = ::backtrace(place.data(), int(place.size()));
  const std::span<void* const> frames(place.data(), size_t(std::max(count, 0)));
  Write(file, {opening.data(), openingLength});
  for (const int to : {file, STDERR_FILENO}) {
    Write(to, "signal ");
    WriteNumber(to, uint64_t(signal), 10);
    Write(to, "\n");
  }
  WriteFrames(file, frames);
  if (frames.size() > kOwn) Explain(frames.subspan(kOwn));
  ::raise(signal);  // the handler is gone by now: the system ends the program as it would have
}

/// Names an error that nobody caught, on whatever thread.
[[noreturn]] void OnTerminate() {
  if (const std::exception_ptr error = std::current_exception()) log::Error("Nobody caught: {}", Describe(error));
  std::abort();
}

void KeepOldReport(const std::filesystem::path& report) {
  std::error_code ignored;
  if (std::filesystem::file_size(report, ignored) == 0 || ignored) return;
  std::filesystem::path kept = report;
  kept.replace_filename("last-crash.txt");
  std::filesystem::rename(report, kept, ignored);
  log::Warning("The game crashed the last time. What is known of it: {}", kept.string());
}

}  // namespace

void CrashReport::Begin(const std::string& version) {
  const std::filesystem::path report = Folders::Logs() / "crash.txt";
  KeepOldReport(report);
  std::set_terminate(&OnTerminate);
  if (kIsSanitized) return;
  file = SafeFile::Open(report, O_WRONLY | O_TRUNC);
  if (file < 0) return;
  const std::string text = fmt::format("version {}; the addresses are for addr2line -Cfe build/knockabout\n", version);
  openingLength = text.copy(opening.data(), opening.size());
  // The first entry is the program itself.
  ::dl_iterate_phdr(
      [](dl_phdr_info* info, size_t, void*) {
        programStart = info->dlpi_addr;
        return 1;
      },
      nullptr);
  if (::readlink("/proc/self/exe", program.data(), program.size() - 1) < 0) program[0] = '\0';
  void* first = nullptr;
  ::backtrace(&first, 1);  // loads a library the first time

  // A stack of its own, since the usual one may be what overflowed.
  const stack_t stack{.ss_sp = handlerStack.data(), .ss_flags = 0, .ss_size = handlerStack.size()};
  ::sigaltstack(&stack, nullptr);
  struct sigaction action{};
  action.sa_handler = &OnCrash;
  action.sa_flags = SA_ONSTACK | SA_RESETHAND | SA_NODEFER;
  for (const int signal : kSignals) ::sigaction(signal, &action, nullptr);
}

void CrashReport::End() {
  if (file < 0) return;
  for (const int signal : kSignals) ::signal(signal, SIG_DFL);
  ::close(std::exchange(file, -1));
  std::error_code ignored;
  std::filesystem::remove(Folders::Logs() / "crash.txt", ignored);
}

}  // namespace engine
