#pragma once
#include "engine/pch.h"

namespace engine {

/// Where the program keeps its files. All exist once chosen.
class Folders {
 public:
  /// What the game saves.
  static const std::filesystem::path& Data();
  /// Preferences, the window's size, this device's name.
  static const std::filesystem::path& Settings();
  static const std::filesystem::path& Logs();
  /// What the stand-ins of outside services know: the game never deletes it.
  static const std::filesystem::path& Services();

  /// Those of the desktop's user, in `name` below the standard places. Throws a filesystem_error when one can't be
  /// made.
  static void ChooseStandard(const std::string& name);
  /// All in one folder.
  static void Choose(const std::filesystem::path& folder);
  static void ChooseServices(const std::filesystem::path& folder);
};

}  // namespace engine
