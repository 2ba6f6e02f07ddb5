#include "engine/platform/SafeFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <sstream>
#include <system_error>

#include "engine/platform/Log.h"

namespace engine {
namespace {

class Descriptor {
 public:
  Descriptor(const std::filesystem::path& path, int flags) : _path(path), _number(::open(path.c_str(), flags, 0600)) {}
  ~Descriptor() {
    if (IsOpen()) ::close(_number);
  }
  Descriptor(const Descriptor&) = delete;

  bool IsOpen() const { return _number >= 0; }
  int Number() const { return _number; }
  /// Throws what the system said when the last call failed.
  void Check(bool succeeded) const {
    if (!succeeded) throw std::system_error(errno, std::generic_category(), _path.string());
  }

 private:
  const std::filesystem::path _path;
  const int _number;
};

void WriteAndFlush(const std::filesystem::path& path, std::string_view content) {
  ::unlink(path.c_str());  // left by a crash, or a link to elsewhere
  const Descriptor file(path, O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC);
  file.Check(file.IsOpen());
  while (!content.empty()) {
    const ssize_t written = ::write(file.Number(), content.data(), content.size());
    if (written < 0 && errno == EINTR) continue;
    file.Check(written >= 0);
    content.remove_prefix(size_t(written));
  }
  file.Check(::fsync(file.Number()) == 0);
}

bool HaveSameContent(const std::filesystem::path& a, const std::filesystem::path& b) {
  try {
    return SafeFile::Read(a) == SafeFile::Read(b);
  } catch (const std::system_error&) {
    return false;
  }
}

std::filesystem::path FreshOf(std::filesystem::path file) { return file += ".tmp"; }

/// Puts the new content beside the file; false when it holds that already. Flushing takes milliseconds, and most files
/// of a saved game are as they were.
bool WriteFresh(const std::filesystem::path& file, std::string_view content) {
  try {
    if (SafeFile::Read(file) == content) return false;
  } catch (const std::system_error&) {
    // what cannot be read is replaced
  }
  std::error_code ignored;
  std::filesystem::create_directories(file.parent_path(), ignored);  // somebody may have deleted it meanwhile
  try {
    WriteAndFlush(FreshOf(file), content);
  } catch (...) {
    std::filesystem::remove(FreshOf(file), ignored);
    throw;
  }
  return true;
}

/// The new names themselves must survive a power cut too; some file systems cannot promise that.
void FlushNames(const std::filesystem::path& file) {
  const Descriptor folder(std::filesystem::absolute(file).parent_path(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder.IsOpen()) ::fsync(folder.Number());
}

}  // namespace

void SafeFile::Write(const std::filesystem::path& file, std::string_view content) {
  if (!WriteFresh(file, content)) return;
  std::filesystem::rename(FreshOf(file), file);
  FlushNames(file);
}

void SafeFile::WriteTogether(const std::filesystem::path& list, const Contents& files) {
  FinishWriting(list);  // some of the last ones may have their new names already
  std::string names;
  try {
    for (const auto& [file, content] : files)
      if (WriteFresh(file, content)) names += file.filename().string() + "\n";
    if (!names.empty()) Write(list, names);  // from here on they count
  } catch (...) {
    std::error_code ignored;
    for (const auto& [file, content] : files) std::filesystem::remove(FreshOf(file), ignored);
    throw;
  }
  FinishWriting(list);
}

void SafeFile::FinishWriting(const std::filesystem::path& list) {
  const std::optional<std::string> content = Read(list);
  if (!content) return;
  std::istringstream names(*content);
  // A list from elsewhere must not reach out of its folder, and a damaged one must not end all saving.
  std::error_code noSuchName;
  for (std::string name; std::getline(names, name);)
    if (const std::filesystem::path file = list.parent_path() / std::filesystem::path(name).filename();
        std::filesystem::exists(FreshOf(file), noSuchName))
      std::filesystem::rename(FreshOf(file), file);
  FlushNames(list);
  std::filesystem::remove(list);
}

int SafeFile::Open(const std::filesystem::path& file, int flags) {
  std::error_code ignored;
  if (std::filesystem::is_symlink(file, ignored)) std::filesystem::remove(file, ignored);
  return ::open(file.c_str(), flags | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600);
}

std::optional<std::string> SafeFile::Read(const std::filesystem::path& path) {
  const Descriptor file(path, O_RDONLY | O_CLOEXEC);
  if (!file.IsOpen() && errno == ENOENT) return {};
  file.Check(file.IsOpen());
  std::string content;
  std::array<char, 16384> part;
  while (const ssize_t count = ::read(file.Number(), part.data(), part.size())) {
    if (count < 0 && errno == EINTR) continue;
    file.Check(count > 0);
    content.append(part.data(), size_t(count));
  }
  return content;
}

void SafeFile::KeepDamaged(const std::filesystem::path& file) {
  std::filesystem::path kept = file;
  kept += ".damaged";
  std::error_code error;
  if (std::filesystem::exists(kept, error) && !HaveSameContent(file, kept)) {
    std::filesystem::path earlier = kept;
    for (int number = 2; std::filesystem::exists(earlier, error); ++number)
      earlier = kept.string() + fmt::format("{}", number);
    std::filesystem::rename(kept, earlier, error);
  }
  std::filesystem::remove(kept, error);  // not through a link either
  std::filesystem::copy_file(file, kept, error);
  if (error) std::filesystem::rename(file, kept, error);  // a copy needs the right to read
  if (!error) log::Warning("The file as it was: {}", kept.string());
}

}  // namespace engine
