#pragma once
#include "core/Engine.h"

namespace game {

/// The scenes that the program is built of, by index.
struct BuildScenes {
  static constexpr int Loading = 0, Main = 1;
  static std::string Path(int index) { return index == Loading ? "scenes/Loading" : "scenes/Main"; }
};

}  // namespace game
