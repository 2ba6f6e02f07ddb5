/*
 * Shows one element of the chest room, first closed and then with its reward. SetRewarded starts
 * the reward's animation, tells ChestRoomManager and calls the virtual ApplyRewarded: the base
 * version swaps the pictures at once, the 3D one triggers its opening animation and swaps them
 * after a delay. SetClosed brings either back to the start.
 */
#include "meta/chests/ChestRoomElement.h"

#include "analytics/AnalyticsKeys.h"
#include "audio/AudioUtils.h"
#include "core/time/DelayManager.h"
#include "engine/animation/Animator.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"
#include "meta/chests/ChestRoomManager.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "resources/rewards/RewardTypes.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ChestRoomElementBase)
REGISTER(ChestRoomElement3d)

void ChestRoomElementBase::Create() { _button->onClick.Add(this, &ChestRoomElementBase::Pressed); }

void ChestRoomElementBase::SwitchOpened(bool isOpened) {
  _button->SetEnabled(!isOpened);
  _openedElementsSwitcher.SwitchActivity(isOpened);
  if (_openedSwitcherElement) _openedSwitcherElement->SwitchActivity(isOpened);
}

void ChestRoomElementBase::SwitchCurrency(bool isCurrency) {
  _currencyRewardSwitcher.SwitchActivity(isCurrency);
  if (_currencySwitcherElement) _currencySwitcherElement->SwitchActivity(isCurrency);
}

void ChestRoomElementBase::SetClosed() {
  SwitchOpened(false);
  // The two currency switchers get opposite values here, so SwitchCurrency, which gives both the
  // same one, cannot be used.
  _currencyRewardSwitcher.SwitchActivity(false);
  if (_currencySwitcherElement) _currencySwitcherElement->SwitchActivity(true);
  for (const auto& image : _images)
    image->SetSprite(ChestRoomManager::Instance().ChestRoomSettings().ClosedElementSprite);
}

void ChestRoomElementBase::SetRewarded(CommonRewardEntity& reward) {
  // The 3D element reaches SwitchOpened only after its delay; without this line the button could
  // be pressed again meanwhile.
  _button->SetEnabled(false);
  reward.TryPlayAnimation(
      {RewardCollectType::Callback, {VisualRoot()->Placement(), AnalyticsKeys::Skins::UnlockSkinTypes::Chest}},
      {GetTransform().Position(), reward});
  ChestRoomManager::Instance().RewardCollected(reward);
  // A reward type that is not listed gets a default RewardTypeInfo instead of failing.
  const auto found = std::ranges::find(_rewardTypeInfos, reward.Reward()->RewardType(), &RewardTypeInfo::RewardType);
  ApplyRewarded(reward, found == _rewardTypeInfos.end() ? RewardTypeInfo() : *found);
  if (_openSound) AudioUtils::Play(_openSound);
}

void ChestRoomElementBase::ApplyRewarded(CommonRewardEntity& reward, const RewardTypeInfo& typeInfo) {
  SwitchOpened(true);
  const bool isCurrency = reward.Reward()->RewardType() == RewardTypes::CurrencyMain;
  if (isCurrency) _text->SetPlainText(reward.ValueText(), true);
  SwitchCurrency(isCurrency);
  for (const auto& image : _images) image->SetSprite(reward.Reward()->UiInfo().Sprite());
  if (typeInfo.OpenSound) AudioUtils::Play(typeInfo.OpenSound);
}

void ChestRoomElement3d::SetClosed() {
  ChestRoomElementBase::SetClosed();
  // Stopped first, or a reward still waiting to be shown would open the element again after it was
  // closed.
  _waiting.Stop();
  if (_spawnedEffect) _spawnedEffect->DestroyEffectImmediate(true);
  // Cleared so that the next closing does not destroy the same effect twice.
  _spawnedEffect = nullptr;
  // Elements appear one after another: with a _showDelay of 0.1, Index 0, 1 and 2 wait 0, 0.1 and
  // 0.2.
  _waiting = DelayManager::Instance().ExecuteInTime(_showDelay * float(Index),
                                                    {this, [this] { _animator->SetTrigger(ShowTrigger); }});
}

void ChestRoomElement3d::ApplyRewarded(CommonRewardEntity& reward, const RewardTypeInfo& typeInfo) {
  _animator->SetTrigger(OpenTrigger);
  // typeInfo is copied because it can refer to a temporary of SetRewarded that is gone when the
  // delay ends. The reward is held by reference and has to live until then.
  _waiting = DelayManager::Instance().ExecuteInTime(_delayToHideAnimator, {this, [this, &reward, typeInfo] {
                                                                             if (_openEffect)
                                                                               _spawnedEffect = _openEffect->Spawn();
                                                                             // Named with its class to bypass the virtual call,
                                                                             // which would land in this override again and
                                                                             // restart the animation.
                                                                             ChestRoomElementBase::ApplyRewarded(
                                                                                 reward, typeInfo);
                                                                           }});
}

}  // namespace game
