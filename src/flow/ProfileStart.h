#pragma once
#include "engine/platform/StartOptions.h"

namespace game {

/// Options for who wants to see the profile client at work: without them the player has no profile at a backend.
struct ProfileStart {
  static std::vector<engine::StartOption> Options();
  static void Begin();
  static void End();
};

}  // namespace game
