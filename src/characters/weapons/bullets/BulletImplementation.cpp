/*
 * Gives bullets their special endings and paths: one kind explodes where it ends, the other
 * follows a tweened curve out and back. Both need Bullet to be set before Initialize, as
 * BulletBase does.
 */
#include "characters/weapons/bullets/BulletImplementation.h"

#include "characters/weapons/bullets/BulletBase.h"
#include "core/utils/BezierUtils.h"
#include "core/utils/TweenUtils.h"
#include "levels/damage/ExplosionComponent.h"

namespace game {

REGISTER(BulletImplementation)
REGISTER(BulletImplementationGrenade)
REGISTER(BoomerangBullet)

void BulletImplementationGrenade::Initialize() {
  _explosionComponent->Owner().SetActive(true);  // it went off in an earlier flight
  _explosionComponent->ExcludeIds = Bullet->ExcludeEntityIds;
}

void BulletImplementationGrenade::DestroyBullet() { _explosionComponent->Explode(); }

void BoomerangBullet::Initialize() {
  constexpr int kPoints = 20;
  // The tween sets the position from here on, so physics must not move the body as well.
  Bullet->Rigidbody().SetFrozen(Freeze::All);
  Transform& place = Bullet->GetTransform();
  const glm::vec3 start = place.Position();
  // A control point, not the turning point: with direction (1, 0) and distance 12 the bullet turns
  // 6 units out.
  const glm::vec3 far = start + glm::vec3(Bullet->Info.Direction * _flyDistance, 0);
  _flyTweener.Kill();
  _flyTweener = TweenUtils::TweenPath(this, {&place, &Transform::Position}, {&place, &Transform::SetPosition},
                                      BezierUtils::GetPoints(BezierDataInfo{start, far, start, kPoints}), _flyDuration)
                    .Ease(_flyCurve)
                    .OnComplete({this, &BoomerangBullet::Returned});
}

void BoomerangBullet::Returned() {
  // Must precede DestroyBullet, which then skips the destroy effect but still plays the sound.
  Bullet->SetDamaged();
  Bullet->DestroyBullet(true);
}

}  // namespace game
