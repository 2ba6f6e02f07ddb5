#include "engine/platform/SafeFile.h"

#include <fcntl.h>
#include <unistd.h>

#include <fstream>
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
  const Descriptor file(path, O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC);
  file.Check(file.IsOpen());
  while (!content.empty()) {
    const ssize_t written = ::write(file.Number(), content.data(), content.size());
    if (written < 0 && errno == EINTR) continue;
    file.Check(written >= 0);
    content.remove_prefix(size_t(written));
  }
  file.Check(::fsync(file.Number()) == 0);
}

std::filesystem::path FreshOf(std::filesystem::path file) { return file += ".tmp"; }

/// A new name must survive a power cut too; some file systems cannot promise that.
void FlushFolderOf(const std::filesystem::path& file) {
  const Descriptor folder(std::filesystem::absolute(file).parent_path(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (folder.IsOpen()) ::fsync(folder.Number());
}

thread_local FileGroup* group = nullptr;

bool HaveSameContent(const std::filesystem::path& a, const std::filesystem::path& b) {
  try {
    return SafeFile::Read(a) == SafeFile::Read(b);
  } catch (const std::system_error&) {
    return false;
  }
}

}  // namespace

void SafeFile::Write(const std::filesystem::path& file, std::string_view content) {
  // Flushing takes milliseconds, and most files of a saved game are as they were.
  try {
    if (Read(file) == content) return;
  } catch (const std::system_error&) {
    // what cannot be read is replaced
  }
  const std::filesystem::path fresh = FreshOf(file);
  std::error_code ignored;
  std::filesystem::create_directories(file.parent_path(), ignored);  // somebody may have deleted it meanwhile
  try {
    WriteAndFlush(fresh, content);
    if (group && group->Add(file)) return;
    std::filesystem::rename(fresh, file);
  } catch (...) {
    std::filesystem::remove(fresh, ignored);
    throw;
  }
  FlushFolderOf(file);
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
  std::filesystem::copy_file(file, kept, std::filesystem::copy_options::overwrite_existing, error);
  if (error) std::filesystem::rename(file, kept, error);  // a copy needs the right to read
  if (!error) log::Warning("The file as it was: {}", kept.string());
}

FileGroup::FileGroup(std::filesystem::path journal) : _journal(std::move(journal)) { group = this; }

FileGroup::~FileGroup() {
  group = nullptr;
  std::error_code ignored;
  for (const std::filesystem::path& file : _files) std::filesystem::remove(FreshOf(file), ignored);
}

bool FileGroup::Add(const std::filesystem::path& file) {
  if (file.parent_path() != _journal.parent_path()) return false;
  if (std::find(_files.begin(), _files.end(), file) == _files.end()) _files.push_back(file);
  return true;
}

bool FileGroup::Replace() {
  group = nullptr;
  if (_files.empty()) return true;
  try {
    std::string names;
    for (const std::filesystem::path& file : _files) names += file.filename().string() + "\n";
    SafeFile::Write(_journal, names);
    for (const std::filesystem::path& file : _files) std::filesystem::rename(FreshOf(file), file);
    FlushFolderOf(_journal);
    _files.clear();
  } catch (const std::system_error& error) {
    log::Error("Files that belong together cannot be replaced: {}", error.what());
  }
  // Before anything is written anew: it must not name a file that is half there.
  std::error_code ignored;
  std::filesystem::remove(_journal, ignored);
  return _files.empty();
}

void FileGroup::Recover(const std::filesystem::path& journal) {
  std::ifstream names(journal);
  std::error_code replacedAlready;
  for (std::string name; std::getline(names, name);) {
    const std::filesystem::path file = journal.parent_path() / std::filesystem::path(name).filename();
    std::filesystem::rename(FreshOf(file), file, replacedAlready);
  }
  std::filesystem::remove(journal, replacedAlready);
}

}  // namespace engine
