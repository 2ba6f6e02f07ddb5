#pragma once
#include "modes/stealth/popup/ItemView.h"
#include "resources/views/RewardSpawner.h"

namespace game {

class BossNameItemViewExt : public ItemViewExt {
  FIELDS(BossNameItemViewExt, ItemViewExt, _text)
 protected:
  void InitializeImpl() override;

 private:
  void Refresh();
  Ref<TextUniversal> _text;
};

/// Begin the level: at once, or after a video.
class ButtonsItemViewExt : public ItemViewExt {
  FIELDS(ButtonsItemViewExt, ItemViewExt, _playButton, _adPlayButton)
 protected:
  void InitializeImpl() override;

 private:
  void Play();
  void PlayForAd();
  Ref<Button> _playButton, _adPlayButton;
};

/// What the boss brings.
class RewardItemViewExt : public ItemViewExt {
  FIELDS(RewardItemViewExt, ItemViewExt, _rewardSpawner, _overrideRewardSpawner)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void Refresh();
  Needed<RewardSpawner> _rewardSpawner, _overrideRewardSpawner;
};

/// What a win adds to the bar. After a win it does so, as soon as the card is seen.
class BarRewardItemViewExt : public ItemViewExt {
  FIELDS(BarRewardItemViewExt, ItemViewExt, _barRewardSpawner, _overrideBarRewardSpawner, _barRewardCollectDelay,
         _startCollectBarReward)
 public:
  static constexpr const char* BlockKey = "StealthItemView";

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void ApplyTag(const std::string& tag);
  void TryBarRewardCollect();
  Task<> Collect();

  Needed<RewardSpawner> _barRewardSpawner, _overrideBarRewardSpawner;
  float _barRewardCollectDelay = 0.5f;
  Ref<SwitchableUiElementBase> _startCollectBarReward;

  Ref<RewardSpawner> _currentRewardSpawner;
  Task<> _barRewardCollectRoutine;
};

}  // namespace game
