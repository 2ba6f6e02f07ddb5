#pragma once
#include "engine/pch.h"

namespace engine {

/// What is left of a run that crashed: version, signal and addresses, in a file that the next start names in the log.
class CrashReport {
 public:
  /// From now on a crash is written into the folder of the logs.
  static void Begin(const std::string& version);
  /// The program ends well.
  static void End();
};

}  // namespace engine
