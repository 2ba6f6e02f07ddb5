#include "modes/arena/fighters/CharacterArenaTargetingController.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "modes/arena/fight/LevelArena.h"

namespace game {

REGISTER(CharacterArenaTargetingController)

void CharacterArenaTargetingController::Initialize() {
  CharacterTargetingControllerBase::Initialize();
  _level = dynamic_cast<LevelArena*>(OwnerCharacter().Level());
  if (!_level) throw std::runtime_error(Owner().PathName() + " fights in arenas only");
  _availableTargets = _level->Characters();
  std::erase(_availableTargets, &OwnerCharacter());
  SetEnabled(true);
  SetNewTarget();
  _heard.Hear(_level->OnPlayerRevive, this, &CharacterArenaTargetingController::PlayerRevived);
}

void CharacterArenaTargetingController::Dispose() {
  SetEnabled(false);
  Follow(nullptr);
  _heard.End();
}

void CharacterArenaTargetingController::SetNewTarget() { Follow(TryFindTarget()); }

game::Character* CharacterArenaTargetingController::TryFindTarget() {
  std::erase_if(_availableTargets, [](const auto& one) { return !one || !one->HealthComponent()->IsAlive(); });
  for (game::Character* one : _availableTargets)
    if (!one->IsDamaged()) return one;
  if (_availableTargets.empty()) SetTargetingAvailable(false);
  return nullptr;
}

void CharacterArenaTargetingController::SetTargetingAvailable(bool isAvailable) {
  SetEnabled(isAvailable);
  SetIsTargetVisible(isAvailable);
}

void CharacterArenaTargetingController::PlayerRevived(game::Character& player) {
  _availableTargets.emplace_back(&player);
  SetTargetingAvailable(true);
}

}  // namespace game
