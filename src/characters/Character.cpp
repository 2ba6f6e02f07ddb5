#include "characters/Character.h"

#include "characters/CharacterAnimatorController.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/behaviour/CharacterImplementation.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/looks/CharacterVisibilityController.h"
#include "characters/markers/CharacterMarkers.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/render/Mesh.h"
#include "engine/render/MeshRenderer.h"
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"
#include "levels/fights/LevelBase.h"
#include "levels/model/LevelEntityId.h"
#include "modes/arena/ArenaInfos.h"

namespace game {

REGISTER(CharacterExtensionBase)
REGISTER(CharacterImplementation)
REGISTER(Character)

using State = CharacterState;

void Character::OnCreated() {
  for (const auto* exts : {&_exts1, &_exts2, &_exts3}) _exts.AddExts(*exts);
  _exts.Create();
}

// ---- Life

void Character::Initialize(LevelBase& level) {
  _level = &level;
  _isInitialized = false;
  SwitchBlockWeaponCollider(false);
  _characterRagdollController->Initialize(*this);
  _characterWeaponController->Initialize();
  _comboSkinController->Initialize();
  MeasureHat();
  _heard.Hear(_comboSkinController->OnSkinInfoChangedEvent, this, &Character::MeasureHat);
  _characterAnimator->Initialize();
  _characterImplementation->SetCharacter(*this);
  _characterImplementation->Initialize();
  _healthComponent->Initialize(*this);
  _heard.Hear(_healthComponent->OnKilled, this, &Character::HealthKilled);
  _heard.Hear(_healthComponent->OnDamaged, this, &Character::HealthDamaged);
  for (WeaponBase* weapon : _existedWeapons) _characterWeaponController->InitializeWeapon(*weapon);
  SetCharacterState(State::Idle);
  SwitchConstraints(false);
  _exts.Initialize();
  _isInitialized = true;
}

void Character::Dispose() {
  _isInitialized = false;
  _damageTimer.Stop();
  _teleportTimer.Stop();
  _heard.End();
  _exts.Dispose();
  _comboSkinController->Dispose();
  _characterRagdollController->Dispose();
  _characterImplementation->Dispose();
  _characterWeaponController->Dispose();
  _characterAnimator->Dispose();
}

void Character::StartLevel() { _characterImplementation->StartLevel(); }
void Character::FinishLevel() { _characterImplementation->FinishLevel(); }

void Character::Refresh(float deltaTime) {
  _characterImplementation->Refresh();
  for (size_t i = 0; i < _exts.Count(); ++i) _exts[i].Refresh(deltaTime);
}

void Character::BlockAll() {
  _comboSkinController->BlockAll();
  _characterImplementation->BlockAll();
}

// ---- State

bool Character::CanEntryToState(State state) const {
  return state != _characterState && !(IsDamaged() && !_isDamageFinished);
}

void Character::SetCharacterState(State state) {
  if (!CanEntryToState(state)) return;
  ApplyState(std::exchange(_characterState, state), state);
  OnStateChanged(state);
}

void Character::ApplyState(State from, State to) {
  if (from == State::Damaged) FinishDamage();
  if (to == State::Damaged) {
    _isDamageFinished = false;
    _characterImplementation->Damaged();
    _damageTimer = StayDamaged();
  }
  _characterRagdollController->ApplyNewCharacterState(to);
}

Task<> Character::StayDamaged() {
  co_await Seconds(_damagedDuration);
  FinishDamage();
}

void Character::FinishDamage() {
  if (std::exchange(_isDamageFinished, true)) return;
  _damageTimer.Stop();
  _characterImplementation->FinishDamaged();
  SetCharacterState(State::Falling);
}

bool Character::IsImmortally() const { return _immortally.Result() || _characterImplementation->IsImmortally(); }
void Character::SetImmortally(const std::string& reason, bool isImmortally) {
  if (_immortally.GetValue(reason) != isImmortally) _immortally.SetValue(reason, isImmortally);
}

// ---- Hits

void Character::HealthDamaged() {
  SetCharacterState(State::Damaged);
  SpawnAlongBlow(_damageEffect);
}

// What bursts out of him flies where the blow drives him.
void Character::SpawnAlongBlow(EffectSpawner* effect) const {
  if (!effect) return;
  const glm::vec3 blow = _healthComponent->LastForce();
  effect->GetTransform().SetPose(CenterPoint()->Position(), glm::length(blow) > 1e-3f
                                                                ? FromToRotation({0, 1, 0}, glm::normalize(blow))
                                                                : glm::quat(1, 0, 0, 0));
  effect->Spawn();
}

void Character::HealthKilled() {
  // The level hears of it first, takes the figure off its lists and decides; the looks come after.
  OnKilled(*this);
  SpawnAlongBlow(_killEffect);
  if (_killMaterial) CharacterVisibilityController()->SetMaterial(*_killMaterial);
  _characterImplementation->OnKilled();
  SetCharacterState(State::Killed);
}

// ---- Place and looks

// Who stands holds his place, but falls when nothing is below him.
void Character::SwitchConstraints(bool isMoving) {
  using enum Freeze;
  const Freeze upright = PositionZ | Rotation;
  _characterRagdollController->MainEntity().Rigidbody().SetFrozen(isMoving ? upright : upright | PositionX);
}

void Character::SwitchBlockWeaponCollider(bool isActive) {
  if (_blockWeaponCollider) _blockWeaponCollider->SetEnabled(isActive);
}

void Character::SwitchVisualActivity(bool isActive) {
  CharacterVisibilityController()->SwitchVisibility(isActive);
  _characterRagdollController->SwitchCollision(isActive);
}

void Character::SetArenaColorInfo(const CharacterColorArenaInfo& info) {
  if (_teleportCharacterEffect) _teleportCharacterEffect->Info().SourceEffect = info.TeleportCharacterEffect;
  if (_teleportLine) _teleportLine->Info().SourceEffect = info.TeleportLineEffect;
  _characterWeaponController->SetArenaColor(info.CharacterColor);
}

void Character::TeleportCharacter(const glm::vec3& point, const Callback<>& callback) {
  if (!_isInitialized) {
    SwitchVisualActivity(true);
    return callback();
  }
  _teleportTimer.Stop();
  _teleportTimer = Teleport(point, callback);
}

Task<> Character::Teleport(glm::vec3 point, Callback<> callback) {
  _characterRagdollController->StopAll();
  if (_hideCharacterEffect) {
    _hideCharacterEffect->GetTransform().SetPosition(CenterPoint()->Position());
    _hideCharacterEffect->Spawn();
  }
  SpawnedEffect* line = _teleportLine ? _teleportLine->Spawn() : nullptr;
  const Ref<ParticleSystem> trail = line ? line->Effect.Get() : nullptr;
  if (trail) trail->GetTransform().SetPosition(CenterPoint()->Position());
  SwitchVisualActivity(false);
  co_await RealSeconds(_teleportDuration);

  _characterRagdollController->StopAll();
  SwitchVisualActivity(true);
  // However he lay, he arrives stretched out below what he holds.
  if (_characterRagdollController->IsRagdoll()) _characterAnimator->TakePose(_arrivalPose);
  const glm::vec3 way = point - AttachPoint().GetTransform().Position();
  _characterRagdollController->SetHipsPosition(CenterPoint()->Position() + glm::vec3(way.x, way.y, 0));
  _characterRagdollController->TurnUntilFree(point);
  if (trail) trail->GetTransform().SetPosition(point);
  if (_teleportCharacterEffect) {
    _teleportCharacterEffect->GetTransform().SetPosition(point);
    _teleportCharacterEffect->Spawn();
  }
  callback();
}

void Character::MeasureHat() {
  if (!_characterInfoTarget) return;
  _hatHeight = 0;
  for (const MeshRenderer* part : _characterInfoTarget->Owner().GetAllInTree<MeshRenderer>())
    if (const Mesh* mesh = part->IsEnabled() ? part->GetMesh() : nullptr)
      _hatHeight = std::max(_hatHeight, mesh->LocalBounds().max.y * _characterInfoTarget->WorldScale().y);
}

glm::vec3 Character::WorldObjectPosition() const {
  constexpr float kOverHat = 0.05f;
  return (_characterInfoTarget ? *_characterInfoTarget : *CenterPoint()).Position() +
         glm::vec3(0, std::max(_characterInfoHeight, _hatHeight + kOverHat), 0);  // whichever way he lies
}

Transform* Character::CenterPoint() const { return &_characterRagdollController->HipsEntitiy().GetTransform(); }

game::CharacterVisibilityController* Character::CharacterVisibilityController() const {
  return _comboSkinController->CharacterVisibilityController();
}

}  // namespace game
