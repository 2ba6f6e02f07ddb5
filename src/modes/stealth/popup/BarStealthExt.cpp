/*
 * Fills a bar by the balance of won levels and opens a chest popup for a stage that the balance
 * has reached. Before the popup is seen, the bar is set to the present balance and the stage items
 * come from a pool. Later changes of the balance run a fill tween, which ends in CheckMissions;
 * that walks the stages and starts ShowRewardPopup for the first one reached and not yet taken.
 * The popup's finish callback leads back to CheckMissions, so the chests form a chain. The fill
 * and the wait before a chest share one block key on the UI.
 */
#include "modes/stealth/popup/BarStealthExt.h"

#include "core/pools/PoolUtils.h"
#include "engine/ui/graphics/Image.h"
#include "modes/rewards/RewardChestUiController.h"
#include "modes/rewards/RewardPopup.h"
#include "modes/stealth/StealthModeManager.h"
#include "resources/currencies/StealthBarCurrencyHandler.h"
#include "screens/ScreensManager.h"
#include "ui/GuiUtils.h"
#include "ui/switchables/Switchables.h"

namespace game {

REGISTER(BarItemView)
REGISTER(BarStealthExt)

void BarItemView::Initialize(const BarStageInfo& info, PopupBase& popup) {
  _iconSwitcher->SetupCustomSprites(info.CompleteIcon, info.Icon);
  // A pooled item may still show the collected look from its last use, so both switchers are set
  // back here.
  _iconSwitcher->SwitchActivity(false);
  _targetText->SetText(_targetTextFormat, info.WinLevelsCount);
  _screenComponentCaller.Show(&popup);
  _completeSwitcher->SwitchActivity(false);
}
void BarItemView::Collect() {
  _iconSwitcher->SwitchActivity(true);
  _completeSwitcher->SwitchActivity(true);
}

void BarStealthExt::PreInitializeImpl() {
  _config = StealthModeManager::Instance().StealthConfig.Value();
  const float max = float(_config->BarInfo.MaxWinCount());
  const double balance = StealthBarCurrencyHandler::Instance().Balance();
  for (const BarStageInfo& stage : _config->BarInfo.StageInfos) {
    BarItemView& item = PoolUtils::GetFromPool(*stage.ItemTemplate, &_itemsRoot->Owner());
    item.Initialize(stage, *Host());
    // The place on the bar is the stage's share of the maximum: a stage at 3 wins of 10 sits at
    // 0.3.
    GuiUtils::PutOnBar(item.Rect(), *_itemsRoot, float(stage.WinLevelsCount) / max);
    _items.emplace_back(&item);
  }
  _fillImage->SetFillAmount(float(balance) / max);
}

void BarStealthExt::InitializeImpl() {
  _heard.Hear(StealthBarCurrencyHandler::Instance().UpdateBalance(), this, &BarStealthExt::TryFillAnimation);
  // PreInitializeImpl has already set the fill, so with an unchanged balance this goes straight to
  // CheckMissions and opens chests reached before the popup was shown.
  TryFillAnimation();
}

void BarStealthExt::TryFillAnimation() {
  const double balance = StealthBarCurrencyHandler::Instance().Balance();
  const float target = std::clamp(float(balance) / float(_config->BarInfo.MaxWinCount()), 0.f, 1.f);
  if (std::abs(_fillImage->FillAmount() - target) <= 0.001f) return CheckMissions();
  ScreensManager::Instance().BlockUi(StealthBarBlockKey);
  // A balance change in the middle of a fill replaces the running tween, and the new one starts
  // from the amount shown now, so the bar doesn't jump.
  _fillTweener.Kill();
  _fillTweener = Tween::Between(this, _fillImage->FillAmount(), target, double(_fillDuration), [this](float amount) {
                   _fillImage->SetFillAmount(amount);
                 }).OnComplete({this, &BarStealthExt::CheckMissions});
}

void BarStealthExt::CheckMissions() {
  ScreensManager::Instance().UnBlockUi(StealthBarBlockKey);
  const double balance = StealthBarCurrencyHandler::Instance().Balance();
  const auto& stages = _config->BarInfo.StageInfos;
  for (size_t i = 0; i < std::min(stages.size(), _items.size()); ++i)
    if (CheckMission(balance, stages[i], *_items[i])) return;
}

// With a balance of 5, stages at 3, 5 and 10 and only 3 taken, stage 3 is marked as collected and
// gives false, then stage 5 starts its chest and gives true, which ends the loop in CheckMissions.
bool BarStealthExt::CheckMission(double winCount, const BarStageInfo& mission, BarItemView& item) {
  if (winCount < mission.WinLevelsCount) return false;
  const std::vector<int32_t>& taken = StealthModeManager::Instance().SaveData().CollectedBarStages;
  if (std::ranges::count(taken, mission.WinLevelsCount) > 0) {
    item.Collect();
    return false;
  }
  // While a chest is still on its way no second routine starts, yet the result is true, so later
  // stages wait too.
  if (_showChestRoutine.IsDone()) _showChestRoutine = ShowRewardPopup(&mission, &item);
  return true;
}

Task<> BarStealthExt::ShowRewardPopup(const BarStageInfo* mission, Ref<BarItemView> item) {
  ScreensManager::Instance().BlockUi(StealthBarBlockKey);
  co_await Seconds(double(_chestShowDelay));
  ScreensManager::Instance().UnBlockUi(StealthBarBlockKey);
  auto info = std::make_shared<ChestRewardPopupShowInfo>();
  info->Rewards = mission->Rewards;
  info->ChestTemplate = mission->UiChestTemplate;
  info->PopupShowPurpose = ChestPurpose;
  // The number pushed here is what CheckMission looks for; without it the finish callback would
  // open the same chest again. It is copied, so the callback doesn't depend on the mission
  // pointer.
  info->StartCollectCallback = {&StealthModeManager::Instance(), [number = mission->WinLevelsCount] {
                                  StealthModeManager::Instance().SaveData().CollectedBarStages.push_back(number);
                                }};
  info->FinishCallback = {this, &BarStealthExt::CheckMissions};  // the next one, perhaps
  ScreensManager::Instance().ShowPopup<ChestRewardPopup>(info);
  if (item) item->Collect();
}

// Stopping the routine in its wait skips its own release of the block, so the key is released
// here.
void BarStealthExt::StartDisposeImpl() {
  _heard.End();
  _showChestRoutine.Stop();
  _fillTweener.Kill();
  ScreensManager::Instance().UnBlockUi(StealthBarBlockKey);
}

void BarStealthExt::DisposeImpl() {
  StealthExtBase::DisposeImpl();
  // The list is emptied before the loop, so _items holds no views that have gone back to the pool.
  for (const auto& item : std::exchange(_items, {})) {
    if (!item) continue;
    item->Dispose();
    PoolUtils::ReturnObject(*item);
  }
}

}  // namespace game
