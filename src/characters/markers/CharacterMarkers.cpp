#include "characters/markers/CharacterMarkers.h"

#include "characters/Character.h"
#include "characters/behaviour/PlayerCharacterImplementation.h"
#include "engine/ui/RectTransform.h"
#include "levels/fights/LevelBase.h"
#include "levels/hud/CharacterHealthBarUi.h"
#include "levels/provider/LevelsManager.h"

namespace game {

REGISTER(CharacterWorldObjectConnectorUiElement)
REGISTER(CharacterWorldObjectConnectorUiController)
REGISTER(PlayerConnectorUiElement)
REGISTER(PlayerConnectorUiController)
REGISTER(AimingUiElement)

game::Character& CharacterWorldObjectConnectorUiElement::TargetCharacter() const {
  return dynamic_cast<game::Character&>(*Target());
}

void CharacterWorldObjectConnectorUiElement::InitializeImpl() {
  if (!_healthBarUi) return;
  _healthBarUi->Character = &TargetCharacter();
  _healthBarUi->Initialize();
}
void CharacterWorldObjectConnectorUiElement::DisposeImpl() {
  if (_healthBarUi) _healthBarUi->Dispose();
}

WocView* CharacterWorldObjectConnectorUiController::Template() const {
  return _template ? _template.Get() : WocUiControllerBase::Template();
}
void CharacterWorldObjectConnectorUiController::AddCharacterTarget(IWocTarget& target) {
  const auto& character = dynamic_cast<game::Character&>(target);
  _template = character.CharacterWocTemplate();
  WocUiControllerBase::AddCharacterTarget(target);
  // In a crowd the player finds himself, also when he comes back into the fight after all others.
  if (dynamic_cast<const PlayerCharacterImplementation*>(character.CharacterImplementation()) && !TargetsUi().empty())
    TargetsUi().back()->Owner().SetSiblingIndex(SIZE_MAX);
}

// ---- Aim

void PlayerConnectorUiElement::InitializeImpl() {
  auto& character = dynamic_cast<game::Character&>(*Target());
  _player = dynamic_cast<PlayerCharacterImplementation*>(character.CharacterImplementation());
  if (!_player) return SwitchActivity(false);
  _heard.Hear(_player->OnChangeInfoEvent, this, &PlayerConnectorUiElement::Aim);
  _heard.Hear(_player->OnSwitchInputActivityEvent, this, &PlayerConnectorUiElement::SwitchActivity);
  SwitchActivity(_player->IsDragging());
}

void PlayerConnectorUiElement::Aim(const WeaponInputInfo& info) {
  const glm::vec2 direction(info.Direction.x, -info.Direction.y);
  if (glm::length(direction) > 1e-3f)
    _arrowTransform->SetLocalAngles({0, 0, glm::degrees(std::atan2(direction.y, direction.x)) - 90});
  const glm::vec2 size = _arrowTransform->Size();
  _arrowTransform->SetSize({size.x, _arrowSize.ValueByRatio(info.Magnitude)});
}

void PlayerConnectorUiElement::SwitchActivity(bool isActive) {
  _rootActivitySwitcher.SwitchActivity(isActive);
  if (isActive) Aim(WeaponInputInfo::Zero());
}

void AimingUiElement::OnFrame() {
  if (!_isOn) return;
  const auto* level = dynamic_cast<LevelBase*>(LevelsManager::Instance().GetCurrentLevel());
  const Character* player = level ? level->Player() : nullptr;
  const auto* hand = player ? dynamic_cast<PlayerCharacterImplementation*>(player->CharacterImplementation()) : nullptr;
  if (!hand || !hand->IsDragging()) SwitchActivity(false, true);
}

void AimingUiElement::SwitchActivity(bool isActive, bool isAnimate) {
  _isOn = isActive;
  ComplexSwitchableByInputUiElement::SwitchActivity(isActive, isAnimate);
}

}  // namespace game
