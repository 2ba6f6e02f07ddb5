#pragma once
#include "engine/pch.h"

namespace engine {

/// Files that are replaced as a whole: after a crash or a full disk there is the old content or the new, never a part.
class SafeFile {
 public:
  /// Readable by the player only. Writes a neighbour (".tmp" added to the name), flushes it and renames it. Throws a
  /// std::system_error and leaves the old file as it was. A file that holds this already is not touched.
  static void Write(const std::filesystem::path& file, std::string_view content);
  /// None when there is no such file; throws a std::system_error when it cannot be read.
  static std::optional<std::string> Read(const std::filesystem::path& file);
  /// Puts what is not understood beside (".damaged" added to the name), since the next `Write` replaces it.
  /// What was kept earlier stays, with a number.
  static void KeepDamaged(const std::filesystem::path& file);
};

/// Files of one folder that belong together, such as the coins and what they were spent on. What this thread writes
/// while it lives takes the place of the old files in `Replace`: a crash leaves all old or, after `Recover`, all new.
class FileGroup {
 public:
  /// `journal` is a file in the same folder, there only while the others are being replaced.
  explicit FileGroup(std::filesystem::path journal);
  ~FileGroup();
  FileGroup(const FileGroup&) = delete;

  /// False when it failed, which is logged.
  bool Replace();
  /// Brings to its end what a crash has cut off. To be called before the files are read or written.
  static void Recover(const std::filesystem::path& journal);

 private:
  friend class SafeFile;
  /// Whether the file waits for the others.
  bool Add(const std::filesystem::path& file);

  const std::filesystem::path _journal;
  std::vector<std::filesystem::path> _files;
};

}  // namespace engine
