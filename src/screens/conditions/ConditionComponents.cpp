/*
 * Keeps a switcher, or the owner object, in step with a list of conditions. Subscribe listens to
 * their controllers and refreshes at once; from then on a controller's signal runs Refresh, which
 * asks the conditions again and passes the result to the switcher, the extensions and the fail
 * text, until Unsubscribe.
 */
#include "screens/conditions/ConditionComponents.h"

#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(CommonConditionViewExt)
REGISTER(CommonConditionComponentBase)
REGISTER(CommonConditionUiComponent)
REGISTER(CommonConditionManualComponent)
REGISTER(UniversalConditionComponent)

ConditionRefs CommonConditionComponentBase::SourceConditions() const {
  ConditionRefs conditions;
  for (const auto& condition : _conditions) conditions.emplace_back(condition.get());
  return conditions;
}

void CommonConditionComponentBase::SetConditions(game::Conditions conditions) {
  const bool wasSubscribed = _isSubscribed;
  // The listeners hang on the controllers of the old list, so they end before it is destroyed and
  // are made anew for the new one.
  if (wasSubscribed) Unsubscribe();
  _conditions = std::move(conditions);
  if (wasSubscribed) Subscribe();
}

void CommonConditionComponentBase::Subscribe() {
  if (!std::exchange(_isCreated, true)) {
    _exts.AddExts(_exts1);
    _exts.Create();
  }
  _isSubscribed = true;
  CommonConditionsUtils::AddListener(_conditions, _heard.Listener(this, &CommonConditionComponentBase::Refresh));
  _exts.Initialize();
  Refresh();
}

void CommonConditionComponentBase::Unsubscribe() {
  if (_isCreated) _exts.Dispose();
  _heard.End();
  _isSubscribed = false;
}

void CommonConditionComponentBase::Refresh() {
  const CommonConditionBase* fail = nullptr;
  const bool success = CommonConditionsUtils::IsConditionsSuccess(_conditions, fail);
  if (_switcher)
    _switcher->SwitchActivity(success);
  else
    Owner().SetActive(success);
  for (CommonConditionViewExt* ext : _exts.Exts()) ext->ApplyValue(success);
  // On success the text keeps its last words.
  if (fail && _failText) CommonConditionsUtils::SetCondition(*_failText, *fail, _failTag, false);
}

}  // namespace game
