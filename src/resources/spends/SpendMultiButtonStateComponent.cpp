/*
 * Runs the state of a multi-state button that costs something. While active, it follows its
 * settings and refreshes the text and the "spend" entry. A click goes to TrySpend, which either
 * answers at once with the key that forbids the payment or starts a process on Main and lets the
 * settings pay. SpendCallback then reports the result to Main in two steps, with a Refresh between
 * them.
 */
#include "resources/spends/SpendMultiButtonStateComponent.h"

#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Image.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(SpendMultiButtonStateComponent)
REGISTER(SpendMultiStateInfo)

void SpendMultiButtonStateComponent::CreateImpl() {
  for (const auto& ext : _exts) ext->Create(*this);
}

void SpendMultiButtonStateComponent::ActivateImpl() {
  _heard.Hear(_canSpend.OnValueRefreshed, this, &SpendMultiButtonStateComponent::RefreshSwitcher);
  _follower.Follow(_spendSettings, {this, &SpendMultiButtonStateComponent::Refresh});
  // Extensions start before the Refresh below, so that they can hear the OnStateRefreshed it leads
  // to.
  for (const auto& ext : _exts) ext->Initialize();
  Refresh();
}

void SpendMultiButtonStateComponent::DeactivateImpl() {
  _follower.Follow(nullptr);
  for (const auto& ext : _exts) ext->Dispose();
}

void SpendMultiButtonStateComponent::Refresh() {
  // An inactive state keeps a new price or new settings without showing them; ActivateImpl catches
  // up.
  if (!IsActive()) return;
  if (!_spendSettings) return _canSpend.SetValue(SpendKey, false);
  if (_spendText) _spendText->SetPlainText(_spendSettings->GetText(_spendValue), true);
  _canSpend.SetValue(SpendKey, _spendSettings->CanSpendValue(_spendValue));
  // Comes last, as the change of state can end this one's activity. A price of 0.0005 counts as
  // free here, one of 0.01 does not.
  if (_shouldControlFreeImpl && Main()->FreeImpl() && IsFree(_spendValue))
    Main()->SetSpecificState<FreeMultiButtonStateComponent>();
}

void SpendMultiButtonStateComponent::RefreshSwitcher() {
  if (_canSpendSwitchable) _canSpendSwitchable->SwitchActivity(_canSpend.Result());
  OnStateRefreshed();
}

void SpendMultiButtonStateComponent::SetSpendValue(double value, bool withStateApply) {
  _spendValue = value;
  // Told here and not in Refresh, so that extensions learn the price of an inactive state, too.
  for (const auto& ext : _exts) ext->SetSpendValue(value);
  Refresh();
  TryActivateState(withStateApply);
}

void SpendMultiButtonStateComponent::SetSpendSettings(SpendSettingsBase* settings, bool withStateApply) {
  _spendSettings = settings;
  if (IsActive()) _follower.Follow(settings, {this, &SpendMultiButtonStateComponent::Refresh});
  Refresh();
  TryActivateState(withStateApply);
}

void SpendMultiButtonStateComponent::SetSpendInfo(const CommonSpendInfo& info, bool withStateApply) {
  // Neither setter may change the state here; it is applied once, at the end, when settings,
  // picture and price are all in place.
  if (info.Settings) SetSpendSettings(info.Settings, false);
  if (_spendImage) {
    Sprite* icon = info.Icon(_infoTag);  // none when it is no currency that pays
    _spendImage->SetSprite(icon);
    _spendImage->Owner().SetActive(icon);
  }
  SetSpendValue(info.Value, false);
  TryActivateState(withStateApply);
}

void SpendMultiButtonStateComponent::TryActivateState(bool withStateApply) {
  if (withStateApply) Main()->SetCurrentState(this);
}

void SpendMultiButtonStateComponent::TrySpend(const Callback<bool>& callback) {
  Refresh();  // coins that still fly to their counter can be spent already
  if (!_canSpend.Result()) {
    // Set before the callback, because SpendCallback hands this key on to Main.
    _spendEventKey = _canSpend.FailKey();
    callback(false);
    // Only a failed "spend" entry means that the player lacks something; when another key forbids
    // the payment, the settings stay silent.
    if (_spendSettings && _spendEventKey == SpendKey) _spendSettings->FailSpend();
    return;
  }
  Main()->StartProcess();
  _spendEventKey = SpendKey;
  // Without settings, Refresh has set "spend" to false, so an active state does not get this far.
  _spendSettings->TrySpendValue({callback, _spendValue, Main()->ChangeInfo()});
}

void SpendMultiButtonStateComponent::SpendCallback(bool isSuccess) {
  const double value = _spendValue;  // the listeners may set the next price
  Main()->InvokePreCallback(isSuccess, _spendEventKey);
  Refresh();
  Main()->InvokeCallback(isSuccess);
  if (isSuccess) return;
  for (const auto& ext : _exts) ext->FailSpend(value);
}

MultiButtonStateComponent* SpendMultiStateInfo::MultiStateComponent(MultiStateUiController& controller) const {
  return controller.SpendImpl();
}
void SpendMultiStateInfo::InitializeSelfState(MultiStateUiController& controller) const {
  if (SpendMultiButtonStateComponent* state = controller.SpendImpl()) state->SetSpendInfo(_spendInfo, false);
}

}  // namespace game
