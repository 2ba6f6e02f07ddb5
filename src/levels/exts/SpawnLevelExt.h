#pragma once
#include "levels/exts/LevelBullets.h"
#include "levels/model/CommonLevelExt.h"

namespace game {

/// Lets firearms shoot in the level.
class SpawnLevelExt : public CommonLevelExt {
  FIELDS(SpawnLevelExt, CommonLevelExt)
 public:
  BulletBase& CreateBullet(BulletBase& original, const Transform& point) {
    return _bullets.CreateBullet(*Level(), original, point);
  }

 protected:
  void DisposeImpl() override { _bullets.Dispose(); }

 private:
  LevelBullets _bullets;
};

}  // namespace game
