/*
 * Fills a card with the boss name, the play buttons, the reward and the reward for the bar. The
 * exts start in InitializeImpl, and those that show something of the level do nothing when the
 * card has none. The bar reward also has a collect step: if the save data says it is due, the UI
 * is blocked, a short wait follows, the flags are changed and the reward flies off, which releases
 * the block.
 */
#include "modes/stealth/popup/ItemViewExts.h"

#include "engine/ui/controls/Button.h"
#include "modes/stealth/StealthModeManager.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/currencies/StealthBarCurrencyHandler.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(BossNameItemViewExt)
REGISTER(ButtonsItemViewExt)
REGISTER(RewardItemViewExt)
REGISTER(BarRewardItemViewExt)

void BossNameItemViewExt::InitializeImpl() {
  if (!Entity()) return;
  _heard.Hear(Entity()->IsOverrideEvent().OnValueChangedEvent, this, &BossNameItemViewExt::Refresh);
  Refresh();
}
void BossNameItemViewExt::Refresh() { _text->SetText(Entity()->NameText()); }

void ButtonsItemViewExt::InitializeImpl() {
  _heard.Hear(_playButton->onClick, this, &ButtonsItemViewExt::Play);
  _heard.Hear(_adPlayButton->onClick, this, &ButtonsItemViewExt::PlayForAd);
}
void ButtonsItemViewExt::Play() {
  // The buttons are heard even when the card has no level, so the check is made at the click.
  if (Entity()) StealthModeManager::Instance().PlayDay(*Entity(), false);
}
void ButtonsItemViewExt::PlayForAd() {
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isWatched) {
                                                // A video that wasn't watched to the callback's
                                                // satisfaction starts nothing.
                                                if (isWatched) Play();
                                              }},
                                             Host()->VisualRoot()->Placement());
}

void RewardItemViewExt::InitializeImpl() {
  if (!Entity()) return;
  _heard.Hear(Entity()->IsOverrideEvent().OnValueChangedEvent, this, &RewardItemViewExt::Refresh);
  Refresh();
}
void RewardItemViewExt::Refresh() {
  // The override flag may have changed since the last call, so both spawners are cleared before
  // one of them is filled; otherwise two rewards could stand side by side.
  _rewardSpawner->DeSpawn();
  _overrideRewardSpawner->DeSpawn();
  (Entity()->IsOverrideEvent().Value() ? _overrideRewardSpawner : _rewardSpawner)
      ->Spawn(Entity()->Reward(), Host()->VisualRoot());
}
void RewardItemViewExt::DisposeImpl() {
  ItemViewExt::DisposeImpl();
  _rewardSpawner->DeSpawn();
  _overrideRewardSpawner->DeSpawn();
}

void BarRewardItemViewExt::InitializeImpl() {
  if (!Entity()) return;
  StealthBarCurrencyHandler& bar = StealthBarCurrencyHandler::Instance();
  _heard.Hear(bar.CurrencyTag.OnValueChangedEvent, this, &BarRewardItemViewExt::ApplyTag);
  ApplyTag(bar.CurrencyTag.Value());
  // Must come after ApplyTag, which picks the _currentRewardSpawner that Collect plays from.
  // ApplyTag leaves it unpicked for a collected reward, and in that case nothing is collected here
  // either.
  TryBarRewardCollect();
}

void BarRewardItemViewExt::ApplyTag(const std::string& tag) {
  const bool isCollected = Entity()->SaveInfo().IsCollectedBarReward;
  if (_startCollectBarReward) _startCollectBarReward->SwitchActivity(isCollected);
  _barRewardSpawner->DeSpawn();
  _overrideBarRewardSpawner->DeSpawn();
  if (isCollected) return;
  // An empty tag means the plain spawner, any other tag the override one. A tag that changes
  // during the wait in Collect picks again, so the animation plays from the spawner in view.
  _currentRewardSpawner = (tag.empty() ? _barRewardSpawner : _overrideBarRewardSpawner).get();
  _currentRewardSpawner->Spawn(Entity()->Info().BarReward, Host()->VisualRoot());
}

void BarRewardItemViewExt::TryBarRewardCollect() {
  const ItemSaveInfo& info = Entity()->SaveInfo();
  if (!info.ShouldCollectBarReward || info.IsCollectedBarReward) return;
  ScreensManager::Instance().BlockUi(BlockKey);
  _barRewardCollectRoutine = Collect();
}

Task<> BarRewardItemViewExt::Collect() {
  co_await Seconds(double(_barRewardCollectDelay));
  ItemSaveInfo& info = Entity()->SaveInfo();
  // The flags change before the animation starts, so a card shown again doesn't collect a second
  // time.
  info.ShouldCollectBarReward = false;
  info.IsCollectedBarReward = true;
  if (_startCollectBarReward) _startCollectBarReward->SwitchActivity(true);
  CurrencyAnimationSpawnInfo flight;
  // Bound to the ScreensManager and not to this ext, so the release of the block doesn't rely on
  // the card still being there.
  flight.AnimationCallback = {&ScreensManager::Instance(), [] { ScreensManager::Instance().UnBlockUi(BlockKey); }};
  _currentRewardSpawner->TryPlayAnimation(
      {RewardCollectType::Immediate, ResourceChangeInfo::At(Host()->VisualRoot()->Placement())}, flight);
}

void BarRewardItemViewExt::DisposeImpl() {
  ItemViewExt::DisposeImpl();
  // Ask before Stop: an unfinished routine means that the wait still holds the block. Once the
  // routine is done, the release belongs to the flight's callback.
  if (!_barRewardCollectRoutine.IsDone()) ScreensManager::Instance().UnBlockUi(BlockKey);
  _barRewardCollectRoutine.Stop();
  _barRewardSpawner->DeSpawn();
  _overrideBarRewardSpawner->DeSpawn();
}

}  // namespace game
