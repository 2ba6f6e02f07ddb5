#pragma once
#include "core/events/ActionsContainer.h"
#include "core/utils/TextFormat.h"
#include "core/values/IConditionController.h"

namespace game {

/// A value that announces its changes. Until the first `SetValue`, and again after `RemoveValue`, it reads its default.
///
///   ChangeableValue<int> Coins{100};
///   Coins.OnValueChangedEvent += {this, &CoinsView::Show};
///   Coins.SetValue(Coins.Value() + 5);
///
/// In saved data it is {"Value": ...}, and a loaded one counts as set.
template <class T>
class ChangeableValue : public Object, public IConditionController {
 public:
  explicit ChangeableValue(T defaultValue = T()) : _default(defaultValue), _value(defaultValue) {}

  T Value() const { return _value; }
  /// An equal value changes nothing once one is set. The handlers of both events read the new value.
  void SetValue(T value) {
    if (_hasValue && IsSame(_value, value)) return;
    _hasValue = true;
    const T old = std::exchange(_value, value);
    if (OnOldValueRemovedEvent.Invoke(old) && OnValueChangedEvent.Invoke(_value)) OnConditionRefresh();
  }
  bool HasValue() const { return _hasValue; }
  /// Back to the default, without a word to anybody.
  void RemoveValue() {
    _hasValue = false;
    _value = _default;
  }

  ActionsContainer<T> OnOldValueRemovedEvent;
  ActionsContainer<T> OnValueChangedEvent;

  std::string ToString() const {
    return fmt::format("Value:{} Default:{} Has:{}", ToText(_value), ToText(_default), ToText(_hasValue));
  }

  template <class Self = ChangeableValue>
  static std::span<const FieldInfo> StructFields() {
    static constexpr FieldInfo fields[] = {{"Value", uint32_t(offsetof(Self, _value)), &TypeOf<T>::value}};
    return fields;
  }
  void OnRead() { _hasValue = true; }

 private:
  static bool IsSame(const T& a, const T& b) {
    if constexpr (std::is_floating_point_v<T>)
      return a == b || (std::isnan(a) && std::isnan(b));
    else
      return a == b;
  }

  T _default;
  T _value;  // the default while none is set
  bool _hasValue = false;
};

}  // namespace game
