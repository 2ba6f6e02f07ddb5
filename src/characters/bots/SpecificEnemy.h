#pragma once
#include "core/Engine.h"

namespace game {

class EnemyImplementation;

/// What one kind of opponent does beyond the graph of its states.
class SpecificEnemy : public Component {
  FIELDS(SpecificEnemy, Component)
 public:
  Ref<game::EnemyImplementation> EnemyImplementation;
  virtual void Initialize() {}
  virtual void Dispose() {}
};

class BossEnemy : public SpecificEnemy {
  FIELDS(BossEnemy, SpecificEnemy)
};
class DummySpecificEnemy : public SpecificEnemy {
  FIELDS(DummySpecificEnemy, SpecificEnemy)
};

}  // namespace game
