#pragma once
#include "levels/model/CommonLevelFinishInfo.h"
#include "ui/IScreenComponent.h"

namespace game {

class DynamicUiElementsSequence;

/// The word for a won day, over the fight itself: no screen comes between it and the calendar.
class WonDayTitle : public Component, public IScreenComponent {
  FIELDS(WonDayTitle, Component, _title, _delay)
 public:
  void Show() override;
  void Hide() override;

 private:
  void LevelFinished(const CommonLevelFinishInfo& info) {
    if (info.IsWin) Announce();
  }
  Task<> Announce();

  Ref<DynamicUiElementsSequence> _title;  // its object sleeps until then
  float _delay = 1.1f;                    // while the last blow is seen
};

}  // namespace game
