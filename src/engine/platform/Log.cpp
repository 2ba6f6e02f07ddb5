#include "engine/platform/Log.h"

#include <fcntl.h>
#include <unistd.h>

#include <mutex>

#include "engine/platform/SafeFile.h"

namespace engine::log {
namespace {

std::mutex mutex;
Listener listener_;
int file = -1;

}  // namespace

void Write(Level level, std::string_view text) {
  static constexpr std::string_view names[] = {"", "warning: ", "error: "};
  const std::string line = fmt::format("{}{}\n", names[size_t(level)], text);
  std::lock_guard lock(mutex);
  if (listener_) listener_(level, text);
  // write() hands the line to the system at once; it outlives the process without a flush.
  for (const int target : {STDERR_FILENO, file})
    if (target >= 0) std::ignore = ::write(target, line.data(), line.size());
}

void WriteFormatted(Level level, fmt::string_view text, fmt::format_args values) {
  Write(level, fmt::vformat(text, values));
}

Listener Listen(Listener listener) {
  std::lock_guard lock(mutex);
  return std::exchange(listener_, std::move(listener));
}

void OpenFile(const std::filesystem::path& path) {
  const int opened = SafeFile::Open(path, O_WRONLY | O_TRUNC);
  if (opened < 0) Warning("No log is kept: {}: {}", path.string(), std::strerror(errno));
  std::lock_guard lock(mutex);
  if (file >= 0) ::close(file);
  file = opened;
}

}  // namespace engine::log
