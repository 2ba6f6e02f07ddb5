/*
 * Brings a reward with its amount to the player, with or without icons flying to a counter.
 * Extensions are asked anew each time whether collecting or animating is allowed. For a flight,
 * the handler's refresh is held back, the reward is collected if wanted, and the first landing
 * icon lets the handler refresh again.
 */
#include "resources/rewards/CommonRewardEntity.h"

#include "core/utils/MathUtils.h"
#include "resources/counters/ScreensCurrenciesController.h"
#include "resources/rewards/RewardAnimationInfo.h"

namespace game {

REGISTER(RewardEntityExt)
REGISTER(SkipAnimationRewardsEntityExt)
REGISTER(SkipCollectRewardEntityExt)

namespace {

constexpr double kAccuracy = 0.001;

}  // namespace

CommonRewardEntity& CommonRewardEntity::operator=(const CommonRewardEntity& other) {
  _reward = other._reward;
  // Goes through `SetValue`, so this entity's own listeners hear of the new amount.
  SetValue(other._value);
  return *this;
}

void CommonRewardEntity::SetValue(double value) {
  // From 50 to 50.0005 the old amount stays and nobody is told; 51 is stored first and then told,
  // so listeners read the new amount.
  if (MathUtils::IsEquals(_value, value, kAccuracy)) return;
  _value = value;
  OnValueChanged();
}

void CommonRewardEntity::AddExt(std::unique_ptr<RewardEntityExt> ext) {
  ext->Create(*this);
  _exts.push_back(std::move(ext));
}

bool CommonRewardEntity::CanCollect() const {
  // True for an entity without extensions. The reward's own `CanCollect` is not asked here.
  return std::all_of(_exts.begin(), _exts.end(), [](const auto& ext) { return ext->CanCollect(); });
}
bool CommonRewardEntity::CanPlayAnimation() const {
  return std::all_of(_exts.begin(), _exts.end(), [](const auto& ext) { return ext->CanPlayAnimation(); });
}

void CommonRewardEntity::Collect(const ResourceChangeInfo& changeInfo) {
  // Comes before the question to the extensions, so listeners also hear of a collect that is then
  // forbidden.
  OnStartCollect(changeInfo);
  if (CanCollect()) _reward->CollectValue(_value, changeInfo);
}

void CommonRewardEntity::CollectSilent(const ResourceChangeInfo& changeInfo) {
  // The cast gives null for a reward without a handler too, so bundles take the ordinary way, with
  // listeners and extensions.
  if (auto* handler = dynamic_cast<IRefreshableHandler*>(_reward->BaseHandler()))
    handler->CollectWithoutUpdateBalance(*this, changeInfo);
  else
    Collect(changeInfo);
}

void CommonRewardEntity::TryPlayAnimation(const RewardAnimationInfo& animationInfo,
                                          const CurrencyAnimationSpawnInfo& spawnInfo) {
  OnStartTryPlayAnimation(animationInfo, spawnInfo);
  CurrencyAnimationSpawnInfo info = spawnInfo;
  if (!CanPlayAnimation()) return info.InvokeFullCallback();
  info.RewardEntity = *this;
  auto* handler = dynamic_cast<IRefreshableHandler*>(_reward->BaseHandler());
  // Must come before `Collect`, or the counter could show the new amount before an icon lands.
  if (handler) handler->DisableHandlerRefresh();
  // Not when the first icon lands: the game may end on the way.
  if (animationInfo.CollectType != RewardCollectType::None) Collect(animationInfo.ChangeInfo);
  if (handler)
    info.FirstCollideCallback.Add(
        Callback<>(dynamic_cast<Object*>(handler), [handler] { handler->EnableHandlerRefresh(); }));
  ScreensCurrenciesController* counters = ScreensManager::Instance().CurrenciesController();
  // If no counter takes the flight, the callbacks run here, among them the one that lets the
  // handler refresh again.
  if (!counters || !counters->PlayAnimation(info)) info.InvokeFullCallback();
}

void CommonRewardEntity::RefreshHandler() const {
  if (auto* handler = dynamic_cast<IRefreshableHandler*>(_reward->BaseHandler())) handler->RefreshHandler();
}

bool CommonRewardEntity::IsEquals(const CommonRewardEntity& other) const {
  return _reward.Get() == other._reward.Get() && MathUtils::IsEquals(_value, other._value, kAccuracy);
}

}  // namespace game
