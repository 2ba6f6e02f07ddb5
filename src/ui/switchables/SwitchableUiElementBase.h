#pragma once
#include "core/Engine.h"

namespace game {

/// Something that can be on or off. What that means is its own business, and an asset may turn it round.
class SwitchableUiElementBase : public Component {
  FIELDS(SwitchableUiElementBase, Component, _isInverse)
 public:
  void SwitchActivity(bool isActive) { SetActivity(isActive != _isInverse); }

 protected:
  virtual void SetActivity(bool isActive) = 0;

 private:
  bool _isInverse = false;
};

}  // namespace game
