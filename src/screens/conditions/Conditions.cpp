/*
 * Evaluates single and grouped conditions, finds the one that decided and turns it into words for
 * the player. A group passes its children's signals on through one controller, made when first
 * asked for. ConditionsContainer subscribes to controllers as conditions are added, and their
 * signals run Refresh, which stores the failing condition and publishes the result.
 */
#include "screens/conditions/Conditions.h"

#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ConditionFailInfoConfig)
REGISTER(CommonConditionBase)
REGISTER(OneCommonConditionBase)
REGISTER(GroupCondition)
REGISTER(AndCondition)
REGISTER(OrCondition)

ConditionFailInfo CommonConditionBase::FailInfo(std::string_view tag) const {
  // The condition's own words win; the shared config is read only when there are none, and the two
  // lists are never merged.
  const auto& infos = _failInfos.empty() && _failInfoConfig ? _failInfoConfig->FailInfos : _failInfos;
  if (infos.empty()) return {};
  const auto tagged = std::find_if(infos.begin(), infos.end(), [&](const auto& info) { return info.Tag == tag; });
  ConditionFailInfo info = tagged == infos.end() ? infos.front() : *tagged;
  // info is a copy, so the value computed for this condition does not end up in the shared config.
  info.TextValue = FailTextValue(info);
  return info;
}

GroupConditionController::GroupConditionController(const Conditions& conditions) {
  CommonConditionsUtils::AddListener(conditions, {this, &GroupConditionController::Refresh});
}

IConditionController* GroupCondition::ConditionController() const {
  if (!_resultCondition) {
    _resultCondition = std::make_unique<GroupConditionController>(_conditions);
    // Its controllers are managers, which a restart makes anew.
    RestartEvent::OnGameRestart().Add(const_cast<GroupCondition*>(this), &GroupCondition::OnRestart);
  }
  return _resultCondition.get();
}

void GroupCondition::OnRestart(GameRestartState stage) {
  if (stage != GameRestartState::Clear) return;
  // The next ConditionController call subscribes again, so staying subscribed here would leave
  // OnRestart registered twice.
  RestartEvent::OnGameRestart().Remove(this, &GroupCondition::OnRestart);
  _resultCondition.reset();
}

bool AndCondition::IsSuccessWithLast(const CommonConditionBase*& last) const {
  last = nullptr;
  // Stops at the first failure: with true, false, true the third is not asked and last comes from
  // the second. On success last comes from the final child, which matters when the group is
  // inverted.
  return std::all_of(_conditions.begin(), _conditions.end(), [&](const auto& one) { return one->IsSuccess(last); });
}

bool OrCondition::IsSuccessWithLast(const CommonConditionBase*& last) const {
  last = nullptr;
  // any_of over nothing is false, hence the separate test. When all children fail, last comes from
  // the final one.
  return _conditions.empty() ||
         std::any_of(_conditions.begin(), _conditions.end(), [&](const auto& one) { return one->IsSuccess(last); });
}

void CommonConditionsUtils::SetCondition(TextUniversal& text, const CommonConditionBase& condition,
                                         std::string_view failTag, bool isSwitchTextActivity) {
  const ConditionFailInfo info = condition.FailInfo(failTag);
  if (isSwitchTextActivity) text.Owner().SetActive(!info.TextFormat.empty());
  if (info.TextFormat.empty())
    text.SetPlainText("", true);
  else
    text.SetText(info.TextFormat, info.TextValue);
}

void ConditionsContainer::AddConditions(const Conditions& conditions) {
  for (const auto& condition : conditions) AddConditionImpl(*condition);
  Refresh();
}

void ConditionsContainer::AddCondition(CommonConditionBase& condition) {
  AddConditionImpl(condition);
  Refresh();
}

void ConditionsContainer::AddConditionImpl(CommonConditionBase& condition) {
  IConditionController* controller = condition.ConditionController();
  if (controller && std::find(_listeners.begin(), _listeners.end(), controller) == _listeners.end()) {
    controller->AddConditionRefresh({this, &ConditionsContainer::Refresh});
    _listeners.emplace_back(controller);
  }
  _conditions.emplace_back(&condition);
}

void ConditionsContainer::Refresh() {
  const CommonConditionBase* last = nullptr;
  const bool isSuccess = std::all_of(_conditions.begin(), _conditions.end(),
                                     [&](const auto& one) { return !one || one->IsSuccess(last); });
  _failCondition = isSuccess ? nullptr : last;
  // Set last, so that whoever reacts to the new result already finds the matching FailCondition.
  IsSuccess.SetValue(isSuccess);
}

}  // namespace game
