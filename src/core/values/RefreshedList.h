#pragma once
#include "core/values/ChangeableValue.h"

namespace game {

/// Base of lists whose result is worked out once after every change, before `OnValueRefreshed` tells of it.
class RefreshedList : public Object {
 public:
  RefreshedList() { IsChanged.OnValueChangedEvent += {this, &RefreshedList::Refresh}; }
  RefreshedList(const RefreshedList&) = delete;
  RefreshedList& operator=(const RefreshedList&) = delete;

  Event<> OnValueRefreshed;

 protected:
  /// Work out what is kept of the result. Changes made in here bring no refresh of their own.
  virtual void ApplyChanged() {}

  /// Set by each change; true only while it is being applied.
  ChangeableValue<bool> IsChanged;

 private:
  void Refresh(bool isChanged) {
    if (!isChanged) return;
    try {
      ApplyChanged();
    } catch (...) {
      IsChanged.SetValue(false);  // or no later change would be applied
      throw;
    }
    IsChanged.SetValue(false);
    OnValueRefreshed();
  }
};

}  // namespace game
