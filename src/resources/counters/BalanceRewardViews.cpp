#include "resources/counters/BalanceRewardViews.h"

#include "core/pools/PoolUtils.h"
#include "resources/counters/CollectAnimateRewardViewExt.h"
#include "ui/animation/DynamicUiElementsSequence.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(CurrencyKeysRewardViewExt)
REGISTER(DummyCurrencyHandlerRewardUiExt)
REGISTER(DynamicBalanceChangeRewardView)
REGISTER(SpawnDiffCurrencyRewardView)
REGISTER(ZeroBalanceSwitchCurrencyUiExt)

void CurrencyKeysRewardViewExt::CreateImpl() {
  for (int i = 0; i < _keysCount; ++i)
    _createdElements.emplace_back(&PoolUtils::GetFromPool(*_elementTemplate, _createRoot));
}

void CurrencyKeysRewardViewExt::RefreshBalanceImpl(double balance, bool isAnimate) {
  const int count = int(balance);
  for (int i = 0; i < int(_createdElements.size()); ++i) _createdElements[size_t(i)]->SwitchActivity(i < count);
  if (!isAnimate || count < 1 || count > int(_createdElements.size())) return;
  if (auto* target = View().GetExt<CollectAnimateRewardViewExt>())
    target->Bounce(&_createdElements[size_t(count - 1)]->Owner());
}

void DynamicBalanceChangeRewardView::RefreshBalanceImpl(double, bool isAnimate) {
  if (isAnimate) _changeBalanceAnimation->AnimateShow();
}

void SpawnDiffCurrencyRewardView::InitializeImpl() {
  CurrencyHandlerRewardUiExt::InitializeImpl();
  _difference = std::make_unique<CommonRewardEntity>(View().Reward(), 0);
}

void SpawnDiffCurrencyRewardView::RefreshBalanceImpl(double balance, bool isAnimate) {
  const double difference = balance - std::exchange(_balance, balance);
  if (!isAnimate || (difference <= 0 && _spawnOnlyPositive)) return;
  _difference->SetValue(difference);
  RewardView* view = _spawner->Spawn(*_difference, View().VisualRoot());
  if (!view) return;
  view->AnimateShow(0, {this, [this, view = Ref(view)] {
                          if (view) _spawner->DeSpawn(*view);
                        }});
}

void SpawnDiffCurrencyRewardView::DisposeImpl() {
  CurrencyHandlerRewardUiExt::DisposeImpl();
  _spawner->DeSpawn();
  _difference.reset();
}

void ZeroBalanceSwitchCurrencyUiExt::RefreshBalanceImpl(double balance, bool) {
  _hasBalanceSwitch->SwitchActivity(balance > _minValue);
}

}  // namespace game
