#pragma once
#include "core/lifecycle/Singleton.h"

namespace game {

/// The game's side of purchases. There is nothing to buy yet.
class InAppManager : public Singleton<InAppManager> {};

}  // namespace game
