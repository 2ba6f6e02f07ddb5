/*
 * Declares a switchable that remembers its state as a ChangeableValue and shows or hides itself by
 * a sequence. The force flag is one static value that all instances listen to.
 */
#pragma once
#include "core/values/ChangeableValue.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

/// Comes and goes by an animation.
class SwitchableUiDynamicElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiDynamicElement, SwitchableUiElementBase, _sequence, _defaultValue, _shouldUseOnlyChange)
 public:
  /// While true, all of them jump instead of moving.
  static ChangeableValue<bool>& IsChangeForce();

  void OnCreated() override;
  void OnDisabled() override;

 protected:
  void SetActivity(bool isActive) override;

 private:
  void Apply(bool isActive, bool isForce);
  void OnIsActiveChanged(bool isActive) { Apply(isActive, IsChangeForce().Value()); }
  void OnIsChangeForceChanged(bool isForce);

  DynamicShowHideUiElementsSequence _sequence;
  // Taken in OnCreated if nothing has been switched by then.
  bool _defaultValue = true;
  // True: the sequence runs from the change event. False: each SetActivity after creation runs it,
  // even if the state is the same.
  bool _shouldUseOnlyChange = true;
  ChangeableValue<bool> _isActive;
  // Until this is set, SetActivity only stores the value, as the sequence hasn't been created yet.
  bool _isCreated = false;
};

}  // namespace game
