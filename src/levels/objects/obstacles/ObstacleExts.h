#pragma once
#include "engine/assets/Layers.h"
#include "engine/maths/Color.h"
#include "feedback/GameImpactInfo.h"
#include "levels/objects/obstacles/ObstacleExtBase.h"

namespace engine {
class Collider;
struct Collision;
class SpriteRenderer;
}  // namespace engine

namespace game {

class CollisionEntityBase;
class DynamicUiElementsSequence;
class LevelEntityId;
class LockKeyTrigger;
class Sound3dSfxSource;

/// Plays an animation when the obstacle goes on or off, but not for its first state.
class AnimationObstacleExt : public ObstacleExtBase {
  FIELDS(AnimationObstacleExt, ObstacleExtBase, _animation)
 public:
  void SwitchActive(bool isActive) override;

 protected:
  void CreateImpl() override;
  void DisposeImpl() override;

 private:
  Ref<DynamicUiElementsSequence> _animation;
};

/// What it sounds like when something hits the obstacle.
class SoundCollisionObstacleExt : public ObstacleExtBase {
  FIELDS(SoundCollisionObstacleExt, ObstacleExtBase, _collisions, _collisionEntity)
 public:
  struct CollisionInfo {
    VALUE(CollisionInfo, LayerMask, Impact)
    engine::LayerMask LayerMask;
    GameImpactInfo Impact;
  };

 protected:
  void InitializeImpl() override;

 private:
  void Collided(const Collision& collision);

  std::vector<CollisionInfo> _collisions;  // the first that fits counts
  Ref<CollisionEntityBase> _collisionEntity;
};

/// Heard from where the obstacle stands: each time it goes on, or over and over for as long as it is on.
class DistanceSoundObstacleExt : public ObstacleExtBase {
  FIELDS(DistanceSoundObstacleExt, ObstacleExtBase, _sound, _isRepeated)
 public:
  void SwitchActive(bool isActive) override;
  void Refresh(float deltaTime) override;

 private:
  Ref<Sound3dSfxSource> _sound;
  bool _isRepeated = false;  // no loop: several that run are each as loud as they are near
};

/// A watched place: the player who steps into it has lost.
class ZoneCameraObstacleExt : public ObstacleExtBase {
  FIELDS(ZoneCameraObstacleExt, ObstacleExtBase, _collisionMask, _patrolColor, _attackColor, _zoneRenderer, _zoneEntity,
         _playerId)
 protected:
  void InitializeImpl() override;

 private:
  void Entered(Collider& other);

  LayerMask _collisionMask;
  Color _patrolColor, _attackColor;
  Ref<SpriteRenderer> _zoneRenderer;
  Ref<CollisionEntityBase> _zoneEntity;
  Ref<LevelEntityId> _playerId;
};

/// A door that opens once, for whoever has found its key.
class LockObstacleExt : public ObstacleExtBase {
  FIELDS(LockObstacleExt, ObstacleExtBase, _openEntityLayers, _openEntity, _key, _isOpenWhenCollectingKey,
         _openAnimation)
 public:
  bool IsOpened() const { return _isOpened; }
  void TryOpen();

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void KeyCollected();
  void Entered(Collider& other);

  LayerMask _openEntityLayers;
  Ref<CollisionEntityBase> _openEntity;  // who comes there opens it
  Ref<LockKeyTrigger> _key;              // when unset, the first one of the level
  bool _isOpenWhenCollectingKey = true;
  Ref<DynamicUiElementsSequence> _openAnimation;

  bool _isKeyCollected = false;
  bool _isOpened = false;
};

}  // namespace game
