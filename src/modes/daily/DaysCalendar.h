#pragma once
#include "core/events/Listeners.h"
#include "screens/ScreenBase.h"

namespace engine {
class Button;
class Graphic;
class Image;
class Sprite;
}  // namespace engine

namespace game {

class TextUniversal;

enum class DayItemState : int32_t {
  None = 0,
  Selected = 1,
  Completed = 2,
  Locked = 3,       // a day to come
  Unlocked = 4,     // a past day
  Unavailable = 5,  // not of this month
  Current = 6,      // today
};

/// How the days of a calendar look.
struct DayItemInfo {
  VALUE(DayItemInfo, SelectedSprite, CompletedSprite, LockedSprite, UnlockedSprite, UnavailableSprite, CurrentSprite,
        SelectedColor, CompletedColor, LockedColor, UnlockedColor, UnavailableColor, CurrentColor)
  Ref<Sprite> SelectedSprite, CompletedSprite, LockedSprite, UnlockedSprite, UnavailableSprite, CurrentSprite;
  Color SelectedColor, CompletedColor, LockedColor, UnlockedColor, UnavailableColor, CurrentColor;  // of the texts

  Sprite* GetSprite(DayItemState state) const;
  Color GetColor(DayItemState state) const;
};

/// One day of a calendar.
class DayItemDailyEventsUiElement : public Component {
  FIELDS(DayItemDailyEventsUiElement, Component, _text, _image, _blocker, _button, _dayTextFormat)
 public:
  Event<DayItemDailyEventsUiElement&> OnTrySelect;

  int DayIndex() const { return _dayIndex; }  // from 1; -1 outside the month
  DayItemState State() const { return _state; }
  bool IsSelected() const { return _state == DayItemState::Selected; }
  bool IsCompleted() const { return _defaultState == DayItemState::Completed; }
  bool CanSelected() const;

  /// The state is the one while it is not selected.
  void Initialize(int day, DayItemState state, const DayItemInfo& info);
  void SetSelect(bool isSelected) { Show(isSelected ? DayItemState::Selected : _defaultState); }
  /// It is done, and the group on its own object shows that.
  void Stamp();
  void Dispose();

 private:
  void Show(DayItemState state);
  void Click() { OnTrySelect(*this); }

  Ref<TextUniversal> _text;
  Ref<Image> _image;
  Ref<Graphic> _blocker;  // keeps touches from the button
  Ref<Button> _button;
  std::string _dayTextFormat = "{0}";

  DayItemInfo _info;
  int _dayIndex = -1;
  DayItemState _state = DayItemState::None;
  DayItemState _defaultState = DayItemState::None;
  Listeners _heard;
};

/// The calendar of this month. Its weeks begin as they do in the player's country.
class DaysRootDailyEventsUiController : public Component, public IScreenComponent {
  FIELDS(DaysRootDailyEventsUiController, Component, _weekdaysRoot, _daysRoot, _dayTemplate, _dayItemInfo, _headerText,
         _headerTextFormat)
 public:
  /// None when no day is selected.
  Event<DayItemDailyEventsUiElement*> OnCurrentItemChanged;
  /// The player has seen the day that he won done.
  Event<> OnWonDayStamped;

  DayItemDailyEventsUiElement* CurrentItem() const { return _currentItem; }
  const std::vector<Ref<DayItemDailyEventsUiElement>>& DayItems() const { return _dayItems; }
  bool HaveLevelToPlay() const;

  float Order() const override { return -1; }  // others read it as they show
  void Show() override;
  void Hide() override;

 protected:
  void Create() override;

 private:
  void Refresh();
  void Clear();
  Task<> StampWonDay();
  void Select(DayItemDailyEventsUiElement& item);
  void ItemOnTrySelect(DayItemDailyEventsUiElement& item);

  Ref<SceneObject> _weekdaysRoot;  // their names, from Sunday on
  Ref<SceneObject> _daysRoot;
  Ref<DayItemDailyEventsUiElement> _dayTemplate;
  DayItemInfo _dayItemInfo;
  Ref<TextUniversal> _headerText;
  std::string _headerTextFormat = "{0} {1}";

  std::vector<Ref<DayItemDailyEventsUiElement>> _dayItems;
  int _firstWeekday = 0;  // 0 is Sunday
  Ref<DayItemDailyEventsUiElement> _currentItem;
  Task<> _stamping;
  Listeners _days;  // of those that it shows
};

}  // namespace game
