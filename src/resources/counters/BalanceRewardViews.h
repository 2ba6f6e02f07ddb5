#pragma once
#include "resources/counters/CurrencyHandlerRewardUiExt.h"
#include "resources/views/RewardSpawner.h"

namespace game {

class DynamicUiElementsSequence;
class SwitchableUiElementBase;

/// A picture for each piece, on while the player has it.
class CurrencyKeysRewardViewExt : public CurrencyHandlerRewardUiExt {
  FIELDS(CurrencyKeysRewardViewExt, CurrencyHandlerRewardUiExt, _elementTemplate, _createRoot, _keysCount)
 protected:
  void CreateImpl() override;
  void RefreshBalanceImpl(double balance, bool isAnimate) override;

 private:
  Ref<SwitchableUiElementBase> _elementTemplate;
  Ref<SceneObject> _createRoot;
  int _keysCount = 3;

  std::vector<Ref<SwitchableUiElementBase>> _createdElements;
};

/// Only tells of the balance.
class DummyCurrencyHandlerRewardUiExt : public CurrencyHandlerRewardUiExt {
  FIELDS(DummyCurrencyHandlerRewardUiExt, CurrencyHandlerRewardUiExt)
 protected:
  void RefreshBalanceImpl(double, bool) override {}
};

/// Plays when the balance changes.
class DynamicBalanceChangeRewardView : public CurrencyHandlerRewardUiExt {
  FIELDS(DynamicBalanceChangeRewardView, CurrencyHandlerRewardUiExt, _changeBalanceAnimation)
 protected:
  void RefreshBalanceImpl(double balance, bool isAnimate) override;

 private:
  Ref<DynamicUiElementsSequence> _changeBalanceAnimation;
};

/// Lets appear for a moment what has come in.
class SpawnDiffCurrencyRewardView : public CurrencyHandlerRewardUiExt {
  FIELDS(SpawnDiffCurrencyRewardView, CurrencyHandlerRewardUiExt, _spawner, _spawnOnlyPositive)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;
  void RefreshBalanceImpl(double balance, bool isAnimate) override;

 private:
  Needed<RewardSpawner> _spawner;
  bool _spawnOnlyPositive = true;

  std::unique_ptr<CommonRewardEntity> _difference;  // one for all views: those still there show the latest
  double _balance = 0;
};

/// On while the player has more than so much.
class ZeroBalanceSwitchCurrencyUiExt : public CurrencyHandlerRewardUiExt {
  FIELDS(ZeroBalanceSwitchCurrencyUiExt, CurrencyHandlerRewardUiExt, _minValue, _hasBalanceSwitch)
 protected:
  void RefreshBalanceImpl(double balance, bool isAnimate) override;

 private:
  double _minValue = 1;
  Ref<SwitchableUiElementBase> _hasBalanceSwitch;
};

}  // namespace game
