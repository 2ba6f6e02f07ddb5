#pragma once
#include "feedback/GameImpactInfo.h"

namespace engine {
class Animator;
class Collider;
struct Collision;
}  // namespace engine

namespace game {

class Barrel;
class ObstacleBase;

/// A lever that a thrown weapon turns, once: other obstacles go on or off, barrels explode.
class SwitcherObstacles : public Component {
  FIELDS(SwitcherObstacles, Component, _animator, _obstacles, _barrels, _isActivate, _impact)
 public:
  static constexpr const char* ActiveName = "Active";

  void OnCollisionEnter(const Collision& collision) override;
  void OnTriggerEnter(Collider& other) override;

  bool CanSwitch() const { return _canSwitch; }

 private:
  void TrySwitch(const SceneObject& object);
  std::vector<Ref<ObstacleBase>> Switched() const;

  Ref<Animator> _animator;
  std::vector<Ref<ObstacleBase>> _obstacles;  // when empty, those of its level that hear switches
  std::vector<Ref<Barrel>> _barrels;
  bool _isActivate = false;
  GameImpactInfo _impact;
  bool _canSwitch = true;
};

}  // namespace game
