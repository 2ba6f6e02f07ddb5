#pragma once
#include "levels/exts/FinishLevelExt.h"

namespace game {

class AudioSystemSource;
class AudioSystemUnit;
class Character;
class DynamicUiElementsSequence;
class LevelStealth;
struct StealthWinScreenShowInfo;
class SwitchableUiElementBase;

/// The end of a stealth level: alarm, a look at the boss, and the result.
class LevelStealthFinishImpl : public FinishImplementation {
  FIELDS(LevelStealthFinishImpl, FinishImplementation, _winShowDelay, _loseShowDelay, _winSound, _loseSound,
         _reviveSound, _alarmSound, _loseFinishSwitcher, _focusBossAnimation)
 protected:
  void CreateImpl() override;
  void FinishLevelImpl() override;
  void DisposeImpl() override;

 private:
  void Lose();
  void FocusBoss();
  void SetupBossWinAnimation();
  void StopEnemy(Character* enemy);
  /// None when nobody plays the event.
  std::shared_ptr<StealthWinScreenShowInfo> BookWin();
  Task<> ShowWinScreen(std::shared_ptr<StealthWinScreenShowInfo> info);
  Task<> ShowLoseScreen();

  float _winShowDelay = 1;
  float _loseShowDelay = 1;
  Ref<AudioSystemUnit> _winSound, _loseSound, _reviveSound, _alarmSound;
  Ref<SwitchableUiElementBase> _loseFinishSwitcher;
  Ref<DynamicUiElementsSequence> _focusBossAnimation;

  Ref<LevelStealth> _levelStealth;
  Ref<Character> _boss;
  Ref<AudioSystemSource> _alarmAudioSource;
  bool _isWin = false;
};

}  // namespace game
