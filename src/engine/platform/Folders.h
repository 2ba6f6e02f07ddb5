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

  // All throw a filesystem_error when a folder cannot be made or written.

  /// Those of the desktop's user, in `name` below the standard places.
  static void ChooseStandard(const std::string& name);
  /// All in one folder.
  static void Choose(const std::filesystem::path& folder);
  static void ChooseServices(const std::filesystem::path& folder);

  /// Makes `Data` this process's own until it ends; false when another one has it.
  static bool Occupy();
};

}  // namespace engine
