#include "levels/objects/obstacles/SwitcherObstacles.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collision.h"
#include "levels/damage/LayerNames.h"
#include "levels/model/CommonLevel.h"
#include "levels/objects/breakables/Barrel.h"
#include "levels/objects/obstacles/ObstacleBase.h"

namespace game {

REGISTER(SwitcherObstacles)

void SwitcherObstacles::OnCollisionEnter(const Collision& collision) { TrySwitch(collision.object); }

void SwitcherObstacles::OnTriggerEnter(Collider& other) { TrySwitch(other.TouchedObject()); }

std::vector<Ref<ObstacleBase>> SwitcherObstacles::Switched() const {
  const auto* level = Owner().GetInParents<CommonLevel>();
  if (!_obstacles.empty() || !level) return _obstacles;
  std::vector<Ref<ObstacleBase>> heard;
  for (ObstacleBase* one : level->Owner().GetAllInTree<ObstacleBase>())
    if (one->HearsSwitches()) heard.emplace_back(one);
  return heard;
}

void SwitcherObstacles::TrySwitch(const SceneObject& object) {
  constexpr NameId kActive = ActiveName;
  if (object.Layer() != LayerNames::Weapon().Layer || !std::exchange(_canSwitch, false)) return;
  if (_animator) _animator->SetBool(kActive, true);
  _impact.Impact();
  for (ObstacleBase* obstacle : Switched())
    if (obstacle) obstacle->SwitchActive(_isActivate);
  for (Barrel* barrel : _barrels)
    if (barrel) barrel->Explode();
}

}  // namespace game
