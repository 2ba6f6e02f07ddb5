#pragma once
#include "core/Engine.h"

namespace game {

enum class CharacterState : int32_t {
  None = 0,
  Idle = 1,       // stands or walks
  Targeting = 2,  // aims, or hangs from its weapon
  Falling = 3,    // as the laws of physics will
  Damaged = 4,    // stunned by a hit
  Killed = 5,
};
ENUM(CharacterState, None, Idle, Targeting, Falling, Damaged, Killed)

}  // namespace game
