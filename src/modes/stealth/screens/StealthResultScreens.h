#pragma once
#include "modes/results/OfferCountdown.h"
#include "resources/views/RewardSpawner.h"
#include "screens/ScreenBase.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class AudioSystemUnit;
class SwitchableUiElementBase;
class TextUniversal;

struct StealthResultScreenShowInfo : ScreenShowInfo {
  Ref<AudioSystemUnit> ShowSound;
  game::Callback<> Callback;  // when the menu has been reached
  std::string TargetText;     // the boss
};
struct StealthWinScreenShowInfo : StealthResultScreenShowInfo {
  int EnemiesCount = 0;
  CommonRewardEntity EnemiesReward;
  int BossCount = 0;
  CommonRewardEntity BossReward;
};
struct StealthLoseScreenShowInfo : StealthResultScreenShowInfo {
  bool IsRevive = false;  // there is one more try
};

/// Tells how a stealth level ended, and leads back to the menu past an advert, if one is due.
class StealthResultScreenBase : public ScreenBase {
  FIELDS(StealthResultScreenBase, ScreenBase, _nextButton, _targetText, _targetTextFormat)
 public:
  virtual void GoNext() { PreFinish(); }

 protected:
  void ShowImpl() override;
  void PreFinish();
  /// From the first step out of it.
  bool IsLeaving() const { return _isLeaving; }

 private:
  void Finish();

  Ref<Button> _nextButton;
  Ref<TextUniversal> _targetText;
  std::string _targetTextFormat = "{0}";

  std::shared_ptr<StealthResultScreenShowInfo> _showInfo;
  bool _isLeaving = false;
};

/// Pays for the boss and each guard; several times as much after a video.
class StealthWinScreen : public StealthResultScreenBase {
  FIELDS(StealthWinScreen, StealthResultScreenBase, _bossRewardSpawner, _enemyRewardSpawner, _enemiesCountText,
         _bossCountText, _enemiesCountTextFormat, _bossCountTextFormat, _adRewardButton, _adRewardMultiplier,
         _emptyEnemiesSwitcher)
 public:
  void GoNext() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  void ShowRewardVideo();

  Needed<RewardSpawner> _bossRewardSpawner, _enemyRewardSpawner;
  Ref<TextUniversal> _enemiesCountText, _bossCountText;
  std::string _enemiesCountTextFormat = "x{0}", _bossCountTextFormat = "x{0}";
  Ref<Button> _adRewardButton;
  int32_t _adRewardMultiplier = 2;
  Ref<SwitchableUiElementBase> _emptyEnemiesSwitcher;  // on when there was nobody but the boss

  std::shared_ptr<StealthWinScreenShowInfo> _winInfo;
  bool _isPaid = false;
};

/// Offers one more try for a video, for a few seconds.
class StealthLoseScreen : public StealthResultScreenBase {
  FIELDS(StealthLoseScreen, StealthResultScreenBase, _restartButton, _giveUpButton, _timeToAutoHidePopup, _timerText,
         _timerImage, _startImageColor, _middleImageColor, _endImageColor, _bounceAnimation, _reviveSwitcher)
 public:
  int TimerValue() const { return _timerValue; }
  void GoNext() override;
  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;

 private:
  void SetTimerValue(int value);
  void Revive();
  void VideoShown(bool isWatched);

  Ref<Button> _restartButton, _giveUpButton;
  float _timeToAutoHidePopup = 5;
  Ref<TextUniversal> _timerText;
  Ref<Image> _timerImage;
  Color _startImageColor{0, 1, 0, 1};
  Color _middleImageColor{1, 0.92156863f, 0.015686275f, 1};
  Color _endImageColor{1, 0, 0, 1};
  Ref<DynamicUiElementsSequence> _bounceAnimation;
  Ref<SwitchableUiElementBase> _reviveSwitcher;

  OfferCountdown _countdown;
  int _timerValue = -1;
};

}  // namespace game
