#pragma once
#include "core/config/GameContainer.h"

namespace game {

class AudioSystemUnit;
class CommonTutorialController;
class ProgressSkinSettings;

/// What follows the end of a level.
struct FinishInfo {
  VALUE(FinishInfo, LevelType, RewardAmount, DelayToShowScreen, Sound)
  std::string LevelType;  // it is for
  float RewardAmount = 0;
  float DelayToShowScreen = 0;  // real seconds
  Ref<AudioSystemUnit> Sound;
};

/// The game's own container: adds what the levels need.
class LocalGameContainer : public GameContainer {
  FIELDS(LocalGameContainer, GameContainer, _winFinishInfos, _loseFinishInfo, _skinProgress, _levelTutorial)
 public:
  /// For the type of the level; empty when there is none.
  FinishInfo WinFinishInfo(const std::string& levelType) const;
  const FinishInfo& LoseFinishInfo() const { return _loseFinishInfo; }
  /// What each win with a result screen brings towards the next skin; none when there is no such bar.
  ProgressSkinSettings* SkinProgress() const { return _skinProgress; }
  /// The template of the lessons that belong to levels; none when there are none.
  CommonTutorialController* LevelTutorial() const { return _levelTutorial; }

 private:
  std::vector<FinishInfo> _winFinishInfos;
  FinishInfo _loseFinishInfo;
  Ref<ProgressSkinSettings> _skinProgress;
  Ref<CommonTutorialController> _levelTutorial;
};

}  // namespace game
