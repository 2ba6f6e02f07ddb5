#pragma once
#include "core/events/ActionsContainer.h"
#include "core/values/IConditionController.h"

namespace game {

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
    if (OnValueChangedEvent.Invoke(IsSet(next) ? next : _default)) OnConditionRefresh();
  }

  ActionsContainer<Given> OnOldValueRemovedEvent;
  ActionsContainer<Given> OnValueChangedEvent;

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

  Held _default{};
  Held _value{};
};

}  // namespace game
