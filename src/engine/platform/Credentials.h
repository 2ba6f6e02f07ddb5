#pragma once
#include "engine/pch.h"

namespace engine {

/// Small secrets under names, encrypted with a key that this device makes for itself. Key and secrets lie in different
/// folders, readable by the player only.
class Credentials {
 public:
  /// Empty when there is none; one that cannot be read any more is reported and counts as none.
  static std::string Read(const std::string& name);
  /// Throws when it cannot be kept.
  static void Write(const std::string& name, const std::string& secret);
  static void Delete(const std::string& name);
};

}  // namespace engine
