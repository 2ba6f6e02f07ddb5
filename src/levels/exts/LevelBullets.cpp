#include "levels/exts/LevelBullets.h"

#include "characters/weapons/bullets/BulletBase.h"
#include "core/pools/PoolUtils.h"
#include "levels/model/CommonLevel.h"

namespace game {

BulletBase& LevelBullets::CreateBullet(const CommonLevel& level, BulletBase& original, const Transform& point) {
  const Transform* root = level.SpawnObjectsRoot();
  const glm::vec3 place = point.Position();
  BulletBase& bullet =
      PoolUtils::GetFromPool(original, {place.x, place.y, 0}, point.Rotation(), root ? &root->Owner() : nullptr);
  bullet.DestroyEvent.Add(this, &LevelBullets::OnBulletDestroyed);
  ListUtills::AddUnorderedElement(_bullets, Ref<BulletBase>(&bullet));
  return bullet;
}

void LevelBullets::OnBulletDestroyed(BulletBase& bullet) {
  DisposeBullet(bullet);
  ListUtills::RemoveUnorderedElement(_bullets, bullet);
}

void LevelBullets::DisposeBullet(BulletBase& bullet) {
  bullet.DestroyEvent.Remove(this, &LevelBullets::OnBulletDestroyed);
  bullet.Dispose();
}

void LevelBullets::Dispose() {
  for (BulletBase* bullet : std::exchange(_bullets, {}))
    if (bullet) DisposeBullet(*bullet);
}

}  // namespace game
