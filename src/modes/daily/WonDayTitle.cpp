#include "modes/daily/WonDayTitle.h"

#include "levels/fights/LevelBase.h"
#include "levels/hud/GameScreen.h"
#include "ui/animation/DynamicUiElementsSequence.h"

namespace game {

REGISTER(WonDayTitle)

void WonDayTitle::Show() {
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(VisualRoot()->ShowData());
  LevelBase* level = info ? info->Level.Get() : nullptr;
  if (level && level->LevelType() == LevelTypes::DailyEvents)
    _shown.Hear(level->OnLevelFinished, this, &WonDayTitle::LevelFinished);
}

void WonDayTitle::Hide() {
  Tasks::StopAll(*this);
  _title->Owner().SetActive(false);
}

Task<> WonDayTitle::Announce() {
  co_await RealSeconds(double(_delay));
  _title->Owner().SetActive(true);
  _title->AnimateShow();
}

}  // namespace game
