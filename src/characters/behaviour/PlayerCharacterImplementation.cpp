#include "characters/behaviour/PlayerCharacterImplementation.h"

#include "characters/Character.h"
#include "characters/looks/IdlePoses.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/time/TimeManager.h"
#include "core/utils/VectorUtills.h"
#include "engine/input/Input.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBase.h"
#include "skins/SkinRewardEntity.h"
#include "skins/kinds/CharacterSkins.h"

namespace game {

REGISTER(PlayerCharacterImplementation)

glm::vec3 PlayerCharacterImplementation::WorldObjectPosition() const {
  const WeaponBase* weapon = Character().CharacterWeaponController()->MainWeapon();
  return weapon ? weapon->GetTransform().Position() : Character().WorldObjectPosition();
}

CheerType PlayerCharacterImplementation::Cheer() const {
  const SkinRewardEntity* worn = CharacterSkinHandler::Instance().UsedSkinEntity();
  const std::string rarity = worn ? worn->Reward().SkinRarity() : "";
  if (rarity == SkinRarity::Rare) return CheerType::RareDance;
  if (rarity == SkinRarity::Epic) return CheerType::EpicDance;
  return rarity == SkinRarity::Legendary ? CheerType::LegendaryDance : CheerType::Leaps;
}

void PlayerCharacterImplementation::Initialize() {
  BindOwn(_inputReader);
  _heard.Hear(Character().CharacterWeaponController()->OnAnybodyDamagedEvent, this,
              &PlayerCharacterImplementation::AnybodyDamaged);
  _heard.Hear(Character().OnStateChanged, this, &PlayerCharacterImplementation::StateChanged);
}

void PlayerCharacterImplementation::StartLevel() {
  if (auto* poses = Owner().Get<IdlePoses>()) poses->SetEnabled(false);
  _heard.Hear(_inputReader->OnPointerDownEvent, this, &PlayerCharacterImplementation::PointerDown);
  _heard.Hear(_inputReader->OnPointerUpEvent, this, &PlayerCharacterImplementation::PointerUp);
  _heard.Hear(_inputReader->OnDrag, this, &PlayerCharacterImplementation::Drag);
  _inputReader->Initialize();
  SwitchDraggingActivity(false);
}

void PlayerCharacterImplementation::Dispose() {
  _inputReader->Dispose();
  _heard.End();
  StopDamageAffect();
  ReleaseTime();
}

void PlayerCharacterImplementation::BlockAll() { _inputReader->Dispose(); }
void PlayerCharacterImplementation::FinishLevel() { ReleaseTime(); }

void PlayerCharacterImplementation::OnKilled() {
  StopDamageAffect();
  ReleaseTime();
}

void PlayerCharacterImplementation::ReleaseTime() {
  if (TimeManager::IsCreated()) TimeManager::Instance().RemoveTimeScale(Key);
}

// ---- The finger

void PlayerCharacterImplementation::PointerDown(const glm::vec2&) {
  StopDamageAffect();
  TimeManager::Instance().SetTimeScaleTween(_throwTimeScale, Key);
  Character().FinishDamage();
  _currentInfo = WeaponInputInfo::Zero();
  SwitchDraggingActivity(true);  // whoever still leads him lets go first
  Character().CharacterWeaponController()->StartAttack();
}

void PlayerCharacterImplementation::Drag(const NewInputInfo& info) {
  _currentInfo.Direction = {info.Direction.x, -info.Direction.y};
  _currentInfo.Magnitude = std::clamp(_dragOffsets.RatioByValue(info.Magnitude, 1), 0.f, 1.f);
  OnChangeInfoEvent(_currentInfo);
}

void PlayerCharacterImplementation::PointerUp() {
  // Who lets go to touch the buttons of the pause, or since another window came up, means no throw.
  if (Time::Scale() == 0 || !Input::HasFocus()) _currentInfo = WeaponInputInfo::Zero();
  _currentInfo.Direction = -VectorUtills::DirectionOf(_currentInfo.Direction);
  _currentInfo.ShouldPlaySound = true;
  Character().CharacterWeaponController()->Attack(_currentInfo);
  FinishDrag();
}

void PlayerCharacterImplementation::FinishDrag() {
  Character().CharacterWeaponController()->FinishAttack();
  SwitchDraggingActivity(false);
  TimeManager::Instance().SetTimeScaleTween(_defaultTimeScale, Key);
  _currentInfo = WeaponInputInfo::Zero();
}

void PlayerCharacterImplementation::SwitchDraggingActivity(bool isDragging) {
  _isDragging = isDragging;
  OnSwitchInputActivityEvent(isDragging);
}

void PlayerCharacterImplementation::StateChanged(CharacterState state) {
  if (state == CharacterState::Targeting) StopDamageAffect();
  if (state != CharacterState::Damaged || !_inputReader->IsPressed()) return;
  _currentInfo = WeaponInputInfo::Zero();  // a hit ends the aim
  _inputReader->OnPointerUp();
}

// ---- A hit has weight

void PlayerCharacterImplementation::AnybodyDamaged(DamageInfo& info) { Feel(_blows->Of(info, *Character().Level())); }

void PlayerCharacterImplementation::Feel(const BlowInfo& blow) {
  blow.Impact.Impact();
  if (_isDragging) return;  // he aims already
  StopDamageAffect();
  if (CameraController* camera = Character().Level()->CameraController()) {
    camera->Shake(blow.DamageAffectShake);
    if (blow.Zoom < 1) camera->Zoom(blow.Zoom);
  }
  if (blow.DamageAffectDuration <= 0 || !ShouldDamageTimeScale) return;
  TimeManager::Instance().SetTimeScaleTween(_blows->DamageAffectTimeScale, Key);
  _damageAffect = DamageAffect(blow.DamageAffectDuration, blow.DamageAffectDefaultTimeScale);
}

Task<> PlayerCharacterImplementation::DamageAffect(float seconds, TimeChangeInfo back) {
  co_await RealSeconds(seconds);
  TimeManager::Instance().SetTimeScaleTween(back, Key);
}

void PlayerCharacterImplementation::StopDamageAffect() {
  _damageAffect.Stop();
  LevelBase* level = Character().Level();
  if (level && level->CameraController()) level->CameraController()->BreakShake();
}

}  // namespace game
