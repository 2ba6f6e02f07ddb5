#include "engine/assets/ReadAhead.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>

namespace engine {
namespace {

constexpr int kReaders = 8;  // they only wait, and a disk answers several questions sooner than one after another

std::vector<std::string> FilesOf(const std::vector<std::filesystem::path>& folders) {
  std::vector<std::string> files;
  std::error_code unreadable;  // whoever needs the file will say so
  for (const auto& folder : folders)
    for (std::filesystem::recursive_directory_iterator at(folder, unreadable), end; at != end; at.increment(unreadable))
      if (at->is_regular_file(unreadable)) files.push_back(at->path());
  std::ranges::sort(files);  // as they were written: neighbours on the disk
  return files;
}

void Fetch(const std::string& name) {
  const int file = ::open(name.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return;
  ::posix_fadvise(file, 0, 0, POSIX_FADV_WILLNEED);
  ::close(file);
}

}  // namespace

std::jthread ReadAhead(std::vector<std::filesystem::path> folders) {
  return std::jthread([folders = std::move(folders)](const std::stop_token& ending) {
    const std::vector<std::string> files = FilesOf(folders);
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> readers;
    for (int i = 0; i < kReaders; ++i)
      readers.emplace_back([&] {
        for (size_t at; !ending.stop_requested() && (at = next++) < files.size();) Fetch(files[at]);
      });
  });
}

}  // namespace engine
