#pragma once
#include "engine/pch.h"

namespace engine {

/// Files that are replaced as a whole: after a crash or a full disk there is the old content or the new, never a part.
class SafeFile {
 public:
  /// Readable by the player only. Writes a neighbour (".tmp" added to the name), flushes it and renames it. Throws a
  /// std::system_error and leaves the old file as it was. A file that holds this already is not touched.
  static void Write(const std::filesystem::path& file, std::string_view content);

  /// Several files of one folder that belong together: all of them change, or none does. `list` is a further file
  /// there, which exists only meanwhile.
  using Contents = std::vector<std::pair<std::filesystem::path, std::string>>;
  static void WriteTogether(const std::filesystem::path& list, const Contents& files);
  /// To be called before such files are read: ends what a crash has interrupted.
  static void FinishWriting(const std::filesystem::path& list);

  /// For a file that is written in place, as a log is: a descriptor, or -1. A link in its place goes first: in a folder
  /// from a stranger it may lead to any file of the player.
  static int Open(const std::filesystem::path& file, int flags);

  /// None when there is no such file; throws a std::system_error when it cannot be read.
  static std::optional<std::string> Read(const std::filesystem::path& file);
  /// Puts what is not understood beside (".damaged" added to the name), since the next `Write` replaces it.
  /// What was kept earlier stays, with a number.
  static void KeepDamaged(const std::filesystem::path& file);
};

}  // namespace engine
