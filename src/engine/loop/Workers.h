#pragma once
#include "engine/pch.h"

namespace engine {

/// Two threads for files and computations.
class Workers {
 public:
  static void Run(std::function<void()> work);
  /// Waits for the work that was given to them, and ends them. To be called before the program ends: what they use
  /// would be gone.
  static void Finish();
};

}  // namespace engine
