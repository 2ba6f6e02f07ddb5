/*
 * Shows an offline reward and hands it out. ShowImpl takes the show info that the entity passed
 * in, fills the extensions and texts and listens to the buttons. The collect button, the close
 * button and the video button all end in Collect, which gives the reward, reports it through
 * OnCollected and closes the popup. HideImpl drops the info again.
 */
#include "meta/offline/OfflineRewardPopup.h"

#include "analytics/AnalyticsKeys.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/actions/MultiStateUiController.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(OfflineRewardPopupExtBase)
REGISTER(TimeProgressOfflineRewardPopupExt)
REGISTER(OfflineRewardPopup)

void TimeProgressOfflineRewardPopupExt::SetInfo(const OfflineRewardScreenShowInfo& info) {
  const float longest = info.Entity->MinutesRange().Max;
  _progressText->SetText(
      _progressTextFormat,
      TimeSpanUtils::TimeToString(TimeSpan::FromMinutes(double(info.MinutesOffline)), _currentTimeText),
      TimeSpanUtils::TimeToString(TimeSpan::FromMinutes(double(longest)), _maxTimeText));
  // 30 minutes of at most 120 fill a quarter of the image.
  _progressImage->SetFillAmount(info.MinutesOffline / longest);
}

void OfflineRewardPopup::Create() {
  PopupBase::Create();
  for (const auto& ext : _exts) ext->Create();
}

void OfflineRewardPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _showInfo = std::dynamic_pointer_cast<OfflineRewardScreenShowInfo>(ShowData());
  // Without the info no text is filled and no button is listened to.
  if (!_showInfo) return;
  for (const auto& ext : _exts) ext->SetInfo(*_showInfo);
  _showInfo->Popup = this;
  _rewardText->SetText(_rewardTextFormat, _showInfo->RewardEntity.ValueText());
  if (_rewardMultiplierText)
    _rewardMultiplierText->SetText(
        _rewardMultiplierTextFormat,
        MathUtils::RoundToInt(_showInfo->Entity->Config().RewardPopupMultiplier, ValueRoundType::Round));
  // With Close this button stays unheard, and CloseButtonClicked collects instead.
  if (_collectButtonType == CollectButtonType::Default)
    _shown.Hear(_collectButton->onClick, this, &OfflineRewardPopup::DefaultCollect);
  if (_collectByAdButton) _shown.Hear(_collectByAdButton->OnSuccessEvent, this, &OfflineRewardPopup::AdCollect);
  for (const auto& ext : _exts) ext->Show();
}

void OfflineRewardPopup::HideImpl() {
  PopupBase::HideImpl();
  _showInfo = nullptr;
  for (const auto& ext : _exts) ext->Hide();
  // The entity adds its listener at each showing; left in place, it would be called twice when the
  // same popup is shown again.
  OnCollected.Clear();
}

void OfflineRewardPopup::DefaultCollect() {
  Collect({Placement(), DefaultCollectPurpose, AnalyticsKeys::PurchaseType::Free});
}

void OfflineRewardPopup::CloseButtonClicked() {
  if (_collectButtonType == CollectButtonType::Close)
    Collect({Placement(), CloseCollectPurpose, AnalyticsKeys::PurchaseType::Free});
}

void OfflineRewardPopup::AdCollect() {
  CommonRewardEntity& reward = _showInfo->RewardEntity;
  // The value is raised before Collect hands it out: 100 with a multiplier of 2 gives 200.
  reward.SetValue(reward.Value() * _showInfo->Entity->Config().RewardPopupMultiplier);
  Collect(_collectByAdButton->ChangeInfo());
}

void OfflineRewardPopup::Collect(const ResourceChangeInfo& changeInfo) {
  if (!_showInfo) return;
  // FlyCurrency without a spawn point falls back to collecting without the animation.
  if (_collectType == OfflineRewardCollectType::FlyCurrency && _collectSpawnPoint)
    _showInfo->RewardEntity.TryPlayAnimation({RewardCollectType::Immediate, changeInfo},
                                             {_collectSpawnPoint->Position(), _showInfo->RewardEntity});
  else
    _showInfo->RewardEntity.Collect(changeInfo);
  // Has to come before ClosePopup, because HideImpl clears the listeners.
  OnCollected();
  ClosePopup();
}

}  // namespace game
