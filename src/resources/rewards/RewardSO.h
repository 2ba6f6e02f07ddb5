#pragma once
#include "resources/ResourceHandler.h"
#include "resources/looks/RewardUiInfo.h"

namespace game {

class RewardSoEntity;

/// One kind of thing that the player can get. Who hands something out holds entities: a reward with an amount.
class RewardSO : public Asset {
  FIELDS(RewardSO, Asset, _rewardId, _rewardInfoSetups, _weight, _valueAmountNumbers, _defaultAnalyticsName)
 public:
  /// "Main", "Key"; empty for bundles.
  virtual std::string RewardType() const = 0;
  /// None when nobody holds it.
  virtual IHandler* BaseHandler() const = 0;
  /// False when the player has it already.
  virtual bool CanCollect() const { return true; }
  virtual std::string TextForValue(double value) const;
  virtual float RewardWeight() const { return _weight; }
  virtual double DefaultValue() const { return 1; }
  virtual std::string AnalyticsName() const { return _defaultAnalyticsName; }
  virtual std::string Id() const { return _rewardId; }
  std::string ValueText() const { return TextForValue(DefaultValue()); }
  virtual const std::string& FileName() const { return Asset::Name(); }

  /// How it looks in the place that the tag names; see `RewardUiElementTag`.
  virtual const RewardUiInfo& UiInfo(const std::string& tag = "") const;
  /// What the player calls it: a term. The asset's own name is `FileName`.
  const std::string& Name() const { return UiInfo().Name(); }

  /// What the game keeps of it while it runs; the same for all assets with its id.
  RewardSoEntity& RewardEntity();
  virtual std::unique_ptr<RewardSoEntity> NewEntity();

  void Collect(const ResourceChangeInfo& changeInfo) { CollectValueImpl(DefaultValue(), changeInfo); }
  void CollectValue(double value, const ResourceChangeInfo& changeInfo) { CollectValueImpl(value, changeInfo); }
  void UnCollect(const ResourceChangeInfo& changeInfo) { UnCollectValueImpl(DefaultValue(), changeInfo); }
  void UnCollectValue(double value, const ResourceChangeInfo& changeInfo) { UnCollectValueImpl(value, changeInfo); }

 protected:
  /// For what the asset does not say itself.
  void SetUsual(std::string id, RewardUiInfo look);

  virtual void CollectValueImpl(double value, const ResourceChangeInfo& changeInfo) = 0;
  virtual void UnCollectValueImpl(double value, const ResourceChangeInfo& changeInfo) = 0;

 private:
  std::string _rewardId;
  std::unique_ptr<UiInfoSetups> _rewardInfoSetups;
  float _weight = 0;
  int32_t _valueAmountNumbers = 3;
  std::string _defaultAnalyticsName;
  RewardUiInfo _usualLook;
};

}  // namespace game
