#pragma once
#include "core/collections/ListUtills.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

class TextUniversal;

/// For lists of both kinds.
struct CommonConditionsUtils {
  /// True when all hold; asks none after the first that does not. `fail` is the single condition that decided.
  template <class List>
  static bool IsConditionsSuccess(const List& conditions, const CommonConditionBase*& fail) {
    for (const auto& condition : conditions)
      if (!condition->IsSuccess(fail)) return false;
    fail = nullptr;
    return true;
  }
  template <class List>
  static bool IsConditionsSuccess(const List& conditions) {
    const CommonConditionBase* fail = nullptr;
    return IsConditionsSuccess(conditions, fail);
  }
  /// Once for each controller, however many conditions name it.
  template <class List>
  static void AddListener(const List& conditions, const Callback<>& action) {
    EachController(conditions, [&](IConditionController& controller) { controller.AddConditionRefresh(action); });
  }
  template <class List>
  static void RemoveListener(const List& conditions, const Callback<>& action) {
    EachController(conditions, [&](IConditionController& controller) { controller.RemoveConditionRefresh(action); });
  }
  /// Says why the condition fails; without words for that the text is empty, and hidden if wanted.
  static void SetCondition(TextUniversal& text, const CommonConditionBase& condition, std::string_view failTag,
                           bool isSwitchTextActivity);
  template <class T>
  static T* TryGetCondition(const Conditions& conditions) {
    return ListUtills::GetTElement<T>(conditions);
  }

 private:
  template <class List, class F>
  static void EachController(const List& conditions, F&& visit) {
    for (size_t i = 0; i < conditions.size(); ++i) {
      IConditionController* controller = conditions[i]->ConditionController();
      const auto isSame = [&](const auto& before) { return before->ConditionController() == controller; };
      if (controller && std::none_of(conditions.begin(), conditions.begin() + ptrdiff_t(i), isSame)) visit(*controller);
    }
  }
};

}  // namespace game
