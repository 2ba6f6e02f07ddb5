#pragma once
#include "core/time/TimeInfo.h"
#include "core/time/TimeVisualize.h"
#include "modes/daily/DaysCalendar.h"
#include "screens/PopupBase.h"
#include "ui/buttons/ButtonBase.h"

namespace engine {
class Button;
}

namespace game {

class MissionsDailyEventsConfig;
class SwitchableUiElementBase;
class TextUniversal;
class TutorialConfig;

struct DailyEventsShowInfo : PopupShowInfo {
  Ref<game::MissionsDailyEventsConfig> MissionsConfig;  // none: the popup shows no missions
};

/// What can be done with the selected day.
class DailyEventsPlayPanel : public Component, public IScreenComponent {
  FIELDS(DailyEventsPlayPanel, Component, _daysRootUiController, _completedDaySwitcher, _todayDaySwitcher,
         _pastDaySwitcher, _nullDaySwitcher)
 public:
  void Show() override;

 private:
  void Apply(DayItemDailyEventsUiElement* item);

  Ref<DaysRootDailyEventsUiController> _daysRootUiController;
  ObjectsSwitcher _completedDaySwitcher;  // nothing is left to play today
  ObjectsSwitcher _todayDaySwitcher;
  ObjectsSwitcher _pastDaySwitcher;  // today, too, once it was started
  ObjectsSwitcher _nullDaySwitcher;  // a day can still be selected
};

/// The month, and the way into its levels.
class DailyEventsPopup : public PopupBase {
  FIELDS(DailyEventsPopup, PopupBase, _daysRootUiController, _playButton, _adPlayButton)
 protected:
  void ShowImpl() override;

 private:
  void Play();
  void PlayForAd();
  void AdShown(bool isRewarded);

  Ref<DaysRootDailyEventsUiController> _daysRootUiController;
  Ref<Button> _playButton;
  Ref<Button> _adPlayButton;
};

/// Opens the calendar, and tells how long the month still is and whether today's level is open.
class MenuButtonDailyEventsUiController : public Component, public IScreenComponent {
  FIELDS(MenuButtonDailyEventsUiController, Component, _button, _timeText, _timeInfo, _activeSwitchable,
         _availableLevelIndicator)
 public:
  void Show() override;

 protected:
  void Create() override;

 private:
  void Click();
  void RefreshTime(TimeInfo left);
  void RefreshIndicator();

  Ref<Button> _button;
  Ref<TextUniversal> _timeText;
  TimeVisualizeInfo _timeInfo;
  Ref<SwitchableUiElementBase> _activeSwitchable;  // on once the calendar has opened to the player
  Ref<SceneObject> _availableLevelIndicator;

  Ref<TutorialConfig> _tutorialConfig;
};

/// Tells when the calendar opens.
class LockDailyEventsButton : public ButtonBase {
  FIELDS(LockDailyEventsButton, ButtonBase)
 protected:
  void Click() override;
};
class LockDailyEventsPopup : public PopupBase {
  FIELDS(LockDailyEventsPopup, PopupBase)
};

}  // namespace game
