#pragma once
#include "core/lifecycle/HostExt.h"

namespace game {

class ObstacleBase;

/// Gives one obstacle a behaviour of its own.
class ObstacleExtBase : public HostExt<ObstacleBase> {
  FIELDS(ObstacleExtBase, Object)
 public:
  virtual void Refresh(float /*deltaTime*/) {}
  virtual void SwitchActive(bool /*isActive*/) {}

 protected:
  ObstacleBase& Obstacle() const { return *Host(); }
};

}  // namespace game
