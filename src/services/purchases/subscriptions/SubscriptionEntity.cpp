#include "services/purchases/subscriptions/SubscriptionEntity.h"

#include "core/loop/MainGameBehaviour.h"
#include "core/save/CorvanelSave.h"
#include "core/time/CommonDateManager.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/ScreensManager.h"
#include "services/purchases/InAppManager.h"
#include "services/purchases/subscriptions/SubscriptionRewardPopup.h"

namespace game {

InAppManager& SubscriptionEntity::Manager() const { return *_manager; }

template <class... A>
void SubscriptionEntity::Debug(fmt::format_string<A...> text, A&&... values) const {
  if (_manager->IsDebug()) log::Info("{}{}: {}", DebugTag, _config->Id, fmt::format(text, std::forward<A>(values)...));
}

SubscriptionEntity::SubscriptionEntity(SubscriptionInappConfig& config, SubscriptionEntitySaveData& saveData,
                                       InAppManager& manager)
    : _manager(&manager),
      _config(&config),
      _saveData(&saveData),
      _duringRewards(config.DuringReward),
      _oneTimeRewards(config.OneTimeReward) {
  for (const auto& info : config.InApps) {
    if (info->ProductType != ProductType::Subscription) continue;
    LocalInAppProduct* product = manager.ProductById(info->PurchaseId());
    if (!product) throw std::runtime_error(fmt::format("the subscription \"{}\" lacks a product", config.Id));
    product->AdditionalCanBought = {this, &SubscriptionEntity::CanBoughtPredicate};
    product->OnPurchased.Add(this, &SubscriptionEntity::ProductPurchased);
    _products.emplace_back(product);
    _productIds.push_back(info->PurchaseId());
  }
  _exts.Create();
  config.Impl->SetupEntity(*this);
}

void SubscriptionEntity::AddExt(std::unique_ptr<SubscriptionEntityExt> ext) {
  _exts.AddExt(*_ownExts.emplace_back(std::move(ext)));
}

void SubscriptionEntity::Initialize() {
  ApplyState();
  _duringRewards.Initialize();
  _oneTimeRewards.Initialize();
  _exts.Initialize();
  _heard.Hear(IsActive().OnValueChangedEvent, this, &SubscriptionEntity::OnActiveChanged);
  _collectInfo = ResourceChangeInfo::At(InitializePurpose);
  OnActiveChanged(IsActive().Value());
  MainGameBehaviour& loop = MainGameBehaviour::Instance();
  _heard.Hear(loop.OftenUpdateEvent, this, &SubscriptionEntity::WatchEnd);
  _heard.Hear(loop.RarelyUpdateEvent, this, &SubscriptionEntity::ApplyState);
  _heard.Hear(loop.ApplicationPauseEvent, this, &SubscriptionEntity::OnPause);
  Debug("INITIALIZE.\nIsActive:{} Expiration:{}", ToText(_state.IsActive), _state.ExpirationDate.ToString());
}

void SubscriptionEntity::Dispose() {
  _heard.End();
  _duringRewards.Dispose();
  _oneTimeRewards.Dispose();
  _exts.Dispose();
}

void SubscriptionEntity::ApplyState() {
  _state = _manager->Impl().GetSubscriptionState(_productIds);
  _saveData->ExpirationDate.SetValue(_state.ExpirationDate);
  if (_state.IsActive) _saveData->LastExpirationDate = _state.ExpirationDate;
  _saveData->IsActive.SetValue(_state.IsActive);
}

void SubscriptionEntity::WatchEnd() {
  if (_state.IsActive && CommonDateManager::Instance().Now() >= _state.ExpirationDate) ApplyState();
}

void SubscriptionEntity::OnPause(bool isPaused) {
  if (!isPaused) ApplyState();
}

void SubscriptionEntity::OnActiveChanged(bool isActive) {
  if (isActive)
    _duringRewards.CollectAll(_collectInfo);
  else
    _duringRewards.UnCollectPredicate(
        ResourceChangeInfo::At(UnCollectPurpose),
        [this](const CommonRewardEntity& reward) { return _config->Impl->UnCollectPredicate(reward); });
  RefreshProducts();
  OnConditionRefresh();
  IsActiveChanged(*this);
}

void SubscriptionEntity::RefreshProducts() const {
  for (const auto& product : _products) product->InvokeRefresh();
}

void SubscriptionEntity::ProductPurchased(LocalInAppProduct&, const ResourceChangeInfo& changeInfo) {
  _collectInfo = changeInfo;
  ApplyState();
  RefreshProducts();
  // The start of what was paid.
  _saveData->LastRewardDate = _state.IsActive ? _state.ExpirationDate - _state.Period : DateTime::Minimum();
  Debug("Save reward date. {}\n {} Period:{}", _saveData->LastRewardDate.ToString(), _state.ExpirationDate.ToString(),
        _state.Period.ToText());
  _oneTimeRewards.TryPlayAnimation({RewardCollectType::Immediate, changeInfo},
                                   CurrencyAnimationSpawnInfo::FromMiddleOfScreen());
  _duringRewards.CollectAll(changeInfo);
  Debug("PURCHASED.\nNew date:{}. IsActive:{}", _state.ExpirationDate.ToString(), ToText(_state.IsActive));
}

Task<> SubscriptionEntity::TryShowRewardCoroutine() {
  const DateTime now = CommonDateManager::Instance().Now();
  _saveData->LastRewardDate = std::min(_saveData->LastRewardDate, now);  // taken while the clock was ahead
  const DateTime from = _saveData->LastRewardDate;
  if (from == DateTime::Minimum()) co_return;
  // Also while the store has not told yet whether it goes on.
  const DateTime until = std::min(now, _saveData->LastExpirationDate);
  const int count = until > from ? _config->CycleImpl->GetRewardsCount(from, until) : 0;
  Debug("TryShowReward.\nIsActive:{} Count:{}.\nFrom:{} To:{}", ToText(IsActive().Value()), count, from.ToString(),
        until.ToString());
  if (count <= 0) co_return;
  const auto info = std::make_shared<SubscriptionRewardPopupShowInfo>();
  info->Rewards = std::make_shared<CommonRewardsList>(_config->CycleReward);
  info->Rewards->Initialize();
  info->Rewards->AddMultiplier(count);
  info->ClaimCallback = {this, [this, until] { Claim(until); }};
  PopupBase* popup = ScreensManager::Instance().ShowPopup(_config->RewardPopup, info);
  if (!popup) co_return;
  const Signal isHidden;
  popup->OnHide.Add(this, [isHidden] { isHidden.Set(); });
  Debug("ShowReward SUCCESS.\n");
  co_await isHidden;
}

void SubscriptionEntity::Claim(DateTime until) {
  _saveData->LastRewardDate = until;
  Debug("Save reward date.\n {}", until.ToString());
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);  // the goods and the date, which keeps them from coming again
}

}  // namespace game
