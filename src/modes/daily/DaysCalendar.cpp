#include "modes/daily/DaysCalendar.h"

#include "core/time/Week.h"
#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "modes/daily/DailyEventsManager.h"
#include "ui/animation/DynamicUiElementsSequence.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(DayItemDailyEventsUiElement)
REGISTER(DaysRootDailyEventsUiController)

namespace {

constexpr int kWeek = 7;
constexpr int kCells = 37;  // a month of 31 days that begins on the last day of a week
constexpr const char* kMonths[] = {"JANUARY", "FEBRUARY", "MARCH",     "APRIL",   "MAY",      "JUNE",
                                   "JULY",    "AUGUST",   "SEPTEMBER", "OCTOBER", "NOVEMBER", "DECEMBER"};

DailyEventsManager& Calendar() { return DailyEventsManager::Instance(); }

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
  _heard.Hear(_button->onClick, this, &DayItemDailyEventsUiElement::Click);
  _blocker->SetRaycastTarget(!CanSelected());
  Show(state);
}
void DayItemDailyEventsUiElement::Dispose() { _heard.End(); }

void DayItemDailyEventsUiElement::Stamp() {
  SetSelect(false);
  if (auto* stamp = Owner().Get<DynamicUiElementsSequence>()) stamp->AnimateShow();
}

void DayItemDailyEventsUiElement::Show(DayItemState state) {
  _state = state;
  _text->Owner().SetActive(state != DayItemState::Unavailable && state != DayItemState::Completed);
  _text->SetColor(_info.GetColor(state));
  _image->SetSprite(_info.GetSprite(state));
  _image->SetEnabled(_image->Sprite());
}

void DaysRootDailyEventsUiController::Create() {
  for (int i = 0; i < kCells; ++i) _dayItems.emplace_back(&Instantiate(*_dayTemplate, _daysRoot));
  _firstWeekday = int(FirstDayOfWeek());
  for (int i = 0; _weekdaysRoot && i < _firstWeekday; ++i) _weekdaysRoot->Children().front()->SetSiblingIndex(kWeek);
}

void DaysRootDailyEventsUiController::Show() {
  _shown.Hear(Calendar().OnDateChanged, this, &DaysRootDailyEventsUiController::Refresh);
  Refresh();
  _stamping = StampWonDay();
}
void DaysRootDailyEventsUiController::Hide() {
  _stamping.Stop();
  Calendar().SetWonDaySeen();
  Clear();
}

// The day looks as it did before it was played until the window is there.
Task<> DaysRootDailyEventsUiController::StampWonDay() {
  if (Calendar().JustWonDay() < 1) co_return;
  const auto won = std::ranges::find(_dayItems, Calendar().JustWonDay(), &DayItemDailyEventsUiElement::DayIndex);
  const Ref<DayItemDailyEventsUiElement> day = won == _dayItems.end() ? nullptr : *won;  // a month may have ended since
  if (day) day->SetSelect(true);
  co_await UnscaledSeconds(0.6);
  if (day) day->Stamp();
  co_await UnscaledSeconds(0.4);
  Calendar().SetWonDaySeen();
  OnWonDayStamped();
}

// Midnight may pass while the player looks at it.
void DaysRootDailyEventsUiController::Refresh() {
  Clear();
  const DateTime now = Calendar().NowDate();
  _headerText->SetText(_headerTextFormat, kMonths[now.Month() - 1], now.Year());
  _currentItem = nullptr;
  const int days = DateTime::DaysInMonth(now.Year(), now.Month());
  const int firstCell = (int(DateTime(now.Year(), now.Month(), 1).DayOfWeek()) - _firstWeekday + kWeek) % kWeek;
  const int selectedDay = Calendar().SaveData().CurrentSelectedDayIndex;
  for (int i = 0; i < kCells; ++i) {
    DayItemDailyEventsUiElement& item = *_dayItems[i];
    const int day = i - firstCell + 1;
    const bool isOfMonth = day >= 1 && day <= days;
    item.Initialize(isOfMonth ? day : -1,
                    !isOfMonth                       ? DayItemState::Unavailable
                    : Calendar().IsDayCompleted(day) ? DayItemState::Completed
                    : day == now.Day()               ? DayItemState::Current
                    : day > now.Day()                ? DayItemState::Locked
                                                     : DayItemState::Unlocked,
                    _dayItemInfo);
    item.Owner().SetActive(i < firstCell + days);  // the window is only as high as the month asks for
    _days.Hear(item.OnTrySelect, this, &DaysRootDailyEventsUiController::ItemOnTrySelect);
    if (day == (selectedDay > 0 ? selectedDay : now.Day()) && item.CanSelected()) Select(item);
  }
  OnCurrentItemChanged(_currentItem);
}
void DaysRootDailyEventsUiController::Clear() {
  _days.End();
  for (const auto& item : _dayItems)
    if (item) item->Dispose();
}

void DaysRootDailyEventsUiController::Select(DayItemDailyEventsUiElement& item) {
  if (_currentItem) _currentItem->SetSelect(false);
  _currentItem = &item;
  item.SetSelect(true);
}
void DaysRootDailyEventsUiController::ItemOnTrySelect(DayItemDailyEventsUiElement& item) {
  if (!item.CanSelected() || _currentItem == &item) return;
  Select(item);
  Calendar().SaveData().CurrentSelectedDayIndex = item.DayIndex();
  OnCurrentItemChanged(&item);
}

bool DaysRootDailyEventsUiController::HaveLevelToPlay() const {
  return std::ranges::any_of(_dayItems, [](const auto& item) { return item->CanSelected(); });
}

}  // namespace game
