#include "modes/daily/DailyMissions.h"

#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "modes/daily/DailyEventsPopup.h"
#include "modes/daily/DaysCalendar.h"
#include "modes/daily/MissionPopups.h"
#include "resources/rewards/BundleRewards.h"
#include "resources/rewards/CurrencyRewards.h"
#include "screens/ScreensManager.h"
#include "skins/SkinRewardSO.h"
#include "ui/GuiUtils.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/ImageUniversal.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(MissionRewardItemUiElement)
REGISTER(MissionItemDailyEventsUiElement)
REGISTER(MissionsDailyEventsUiController)

namespace {

DailyEventsManager& Month() { return DailyEventsManager::Instance(); }

/// What comes out of it: of a list, the one that it has chosen.
CommonRewardEntity Chosen(const CommonRewardEntity& reward) {
  const auto* list = dynamic_cast<const ListRewardSO*>(reward.Reward());
  if (!list) return reward;
  if (!list->CanCollect()) list->RefreshReward();  // he may have won it elsewhere meanwhile
  return list->Reward() ? *list->Reward() : reward;
}

}  // namespace

void MissionRewardItemUiElement::Initialize(const CommonRewardEntity& reward) { SetReward(Chosen(reward)); }

void MissionRewardItemUiElement::SetReward(const CommonRewardEntity& reward) {
  const bool isCurrency = dynamic_cast<const ICurrencyReward*>(reward.Reward());
  _image->SetSprite(isCurrency ? reward.UiInfo().Sprite() : _skinSprite.Get());
  _text->Owner().SetActive(isCurrency);
  _skinText->Owner().SetActive(!isCurrency);
  if (isCurrency) _text->SetText(_coinsCountFormat, reward.ValueText());
  if (const auto* skin = dynamic_cast<const SkinRewardSO*>(reward.Reward()))
    for (const ProgressSkinInfo& kind : _skinInfos)
      kind.ApplyData(skin->SkinType(), _skinText, _image->Owner().Get<ImageUniversal>());
}

void MissionItemDailyEventsUiElement::Initialize(const MissionDailyEventsInfo& info, int dayNumber) {
  _rewardsDynamic.Create();
  _icon->SetSprite(info.Icon);
  _dayNumber = dayNumber;
  _dayText->SetPlainText(ToText(dayNumber));
  const float width = _rewardItemTemplate->Rect().Size().x + _offsetBetweenRewards;
  _rewardsRoot->SetSize(0, width * float(info.Rewards.size()) + _offsetBetweenRewards);
  for (const CommonRewardEntity& reward : info.Rewards) {
    MissionRewardItemUiElement& item = Instantiate(*_rewardItemTemplate, &_spawnRewardsRoot->Owner());
    item.Initialize(reward);
    _rewards.emplace_back(&item);
  }
  _heard.Hear(_button->onClick, this, &MissionItemDailyEventsUiElement::Click);
}

void MissionItemDailyEventsUiElement::Collect() {
  _buttonIcon->SetSprite(_collectedIcon);
  _buttonIcon->SetColor({1, 1, 1, 1});
  _buttonIcon->Owner().SetActive(true);
}

void MissionItemDailyEventsUiElement::SetSelect(bool isSelect, bool isForce) {
  if (isSelect)
    _rewardsDynamic.Show({}, isForce);
  else
    _rewardsDynamic.Hide({}, isForce);
}

void MissionItemDailyEventsUiElement::Dispose() {
  _heard.End();
  for (const auto& item : std::exchange(_rewards, {}))
    if (item) Destroy(item->Owner());
  _rewardsDynamic.Close();
}

void MissionsDailyEventsUiController::Show() {
  _closeMissionsRewardReader->SetEnabled(false);
  _shown.Hear(Month().OnDateChanged, this, &MissionsDailyEventsUiController::Refresh);
  _closeMissionsRewardInput->Initialize();
  _shown.Hear(_closeMissionsRewardInput->OnPointerDownEvent, this, &MissionsDailyEventsUiController::CloseAllRewards);
  _shown.Hear(_daysRootUiController->OnWonDayStamped, this, &MissionsDailyEventsUiController::WonDayStamped);
  Refresh();
  if (Month().JustWonDay() < 1) OfferReward();
}
void MissionsDailyEventsUiController::Hide() {
  _growing.Stop();
  _closeMissionsRewardInput->Dispose();
}

Task<> MissionsDailyEventsUiController::Grow() {
  const float days = float(Month().CompleteDays());
  Tween::Between(this, std::max(0.f, days - 1), days, 0.5, &MissionsDailyEventsUiController::ShowDays);
  co_await UnscaledSeconds(0.8);
  OfferReward();
}

void MissionsDailyEventsUiController::ShowDays(float days) {
  _completeDaysText->SetPlainText(ToText(int(days)));
  _fillImage->SetFillAmount(days / float(Month().DaysInMonth()));
  for (const auto& item : _items)
    if (days >= float(item->DayNumber())) item->Collect();
}

void MissionsDailyEventsUiController::Refresh() {
  Clear();
  const auto info = std::dynamic_pointer_cast<DailyEventsShowInfo>(VisualRoot()->ShowData());
  const MissionsDailyEventsConfig* missions = info ? info->MissionsConfig.Get() : nullptr;
  if (!missions) return;
  for (const MissionDailyEventsInfo& mission : missions->Missions()) AddItem(mission, mission.DayNumber);
  AddItem(missions->LastDayMission(), Month().DaysInMonth());
  // A day that was just won counts once it is stamped.
  ShowDays(std::max(0.f, float(Month().CompleteDays() - (Month().JustWonDay() > 0 ? 1 : 0))));
}

void MissionsDailyEventsUiController::Clear() {
  _selectItem = nullptr;
  for (const auto& item : std::exchange(_items, {})) {
    if (!item) continue;
    item->Dispose();
    Destroy(item->Owner());
  }
}

void MissionsDailyEventsUiController::AddItem(const MissionDailyEventsInfo& mission, int dayNumber) {
  MissionItemDailyEventsUiElement& item = Instantiate(*_missionItemTemplate, &_missionItemsRoot->Owner());
  item.Initialize(mission, dayNumber);
  GuiUtils::PutOnBar(item.Rect(), *_missionItemsRoot, float(dayNumber) / float(Month().DaysInMonth()));
  item.OnTrySelected.Add(this, &MissionsDailyEventsUiController::ItemOnTrySelected);
  _items.emplace_back(&item);
}

// One after another; a gift counts as taken when the player has it.
void MissionsDailyEventsUiController::OfferReward() {
  const auto reached = Month().NextReachedMission();
  if (!reached || reached->Mission->Rewards.empty()) return;
  const std::vector<CommonRewardEntity>& rewards = reached->Mission->Rewards;
  const Callback<> taken{&Month(), [mission = *reached] { Month().TakeMission(mission); }};
  const CommonRewardEntity first = Chosen(rewards.front());
  PopupBase* popup = nullptr;
  if (dynamic_cast<const SkinRewardSO*>(first.Reward())) {
    auto info = std::make_shared<MissionSkinPopupInfo>();
    info->Reward = first;
    info->CollectCallback = taken;
    popup = ScreensManager::Instance().ShowPopup<MissionSkinPopup>(info);
  } else {
    auto info = std::make_shared<MissionRewardPopupShowInfo>();
    for (const CommonRewardEntity& reward : rewards) info->Rewards.push_back(Chosen(reward));
    info->CollectCallback = taken;
    popup = ScreensManager::Instance().ShowPopup<MissionRewardPopup>(info);
  }
  if (popup) _shown.Hear(popup->OnHideGlobal, this, &MissionsDailyEventsUiController::OfferReward);
}

void MissionsDailyEventsUiController::ItemOnTrySelected(MissionItemDailyEventsUiElement& item) {
  const bool wasOpen = _selectItem.Get() == &item;
  if (_selectItem) _selectItem->SetSelect(false, false);
  _selectItem = wasOpen ? nullptr : &item;
  _closeMissionsRewardReader->SetEnabled(!wasOpen);
  if (_selectItem) _selectItem->SetSelect(true, false);
}

void MissionsDailyEventsUiController::CloseAllRewards(const glm::vec2&) {
  if (_selectItem) ItemOnTrySelected(*_selectItem);
}

}  // namespace game
