#pragma once
#include "characters/sight/CharacterTargetingControllerBase.h"
#include "core/events/Listeners.h"

namespace game {

class LevelArena;

/// Goes for anybody who stands, the player first.
class CharacterArenaTargetingController : public CharacterTargetingControllerBase {
  FIELDS(CharacterArenaTargetingController, CharacterTargetingControllerBase)
 public:
  void Initialize() override;
  void Dispose() override;
  void SetNewTarget();
  void SetTargetingAvailable(bool isAvailable);

 private:
  game::Character* TryFindTarget();
  void PlayerRevived(game::Character& player);

  std::vector<Ref<game::Character>> _availableTargets;
  Ref<LevelArena> _level;
  Listeners _heard;
};

}  // namespace game
