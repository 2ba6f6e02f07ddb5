/*
 * Extensions that react to a button's price: to its being nothing, to the player having enough,
 * and to a failed payment by chosen means. The last two work through the state that hosts them and
 * do nothing without one.
 */
#include "resources/spends/SpendButtonExt.h"

#include "resources/spends/SpendMultiButtonStateComponent.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(SpendButtonExt)
REGISTER(ZeroSpendButtonExt)
REGISTER(OnlySettingsSwitcherSpendButtonExt)
REGISTER(FailSpendButtonExt)

void ZeroSpendButtonExt::SetSpendValue(double value) {
  if (_zeroSpendSwitcher) _zeroSpendSwitcher->SwitchActivity(IsFree(value));
}

void OnlySettingsSwitcherSpendButtonExt::InitializeImpl() {
  if (!SpendComponent()) return;
  _heard.Hear(SpendComponent()->OnStateRefreshed, this, &OnlySettingsSwitcherSpendButtonExt::Refresh);
  Refresh();
}
void OnlySettingsSwitcherSpendButtonExt::Refresh() {
  bool isEnough = false;
  // An entry that has not been set counts as not enough.
  const bool isKnown = SpendComponent()->CanSpend().TryGetValue(SpendMultiButtonStateComponent::SpendKey, isEnough);
  if (_switchable) _switchable->SwitchActivity(isKnown && isEnough);
}

void FailSpendButtonExt::FailSpend(double value) {
  SpendSettingsBase* settings = SpendComponent() ? SpendComponent()->SpendSettings() : nullptr;
  if (!settings) return;
  ISpendImplementation& source = settings->Implementation();
  const auto matches = [&](const Ref<SpendSettingsBase>& target) { return Matches(target, source); };
  if (matches(_targetSpend) || std::any_of(_additionalTargetSpends.begin(), _additionalTargetSpends.end(), matches))
    TargetFailSpendImpl(value);
}

// Compares what pays, not the settings, so two settings assets that share one handler match. With
// _checkTargetAssembly the same exact class is enough: two groups match even when their members
// differ.
bool FailSpendButtonExt::Matches(SpendSettingsBase* target, ISpendImplementation& source) const {
  if (!target) return false;
  ISpendImplementation& candidate = target->Implementation();
  return &candidate == &source || (_checkTargetAssembly && typeid(candidate) == typeid(source));
}

}  // namespace game
