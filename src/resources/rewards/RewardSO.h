#pragma once
#include "engine/assets/Asset.h"
#include "resources/ResourceHandler.h"

namespace engine {
class Sprite;
}

namespace game {

/// One kind of thing that the player can get. Who hands something out holds entities: a reward with an amount.
class RewardSO : public Asset {
  FIELDS(RewardSO, Asset, _rewardId, _weight, _valueAmountNumbers, _defaultAnalyticsName, _sprite)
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
  const std::string& FileName() const { return Name(); }
  Sprite* Icon() const { return _sprite; }

  void Collect(const ResourceChangeInfo& changeInfo) { CollectValueImpl(DefaultValue(), changeInfo); }
  void CollectValue(double value, const ResourceChangeInfo& changeInfo) { CollectValueImpl(value, changeInfo); }
  void UnCollect(const ResourceChangeInfo& changeInfo) { UnCollectValueImpl(DefaultValue(), changeInfo); }
  void UnCollectValue(double value, const ResourceChangeInfo& changeInfo) { UnCollectValueImpl(value, changeInfo); }

 protected:
  virtual void CollectValueImpl(double value, const ResourceChangeInfo& changeInfo) = 0;
  virtual void UnCollectValueImpl(double value, const ResourceChangeInfo& changeInfo) = 0;

 private:
  std::string _rewardId;
  float _weight = 0;
  int32_t _valueAmountNumbers = 3;
  std::string _defaultAnalyticsName;
  Ref<Sprite> _sprite;
};

}  // namespace game
