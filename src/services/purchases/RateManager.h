#pragma once
#include "core/lifecycle/Singleton.h"

namespace game {

/// Asks the player to rate the game, once there is a store to rate it in.
class RateManager : public Singleton<RateManager> {};

}  // namespace game
