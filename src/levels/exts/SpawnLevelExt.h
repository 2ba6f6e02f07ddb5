#pragma once
#include "levels/model/CommonLevelExt.h"

namespace game {

class BulletBase;

/// Owns the bullets that fly in the level; they come from pools and go back there.
class SpawnLevelExt : public CommonLevelExt {
  FIELDS(SpawnLevelExt, CommonLevelExt)
 public:
  /// At this point, but in the plane in which all play happens.
  BulletBase& CreateBullet(const BulletBase& original, const Transform& point);

 protected:
  void DisposeImpl() override;

 private:
  void OnBulletDestroyed(BulletBase& bullet);
  void DisposeBullet(BulletBase& bullet);

  std::vector<Ref<BulletBase>> _bullets;
};

}  // namespace game
