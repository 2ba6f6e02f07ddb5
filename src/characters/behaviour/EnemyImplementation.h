#pragma once
#include "characters/behaviour/EnemyImplementationBase.h"
#include "engine/maths/Curve.h"

namespace game {

class SpecificEnemy;

/// An opponent in story and stealth levels.
class EnemyImplementation : public EnemyImplementationBase {
  FIELDS(EnemyImplementation, EnemyImplementationBase, _animatorSpeedCurve, _specificEnemy)
 public:
  void Initialize() override;
  void Dispose() override;
  void Refresh() override;
  void OnKilled() override;

 private:
  Curve _animatorSpeedCurve = Curve::Constant(1);  // by the game's time scale
  Ref<SpecificEnemy> _specificEnemy;
};

}  // namespace game
