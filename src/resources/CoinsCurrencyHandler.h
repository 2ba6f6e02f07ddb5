/*
 * Pairs the saved coin amount with the handler that changes it. The handler holds no amount of its
 * own, only a reference to the save data that Initialize fetches, so that has to run first.
 */
#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"
#include "core/values/ChangeableValue.h"
#include "resources/ResourceChangeInfo.h"

namespace game {

class CoinsSaveData : public CorvanelSaveData {
  FIELDS(CoinsSaveData, CorvanelSaveData, Value)
 public:
  ChangeableValue<double> Value;
};

/// The player's coins.
class CoinsCurrencyHandler : public Singleton<CoinsCurrencyHandler> {
 public:
  // Before Initialize this is 0, and Collect and TrySpend change nothing.
  double Value() const { return _saveData ? _saveData->Value.Value() : 0; }
  void Collect(double amount, const ResourceChangeInfo& changeInfo);
  /// False, and nothing changes, when there are not enough.
  bool TrySpend(double amount, const ResourceChangeInfo& changeInfo);

  void Initialize() override;

 private:
  Ref<CoinsSaveData> _saveData;
};

}  // namespace game
