#include "modes/stealth/level/StealthLevelExts.h"

#include "characters/Character.h"
#include "characters/behaviour/PlayerCharacterImplementation.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/ragdoll/CollisionEntity.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/loop/MainGameBehaviour.h"
#include "levels/camera/BoundsContainer.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBase.h"
#include "modes/stealth/level/StealthCreateLevelInfo.h"
#include "ui/animation/DynamicUiElementsSequence.h"
#include "ui/animation/kinds/Move.h"

namespace game {

REGISTER(ReviveStealthLevelExt)
REGISTER(CameraStealthLevelExt)

void ReviveStealthLevelExt::CreateImpl() {
  const auto request = std::dynamic_pointer_cast<StealthCreateLevelInfo>(Level()->CreateLevelInfo);
  _isRevive = request && request->IsRevive;
  _reviveAnimation->Create();
}

void ReviveStealthLevelExt::PostInitializeImpl() {
  const auto* level = dynamic_cast<LevelBase*>(Level());
  if (!_isRevive || !level || !level->Player()) return;
  _player = level->Player();
  _playerImpl = dynamic_cast<PlayerCharacterImplementation*>(_player->CharacterImplementation());
  Transform& place = _player->GetTransform();
  WeaponBase* weapon = _player->CharacterWeaponController()->MainWeapon();
  const glm::vec3 hips = _player->CharacterRagdollController()->HipsEntitiy().GetTransform().Position();
  _playerDefaultPosition = place.Position();
  _offset = hips - _playerDefaultPosition;
  if (weapon) _weaponOffset = weapon->GetTransform().Position() - hips;
  _reviveAnimation->GetAllTweens<MoveUiAnimationTween>([&](MoveUiAnimationTween& tween, int) {
    tween.MoveUiSettings().StartValue = _spawnPoint->Position();
    tween.MoveUiSettings().EndValue = _playerDefaultPosition;
  });
  MainGameBehaviour::Instance().AddUpdater(LoopUpdateType::Fixed,
                                           _heard.Listener(this, &ReviveStealthLevelExt::PhysicsStep));
  if (_playerImpl) _heard.Hear(_playerImpl->OnSwitchInputActivityEvent, this, &ReviveStealthLevelExt::InputSwitched);
  _isAnimating = true;
  _player->SetImmortally(ImmortalReasons::Entry, true);  // his way leads past all eyes
  place.SetPosition(_spawnPoint->Position());
  PhysicsStep();
  _reviveAnimation->SetTarget(&_player->Owner());
  _reviveAnimation->AnimateShow({this, &ReviveStealthLevelExt::FinishReviveAnimation});
}

// Loose limbs and the weapon come along; while he stands, his limbs follow him by themselves.
void ReviveStealthLevelExt::PhysicsStep() {
  if (!_isAnimating || !_player) return;
  const glm::vec3 hips = _player->GetTransform().Position() + _offset;
  if (_player->CharacterRagdollController()->IsRagdoll()) _player->CharacterRagdollController()->SetHipsPosition(hips);
  if (WeaponBase* weapon = _player->CharacterWeaponController()->MainWeapon())
    weapon->GetTransform().SetPosition(hips + _weaponOffset);
}

void ReviveStealthLevelExt::InputSwitched(bool isActive) {
  if (!isActive || !_isAnimating) return;
  _reviveAnimation->Close();
  FinishReviveAnimation();
}

void ReviveStealthLevelExt::FinishReviveAnimation() {
  if (!_isAnimating) return;
  if (_player) {
    _player->GetTransform().SetPosition(_playerDefaultPosition);
    PhysicsStep();
    _player->SetImmortally(ImmortalReasons::Entry, false);
  }
  _isAnimating = false;
  _heard.End();
}

void ReviveStealthLevelExt::DisposeImpl() {
  FinishReviveAnimation();
  _reviveAnimation->Close();
}

void CameraStealthLevelExt::InitializeImpl() {
  RefreshCameraPoint();
  CameraController& camera = *Level()->CameraController();
  camera.SetCurrentTarget(_cameraPoint);
  camera.SetNewCameraInfo(CameraTypes::DefaultCamera, {}, {}, true);
  camera.Refresh();
  MainGameBehaviour::Instance().AddUpdater(LoopUpdateType::Fixed,
                                           _heard.Listener(this, &CameraStealthLevelExt::RefreshCameraPoint));
}

void CameraStealthLevelExt::RefreshCameraPoint() {
  const auto* level = dynamic_cast<LevelBase*>(Level());
  const Character* player = level ? level->Player() : nullptr;
  const WeaponBase* weapon = player ? player->CharacterWeaponController()->MainWeapon() : nullptr;
  if (!weapon) return;
  const Bounds bounds = _boundsContainer->Bounds();
  _cameraPoint->SetPosition(glm::clamp(weapon->GetTransform().Position(), bounds.min, bounds.max));
}

}  // namespace game
