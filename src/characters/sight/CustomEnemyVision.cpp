#include "characters/sight/CustomEnemyVision.h"

#include "characters/Character.h"
#include "characters/sight/CharacterTargetingControllerBase.h"

namespace game {

REGISTER(CustomEnemyVision)
REGISTER(CustomEnemyVisionController)

float CustomEnemyVision::FovAngle() const { return _damageController->FovAngle(); }
float CustomEnemyVision::VisionDistance() const { return _damageController->VisionDistance(); }

void CustomEnemyVision::OnFieldsSet() {
  if (!_damageController) throw std::invalid_argument("damageController is missing; whose sight is it?");
}

void CustomEnemyVision::OnEnabled() {
  _heard.Hear(_damageController->OnSwitchTargeting, this, &CustomEnemyVision::OnSwitchTargeting);
  SetColorVision(_damageController->IsTargetVisible());
  VisionBase::OnEnabled();
}

void CustomEnemyVision::Refresh(float deltaTime) {
  MeshRenderer()->SetEnabled(_damageController->IsAwake());
  VisionBase::Refresh(deltaTime);
}

void CustomEnemyVision::OnDisabled() { _heard.End(); }

void CustomEnemyVisionController::Initialize() {
  _autoDamageController->Initialize();  // one that only wonders belongs to nobody else
  _heard.Hear(_autoDamageController->OnSwitchTargeting, this, &CustomEnemyVisionController::OnSwitchTargeting);
  SetAlerted(_autoDamageController->IsTargetVisible());
  SetCustomEnemyVisionState(_customEnemyVision->EnemyVisionState());
  _customEnemyVision->Initialize();
}

void CustomEnemyVisionController::Dispose() {
  _heard.End();
  SetAlerted(false);
  SetCustomEnemyVisionState(false);
}

void CustomEnemyVisionController::OnSwitchTargeting(Character&, bool isVisible) {
  SetAlerted(isVisible && _autoDamageController->IsAwake());
}
void CustomEnemyVisionController::SetCustomEnemyVisionState(bool isActive) {
  _customEnemyVision->Owner().SetActive(isActive);
}
void CustomEnemyVisionController::SetAlerted(bool isAlerted) {
  if (!_alertObject) return;
  if (const auto* character = Owner().Get<Character>(); character && isAlerted) {
    // Above hat and health bar, however tall he is.
    const float bar = character->HasCharacterInfo() ? 0.3f : 0, half = 0.5f * GetTransform().LocalScale().y;
    _alertObject->GetTransform().SetPosition(character->WorldObjectPosition() + glm::vec3(0, bar + half, 0));
  }
  _alertObject->SetActive(isAlerted);
}

}  // namespace game
