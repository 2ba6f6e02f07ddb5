#pragma once
#include "core/Engine.h"

namespace game {

class BulletBase;
class CommonLevel;

/// The bullets that fly in one level. They come from pools and go back there.
class LevelBullets : public Object {
 public:
  /// At this point, but in the plane in which all play happens.
  BulletBase& CreateBullet(const CommonLevel& level, BulletBase& original, const Transform& point);
  void Dispose();
  size_t Count() const { return _bullets.size(); }

 private:
  void OnBulletDestroyed(BulletBase& bullet);
  void DisposeBullet(BulletBase& bullet);

  std::vector<Ref<BulletBase>> _bullets;
};

}  // namespace game
