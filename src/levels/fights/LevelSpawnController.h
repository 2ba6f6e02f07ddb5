#pragma once
#include "core/lifecycle/ControllerBase.h"
#include "levels/exts/LevelBullets.h"
#include "levels/fights/LevelBase.h"

namespace game {

/// The same as a `SpawnLevelExt`, for a level that keeps its parts itself.
class LevelSpawnController : public ControllerBase<LevelBase> {
 public:
  BulletBase& CreateBullet(BulletBase& original, const Transform& point) {
    return _bullets.CreateBullet(*Main, original, point);
  }

 protected:
  void DisposeImpl() override { _bullets.Dispose(); }

 private:
  LevelBullets _bullets;
};

}  // namespace game
