/*
 * Keeps a button's price text and switch in step with what the player can pay, and pays when it is
 * clicked. New prices, new settings and refresh events of the followed payment lead to Refresh,
 * which sets the "spend" entry of _canSpend; the event of that list then drives the switch. The
 * settings are followed only between Show and Hide.
 */
#include "resources/spends/SpendButton.h"

#include "engine/ui/graphics/Image.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(SpendButton)

void SpendButton::Show() {
  ButtonBase::Show();
  // Heard before the first Refresh, so that the value set there can reach the switch.
  _shown.Hear(_canSpend.OnValueRefreshed, this, &SpendButton::RefreshSwitcher);
  Refresh();
  _follower.Follow(_spendSettings, {this, &SpendButton::Refresh});
  _isShowed = true;
  for (const auto& ext : _exts) ext->Initialize();
}

void SpendButton::Hide() {
  ButtonBase::Hide();
  _follower.Follow(nullptr);
  _isShowed = false;
  _hasSpendValue = false;
  for (const auto& ext : _exts) ext->Dispose();
}

void SpendButton::SetSpendValue(double value) {
  _spendValue = value;
  _hasSpendValue = true;
  Refresh();
}

void SpendButton::SetSpendSettings(SpendSettingsBase* settings) {
  _spendSettings = settings;
  // While hidden, only the reference is kept; Show follows it and refreshes.
  if (!_isShowed) return;
  _follower.Follow(settings, {this, &SpendButton::Refresh});
  Refresh();
}

void SpendButton::SetSpendInfo(const CommonSpendInfo& info) {
  if (info.Settings) SetSpendSettings(info.Settings);
  if (Sprite* icon = info.Icon(_infoTag); icon && _spendImage) _spendImage->SetSprite(icon);
  SetSpendValue(info.Value);
}

void SpendButton::Refresh() {
  if (!_spendSettings) return _canSpend.SetValue(SpendKey, false);
  // Without a given price the settings are asked anew each time, so a price that grew with a
  // purchase shows in the next Refresh.
  if (!_hasSpendValue) _spendValue = _spendSettings->SpendValue();
  for (const auto& ext : _exts) ext->SetSpendValue(_spendValue);
  if (_spendText) _spendText->SetPlainText(_spendSettings->GetText(_spendValue), true);
  _canSpend.SetValue(SpendKey, _spendSettings->CanSpendValue(_spendValue));
}

void SpendButton::RefreshSwitcher() {
  if (_switchable) _switchable->SwitchActivity(_canSpend.Result());
}

ResourceChangeInfo SpendButton::CollectInfo() const {
  return {VisualRoot() ? VisualRoot()->Placement() : "", _analyticsPurpose, _follower.PurchaseType()};
}

void SpendButton::TrySpend(const Callback<bool>& callback) {
  if (!_spendSettings) return callback(false);
  _spendSettings->TrySpendValue({callback, _spendValue, CollectInfo()});
}

void SpendButton::Click() {
  TrySpend({this, [this](bool isSuccess) {
              if (isSuccess) return SuccessCallback();
              for (const auto& ext : _exts) ext->FailSpend(_spendValue);
            }});
}

// Listeners of OnPreSuccess can still set the next price before it is shown; those of OnSuccess
// find the button refreshed.
void SpendButton::SuccessCallback() {
  OnPreSuccess();
  Refresh();
  OnSuccess();
}

}  // namespace game
