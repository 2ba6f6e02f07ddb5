#include "modes/daily/DailyEventsPopup.h"

#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "modes/daily/DailyEventsManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(DayItemDailyEventsUiElement)
REGISTER(DaysRootDailyEventsUiController)
REGISTER(DailyEventsPlayPanel)
REGISTER(DailyEventsPopup)
REGISTER(MenuButtonDailyEventsUiController)

namespace {

constexpr int kCells = 37;  // a month of 31 days that begins on a Saturday
constexpr const char* kMonths[] = {"JANUARY", "FEBRUARY", "MARCH",     "APRIL",   "MAY",      "JUNE",
                                   "JULY",    "AUGUST",   "SEPTEMBER", "OCTOBER", "NOVEMBER", "DECEMBER"};

DailyEventsManager& Manager() { return DailyEventsManager::Instance(); }
bool IsDayCompleted(int day) { return std::ranges::count(Manager().SaveData().CompletedDaysList, day) > 0; }

}  // namespace

Sprite* DayItemInfo::GetSprite(DayItemState state) const {
  switch (state) {
    case DayItemState::Selected:
      return SelectedSprite;
    case DayItemState::Completed:
      return CompletedSprite;
    case DayItemState::Locked:
      return LockedSprite;
    case DayItemState::Unlocked:
      return UnlockedSprite;
    case DayItemState::Unavailable:
      return UnavailableSprite;
    case DayItemState::Current:
      return CurrentSprite;
    case DayItemState::None:
      break;
  }
  return nullptr;
}
Color DayItemInfo::GetColor(DayItemState state) const {
  switch (state) {
    case DayItemState::Selected:
      return SelectedColor;
    case DayItemState::Completed:
      return CompletedColor;
    case DayItemState::Locked:
      return LockedColor;
    case DayItemState::Unlocked:
      return UnlockedColor;
    case DayItemState::Unavailable:
      return UnavailableColor;
    case DayItemState::Current:
      return CurrentColor;
    case DayItemState::None:
      break;
  }
  return {0.5f, 0.5f, 0.5f, 1};
}

bool DayItemDailyEventsUiElement::CanSelected() const {
  return _defaultState == DayItemState::Unlocked || _defaultState == DayItemState::Current;
}

void DayItemDailyEventsUiElement::Initialize(int day, DayItemState state, const DayItemInfo& info) {
  _dayIndex = day;
  _defaultState = state;
  _info = info;
  if (day > 0) _text->SetPlainText(FormatText(_dayTextFormat, day));
  _button->onClick.Add(this, &DayItemDailyEventsUiElement::Click);
  _blocker->SetRaycastTarget(!CanSelected());
  Show(state);
}
void DayItemDailyEventsUiElement::Dispose() { _button->onClick.Remove(this, &DayItemDailyEventsUiElement::Click); }

void DayItemDailyEventsUiElement::Show(DayItemState state) {
  _state = state;
  _text->Owner().SetActive(state != DayItemState::Unavailable && state != DayItemState::Completed);
  _text->SetColor(_info.GetColor(state));
  _image->SetSprite(_info.GetSprite(state));
  _image->SetEnabled(_image->Sprite());
}

void DaysRootDailyEventsUiController::Create() {
  for (int i = 0; i < kCells; ++i) _dayItems.emplace_back(&Instantiate(*_dayTemplate, _daysRoot));
}

void DaysRootDailyEventsUiController::Show() {
  const DateTime now = Manager().NowDate();
  _headerText->SetText(_headerTextFormat, kMonths[now.Month() - 1], now.Year());
  _currentItem = nullptr;
  const int days = DateTime::DaysInMonth(now.Year(), now.Month());
  const int firstCell = int(DateTime(now.Year(), now.Month(), 1).DayOfWeek());
  const int selectedDay = Manager().SaveData().CurrentSelectedDayIndex;
  for (int i = 0; i < kCells; ++i) {
    DayItemDailyEventsUiElement& item = *_dayItems[i];
    const int day = i - firstCell + 1;
    const bool isOfMonth = day >= 1 && day <= days;
    item.Initialize(isOfMonth ? day : -1,
                    !isOfMonth            ? DayItemState::Unavailable
                    : IsDayCompleted(day) ? DayItemState::Completed
                    : day == now.Day()    ? DayItemState::Current
                    : day > now.Day()     ? DayItemState::Locked
                                          : DayItemState::Unlocked,
                    _dayItemInfo);
    item.OnTrySelect.Add(this, &DaysRootDailyEventsUiController::ItemOnTrySelect);
    if (day == (selectedDay > 0 ? selectedDay : now.Day()) && item.CanSelected()) Select(item);
  }
  OnCurrentItemChanged(_currentItem);
}
void DaysRootDailyEventsUiController::Hide() {
  for (const auto& item : _dayItems) {
    if (!item) continue;
    item->OnTrySelect.Remove(this, &DaysRootDailyEventsUiController::ItemOnTrySelect);
    item->Dispose();
  }
}

void DaysRootDailyEventsUiController::Select(DayItemDailyEventsUiElement& item) {
  if (_currentItem) _currentItem->SetSelect(false);
  _currentItem = &item;
  item.SetSelect(true);
}
void DaysRootDailyEventsUiController::ItemOnTrySelect(DayItemDailyEventsUiElement& item) {
  if (!item.CanSelected() || _currentItem == &item) return;
  Select(item);
  Manager().SaveData().CurrentSelectedDayIndex = item.DayIndex();
  OnCurrentItemChanged(&item);
}

bool DaysRootDailyEventsUiController::HaveLevelToPlay() const {
  return std::ranges::any_of(_dayItems, [](const auto& item) { return item->CanSelected(); });
}

void DailyEventsPlayPanel::Show() {
  Apply(_daysRootUiController->CurrentItem());
  _daysRootUiController->OnCurrentItemChanged.Add(this, &DailyEventsPlayPanel::Apply);
}
void DailyEventsPlayPanel::Hide() {
  _daysRootUiController->OnCurrentItemChanged.Remove(this, &DailyEventsPlayPanel::Apply);
}

void DailyEventsPlayPanel::Apply(DayItemDailyEventsUiElement* item) {
  const ObjectsSwitcher* chosen = nullptr;
  if (!item)
    chosen = _daysRootUiController->HaveLevelToPlay() ? &_nullDaySwitcher : &_completedDaySwitcher;
  else if (item->DayIndex() == Manager().NowDate().Day() && !Manager().SaveData().LastActiveDateLevelPlayed)
    chosen = &_todayDaySwitcher;
  else
    chosen = &_pastDaySwitcher;
  for (const auto* switcher : {&_completedDaySwitcher, &_todayDaySwitcher, &_pastDaySwitcher, &_nullDaySwitcher})
    switcher->SwitchActivity(false);
  chosen->SwitchActivity(true);
}

void DailyEventsPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _playButton->onClick.Add(this, &DailyEventsPopup::Play);
  _adPlayButton->onClick.Add(this, &DailyEventsPopup::PlayForAd);
}
void DailyEventsPopup::HideImpl() {
  PopupBase::HideImpl();
  _playButton->onClick.Remove(this, &DailyEventsPopup::Play);
  _adPlayButton->onClick.Remove(this, &DailyEventsPopup::PlayForAd);
}

void DailyEventsPopup::Play() {
  if (const auto* item = _daysRootUiController->CurrentItem()) Manager().PlayDay(item->DayIndex());
}
void DailyEventsPopup::PlayForAd() {
  const auto* item = _daysRootUiController->CurrentItem();
  if (item && Manager().HasLevel(item->DayIndex()))
    AdvertisementManager::Instance().ShowVideo({this, &DailyEventsPopup::AdShown}, Placement());
}
void DailyEventsPopup::AdShown(bool isRewarded) {
  if (isRewarded) Play();
}

void MenuButtonDailyEventsUiController::Show() {
  _button->onClick.Add(this, &MenuButtonDailyEventsUiController::Click);
  Manager().LeftTime.OnValueChangedEvent.Add({this, &MenuButtonDailyEventsUiController::RefreshTime});
  Manager().OnCompleatedDaysListChanged.Add(this, &MenuButtonDailyEventsUiController::RefreshIndicator);
  RefreshTime(Manager().LeftTime.Value());
  RefreshIndicator();
}
void MenuButtonDailyEventsUiController::Hide() {
  _button->onClick.Remove(this, &MenuButtonDailyEventsUiController::Click);
  Manager().LeftTime.OnValueChangedEvent.Remove({this, &MenuButtonDailyEventsUiController::RefreshTime});
  Manager().OnCompleatedDaysListChanged.Remove(this, &MenuButtonDailyEventsUiController::RefreshIndicator);
}

void MenuButtonDailyEventsUiController::Click() { Manager().ShowEvents(); }
void MenuButtonDailyEventsUiController::RefreshTime(TimeInfo left) {
  _timeText->SetPlainText(TimeSpanUtils::TimeToString(left.Time(), _timeInfo));
  RefreshIndicator();  // another day, perhaps
}
void MenuButtonDailyEventsUiController::RefreshIndicator() {
  _availableLevelIndicator->SetActive(!IsDayCompleted(Manager().NowDate().Day()));
}

}  // namespace game
