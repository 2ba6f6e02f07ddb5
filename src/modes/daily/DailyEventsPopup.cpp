#include "modes/daily/DailyEventsPopup.h"

#include "core/config/GameConfigsProvider.h"
#include "engine/ui/controls/Button.h"
#include "modes/daily/DailyEventsManager.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(DailyEventsPlayPanel)
REGISTER(DailyEventsPopup)
REGISTER(MenuButtonDailyEventsUiController)
REGISTER(LockDailyEventsButton)
REGISTER(LockDailyEventsPopup)

namespace {

DailyEventsManager& Events() { return DailyEventsManager::Instance(); }

}  // namespace

void DailyEventsPlayPanel::Show() {
  Apply(_daysRootUiController->CurrentItem());
  _shown.Hear(_daysRootUiController->OnCurrentItemChanged, this, &DailyEventsPlayPanel::Apply);
}

void DailyEventsPlayPanel::Apply(DayItemDailyEventsUiElement* item) {
  const ObjectsSwitcher* chosen = nullptr;
  if (!item)
    chosen = _daysRootUiController->HaveLevelToPlay() ? &_nullDaySwitcher : &_completedDaySwitcher;
  else if (item->DayIndex() == Events().NowDate().Day() && !Events().WasTodayPlayed())
    chosen = &_todayDaySwitcher;
  else
    chosen = &_pastDaySwitcher;
  for (const auto* switcher : {&_completedDaySwitcher, &_todayDaySwitcher, &_pastDaySwitcher, &_nullDaySwitcher})
    switcher->SwitchActivity(false);
  chosen->SwitchActivity(true);
}

void DailyEventsPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _shown.Hear(_playButton->onClick, this, &DailyEventsPopup::Play);
  _shown.Hear(_adPlayButton->onClick, this, &DailyEventsPopup::PlayForAd);
}

void DailyEventsPopup::Play() {
  if (const auto* item = _daysRootUiController->CurrentItem()) Events().PlayDay(item->DayIndex());
}
void DailyEventsPopup::PlayForAd() {
  if (_daysRootUiController->CurrentItem())
    AdvertisementManager::Instance().ShowVideo({this, &DailyEventsPopup::AdShown}, Placement());
}
void DailyEventsPopup::AdShown(bool isRewarded) {
  if (isRewarded) Play();
}

void MenuButtonDailyEventsUiController::Create() {
  _tutorialConfig = GameConfigsProvider::Instance().GetConfig<TutorialConfig>();
}

void MenuButtonDailyEventsUiController::Show() {
  _shown.Hear(_button->onClick, this, &MenuButtonDailyEventsUiController::Click);
  _shown.Hear(Events().LeftTime.OnValueChangedEvent, this, &MenuButtonDailyEventsUiController::RefreshTime);
  _shown.Hear(Events().OnCompleatedDaysListChanged, this, &MenuButtonDailyEventsUiController::RefreshIndicator);
  _shown.Hear(Events().OnDateChanged, this, &MenuButtonDailyEventsUiController::RefreshIndicator);
  RefreshTime(Events().LeftTime.Value());
  RefreshIndicator();
  if (_activeSwitchable)
    _activeSwitchable->SwitchActivity(!_tutorialConfig || _tutorialConfig->ShouldShowDailyEvents());
}

void MenuButtonDailyEventsUiController::Click() { Events().ShowEvents(); }
void MenuButtonDailyEventsUiController::RefreshTime(TimeInfo left) {
  _timeText->SetPlainText(TimeSpanUtils::TimeToString(left.Time(), _timeInfo));
}
void MenuButtonDailyEventsUiController::RefreshIndicator() {
  _availableLevelIndicator->SetActive(!Events().IsDayCompleted(Events().NowDate().Day()));
}

void LockDailyEventsButton::Click() { ScreensManager::Instance().ShowPopup<LockDailyEventsPopup>(); }

}  // namespace game
