#pragma once
#include "engine/pch.h"

namespace engine {

/// Two threads for files and computations. They end with the program, after the work that was given to them.
class Workers {
 public:
  static void Run(std::function<void()> work);
};

}  // namespace engine
