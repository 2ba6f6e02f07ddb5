#include "characters/CharacterHealthComponent.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "audio/sources/AudioSystemSource.h"
#include "characters/Character.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/slicing/CharacterLocalSlicer.h"
#include "core/pools/PoolUtils.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/RectTransform.h"
#include "feedback/HapticManager.h"
#include "levels/fights/LevelBase.h"
#include "levels/hud/DamageInfoUiElement.h"

namespace game {

REGISTER(CharacterHealthComponent)

Color CharacterHealthComponent::CharacterColor() const {
  const CharacterSkinInfo* skin = _character->ComboSkinController()->SkinInfo();
  return skin ? skin->CharacterColor : Color();
}

void CharacterHealthComponent::Initialize(Character& character) {
  _character = &character;
  if (_currentStartHealth < 0) _currentStartHealth = _startHealth;
  SetCurrentHealth(_currentStartHealth);
}

void CharacterHealthComponent::SetCurrentHealth(float value) {
  const float old = std::exchange(_currentHealth, value);
  OnHealthChanged(value);
  if (_currentHealth <= 0) {
    Cry(_killSound);
    OnKilled();
  } else if (value < old) {
    Cry(_damageSound);
    OnDamaged();
  }
}

void CharacterHealthComponent::Cry(AudioSystemUnit* cry) const {
  AudioSystemSource* source = AudioUtils::Play(cry);
  const CharacterSkinInfo* skin = _character->ComboSkinController()->SkinInfo();
  if (source && skin) source->Sound().SetPitch(skin->VoicePitch);
}

bool CharacterHealthComponent::TryDamage(DamageInfo& info) {
  if (!IsAlive() || _character->IsImmortally() || _character->IsImmortallyByLevel()) return false;
  CharacterRagdollController& ragdoll = *_character->CharacterRagdollController();
  Body* damaged = info.DamagedRigidbody;
  _damagedPoint = ragdoll.MainEntity().GetTransform().Position();
  _lastForce = info.Push();
  if (_localSlicer) {
    _localSlicer->SliceDirection = info.Direction;
    _localSlicer->SliceForce = info.Force * info.ForceMultiplier;
  }
  if (damaged) _isHeadShot = _head && damaged == &_head->Rigidbody();
  _lastDamageInfo = info;
  SetCurrentHealth(_currentHealth - info.Damage);
  if (_character->CanShowCharacterDamage()) {
    // A scratch is less than what the offset takes.
    info.FakeDamage = std::max(info.Damage + float(_fakeDamageOffset.RandomValue()), 1.f);
    _lastDamageInfo->FakeDamage = info.FakeDamage;
    ShowDamage(info.FakeDamage, CharacterColor());
  }
  if (damaged && IsAlive()) ragdoll.AddForce(*damaged, _lastForce);
  HapticManager::Instance().Impact(_hitFeedback);
  return true;
}

void CharacterHealthComponent::ForceKill() {
  _character->ClearImmortally();
  DamageInfo info;
  info.Damage = _currentHealth;
  TryDamage(info);
}

void CharacterHealthComponent::ShowDamage(float value, const Color& color) {
  const LevelBase* level = _character->Level();
  RectTransform* root = level ? level->CanvasUiSpawnObjectsRoot() : nullptr;
  if (!_damageNumber || !root) return;
  auto& number = PoolUtils::GetFromPool(_isHeadShot && _headNumber ? *_headNumber : *_damageNumber, &root->Owner());
  Transform& place = number.GetTransform();
  const Body* damaged = _lastDamageInfo ? _lastDamageInfo->DamagedRigidbody.Get() : nullptr;
  place.SetLocalScale(glm::vec3(1));
  place.SetPosition((damaged ? damaged->GetTransform() : *_character->CenterPoint()).Position());
  const glm::vec3 local = place.LocalPosition();
  place.SetLocalPosition({local.x, local.y, 0});
  number.Initialize(value, color);
}

}  // namespace game
