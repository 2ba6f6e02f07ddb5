#include "levels/objects/obstacles/ObstacleExts.h"

#include "audio/Sound3dSfxSource.h"
#include "characters/Character.h"
#include "characters/ragdoll/CollisionEntity.h"
#include "engine/render/SpriteRenderer.h"
#include "levels/model/CommonLevel.h"
#include "levels/model/LevelEntityId.h"
#include "levels/objects/obstacles/ObstacleBase.h"
#include "levels/objects/pickups/CurrencyTriggers.h"
#include "profile/StatisticsData.h"
#include "ui/animation/DynamicUiElementsSequence.h"

namespace game {

REGISTER(AnimationObstacleExt)
REGISTER(SoundCollisionObstacleExt)
REGISTER(DistanceSoundObstacleExt)
REGISTER(ZoneCameraObstacleExt)
REGISTER(LockObstacleExt)

// ---- AnimationObstacleExt

void AnimationObstacleExt::CreateImpl() { _animation->Create(); }
void AnimationObstacleExt::DisposeImpl() {
  if (_animation) _animation->Close();
}

void AnimationObstacleExt::SwitchActive(bool isActive) {
  if (!Obstacle().IsInitialized()) return;
  if (isActive)
    _animation->AnimateShow();
  else
    _animation->AnimateHide();
}

// ---- SoundCollisionObstacleExt

void SoundCollisionObstacleExt::InitializeImpl() {
  _heard.Hear(_collisionEntity->CollisionEnterEvent, this, &SoundCollisionObstacleExt::Collided);
}

void SoundCollisionObstacleExt::Collided(const Collision& collision) {
  const auto fits = std::find_if(_collisions.begin(), _collisions.end(), [&](const CollisionInfo& one) {
    return one.LayerMask.Has(collision.collider.Owner().Layer());
  });
  if (fits != _collisions.end()) fits->Impact.Impact();
}

// ---- DistanceSoundObstacleExt

void DistanceSoundObstacleExt::SwitchActive(bool isActive) {
  if (isActive && !_isRepeated) _sound->Play();
}

void DistanceSoundObstacleExt::Refresh(float) {
  if (_isRepeated && Obstacle().IsActive() && !_sound->IsPlaying()) _sound->Play();
}

// ---- ZoneCameraObstacleExt

void ZoneCameraObstacleExt::InitializeImpl() {
  _zoneRenderer->SetColor(_patrolColor);
  _heard.Hear(_zoneEntity->TriggerEnterEvent, this, &ZoneCameraObstacleExt::Entered);
}

void ZoneCameraObstacleExt::Entered(Collider& other) {
  if (!_collisionMask.Has(other.Owner().Layer())) return;
  const auto* part = other.Owner().Get<CollisionEntity>();
  const Character* player = part ? part->OwnerCharacter() : nullptr;
  if (!player || player->Id() != _playerId || player->IsImmortally()) return;
  _heard.End();
  _zoneRenderer->SetColor(_attackColor);
  if (CommonLevel* level = Obstacle().Level()) level->FinishLevel(false, FinishTypes::EnemyFoundPlayer);
}

// ---- LockObstacleExt

void LockObstacleExt::InitializeImpl() {
  _openAnimation->Create();
  const CommonLevel* level = Obstacle().Level();
  if (!_key && level) _key = level->Owner().GetInTree<LockKeyTrigger>();
  if (_key) _heard.Hear(_key->OnCollected, this, &LockObstacleExt::KeyCollected);
  if (_openEntity) _heard.Hear(_openEntity->TriggerEnterEvent, this, &LockObstacleExt::Entered);
}

void LockObstacleExt::DisposeImpl() {
  if (_openAnimation) _openAnimation->Close();
}

void LockObstacleExt::KeyCollected() {
  _isKeyCollected = true;
  if (_isOpenWhenCollectingKey) TryOpen();
}

void LockObstacleExt::Entered(Collider& other) {
  if (_openEntityLayers.Has(other.Owner().Layer())) TryOpen();
}

void LockObstacleExt::TryOpen() {
  if (!_isKeyCollected || std::exchange(_isOpened, true)) return;
  _openAnimation->AnimateShow();
}

}  // namespace game
