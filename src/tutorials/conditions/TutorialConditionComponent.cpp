/*
 * Switches an element on once the main conditions of a lesson hold, and explains a failing
 * condition in a text. Create gathers the conditions of a lesson still to be had. Show then
 * listens to them and to the lesson's completion, or switches the element on at once if the lesson
 * is done.
 */
#include "tutorials/conditions/TutorialConditionComponent.h"

#include "tutorials/CommonTutorialManager.h"
#include "tutorials/conditions/TutorialConditions.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(TutorialConditionComponent)

void TutorialConditionComponent::Create() {
  if (!CommonTutorialManager::Instance().GetTutorialAvailable(*_config)) return;
  for (const auto& condition : _config->ActivateForUiConditions) _visualConditions.emplace_back(condition.get());
  for (const auto& condition : _config->ActivateConditions) _mainConditions.emplace_back(condition.get());
  // Without a class to look for, this condition could not succeed and would keep the element
  // locked, so it is left out.
  if (auto* main = _config->MainActivateCondition.get(); main && main->TutorialType().Info())
    _mainConditions.emplace_back(main);
  _allConditions = _visualConditions;
  _allConditions.insert(_allConditions.end(), _mainConditions.begin(), _mainConditions.end());
}

void TutorialConditionComponent::Show() {
  CommonTutorialManager& manager = CommonTutorialManager::Instance();
  if (!manager.GetTutorialAvailable(*_config)) return _activateSwitchable->SwitchActivity(true);
  CommonConditionsUtils::AddListener(_allConditions,
                                     _shown.Listener(this, &TutorialConditionComponent::RefreshActivate));
  _shown.Hear(manager.OnTutorialCompleted, this, &TutorialConditionComponent::TutorialCompleted);
  RefreshActivate();
}

void TutorialConditionComponent::RefreshActivate() {
  const CommonConditionBase *mainFail = nullptr, *visualFail = nullptr;
  const bool isActive = CommonConditionsUtils::IsConditionsSuccess(_mainConditions, mainFail);
  // The result is dropped on purpose: a visual condition that fails gives the text its reason but
  // does not lock the element.
  CommonConditionsUtils::IsConditionsSuccess(_visualConditions, visualFail);
  _activateSwitchable->SwitchActivity(isActive);
  const CommonConditionBase* explained = visualFail ? visualFail : mainFail;
  if (explained && _text) CommonConditionsUtils::SetCondition(*_text, *explained, _failTag, _isSwitchTextActivity);
}

void TutorialConditionComponent::TutorialCompleted(CommonTutorialConfig& config) {
  if (&config != _config) return;
  // Ended first, so that a later change in the conditions cannot lock the element again.
  _shown.End();
  _activateSwitchable->SwitchActivity(true);
}

}  // namespace game
