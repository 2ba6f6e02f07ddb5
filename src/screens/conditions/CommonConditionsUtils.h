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
  /// Who tells when they may have changed; each one once, however many conditions name it.
  template <class List>
  static std::vector<Ref<IConditionController>> Controllers(const List& conditions) {
    std::vector<Ref<IConditionController>> controllers;
    for (const auto& condition : conditions)
      if (IConditionController* controller = condition->ConditionController();
          controller &&
          std::ranges::find(controllers, controller, &Ref<IConditionController>::Get) == controllers.end())
        controllers.emplace_back(controller);
    return controllers;
  }
  template <class List>
  static void AddListener(const List& conditions, const Callback<>& action) {
    for (const auto& controller : Controllers(conditions)) controller->OnConditionRefresh.Add(action);
  }
  template <class List>
  static void RemoveListener(const List& conditions, const Callback<>& action) {
    for (const auto& controller : Controllers(conditions)) controller->OnConditionRefresh.Remove(action);
  }
  /// Says why the condition fails; without words for that the text is empty, and hidden if wanted.
  static void SetCondition(TextUniversal& text, const CommonConditionBase& condition, std::string_view failTag,
                           bool isSwitchTextActivity);
  template <class T>
  static T* TryGetCondition(const Conditions& conditions) {
    return ListUtills::GetTElement<T>(conditions);
  }
};

}  // namespace game
