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
    if (OnOldValueRemovedEvent.Invoke(old) && OnValueChangedEvent.Invoke(_value)) _onConditionRefresh();
  }
  bool HasValue() const { return _hasValue; }
  /// Back to the default, without a word to anybody.
  void RemoveValue() {
    _hasValue = false;
    _value = _default;
  }

  ActionsContainer<T> OnOldValueRemovedEvent;
  ActionsContainer<T> OnValueChangedEvent;
  void AddConditionRefresh(const Callback<>& handler) override { _onConditionRefresh.Add(handler); }
  void RemoveConditionRefresh(const Callback<>& handler) override { _onConditionRefresh.Remove(handler); }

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

  Event<> _onConditionRefresh;
  T _default;
  T _value;  // the default while none is set
  bool _hasValue = false;
};

/// The same for a reference to an object that somebody else owns, or for a text. None, or an empty text, means that no
/// value is set. What counts is which object it is, not what it holds: every text that is set is a change.
/// Unlike `ChangeableValue` it still reads the old value while `OnOldValueRemovedEvent` is raised.
template <class T>
class ChangeableValueObject : public Object, public IConditionController {
  static constexpr bool kIsText = std::is_same_v<T, std::string>;
  using Held = std::conditional_t<kIsText, std::string, Ref<T>>;

 public:
  /// `T*`, or a text.
  using Given = std::conditional_t<kIsText, const std::string&, T*>;

  ChangeableValueObject() = default;
  explicit ChangeableValueObject(Given defaultValue) : _default(defaultValue) {}

  Given Value() const { return IsSet(_value) ? _value : _default; }
  void SetValue(Given value) {
    if (IsSet(_value) && IsSame(value)) return;
    // The handlers may end what the arguments stand for.
    const Held next(value), old(Value());
    if (!OnOldValueRemovedEvent.Invoke(old)) return;
    _value = next;
    if (OnValueChangedEvent.Invoke(IsSet(next) ? next : _default)) _onConditionRefresh();
  }

  ActionsContainer<Given> OnOldValueRemovedEvent;
  ActionsContainer<Given> OnValueChangedEvent;
  void AddConditionRefresh(const Callback<>& handler) override { _onConditionRefresh.Add(handler); }
  void RemoveConditionRefresh(const Callback<>& handler) override { _onConditionRefresh.Remove(handler); }

  template <class Self = ChangeableValueObject>
  static std::span<const FieldInfo> StructFields() {
    static constexpr FieldInfo fields[] = {{"Value", uint32_t(offsetof(Self, _value)), &TypeOf<Held>::value}};
    return fields;
  }

 private:
  static bool IsSet(const Held& held) {
    if constexpr (kIsText)
      return !held.empty();
    else
      return held;
  }
  bool IsSame(Given value) const {
    if constexpr (kIsText)
      return &value == &_value;
    else
      return value == _value.Get();
  }

  Event<> _onConditionRefresh;
  Held _default{};
  Held _value{};
};

}  // namespace game
