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
  /// The component that was named, or else the one on its own object.
  template <class T>
  T* Bound(Ref<T>& target) const {
    if (!target) target = Owner().Get<T>();
    return target;
  }

 private:
  bool _isInverse = false;
};

}  // namespace game
