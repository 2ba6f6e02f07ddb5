#pragma once
#include "skins/SkinRewardSO.h"
#include "skins/SkinsResourcesHandler.h"

namespace game {

/// A look that can be shown as an item of a panel.
struct IFactoryRewardSkinInfo {
  virtual ~IFactoryRewardSkinInfo() = default;
  virtual SceneObject* RewardTemplate() const = 0;
};

/// A reward that can stand in a panel of prizes.
struct IFactoryReward {
  virtual ~IFactoryReward() = default;
  virtual bool IsNew() const = 0;
  virtual void SetIsNew(bool isNew) = 0;
  virtual bool IsEpic() const = 0;
  virtual std::string Id() const = 0;
  virtual const IFactoryRewardSkinInfo* FactoryRewardSkinInfo() const = 0;
  virtual ISkinReward& SkinReward() = 0;
};

/// A skin that can.
class FactoryItemRewardBase : public SkinRewardSO, public IFactoryReward {
  FIELDS(FactoryItemRewardBase, SkinRewardSO)
 public:
  using SkinRewardSO::SkinRewardSO;
  bool IsNew() const override { return _isNew; }
  void SetIsNew(bool isNew) override { _isNew = isNew; }
  bool IsEpic() const override { return SkinRarity() == game::SkinRarity::Epic; }
  std::string Id() const override { return SkinRewardSO::Id(); }
  const IFactoryRewardSkinInfo* FactoryRewardSkinInfo() const override {
    return dynamic_cast<const IFactoryRewardSkinInfo*>(SkinInfo());
  }
  ISkinReward& SkinReward() override { return *this; }

 private:
  bool _isNew = false;  // in the panel; the handler has its own mark for each copy
};

enum class FactoryRewardItemType : int32_t {
  Default = 0,
  Ad = 1,      // epic, for a video
  Locked = 2,  // an empty place
  New = 3,
};
ENUM(FactoryRewardItemType, Default, Ad, Locked, New)
struct FactoryRewardItemInfo {
  FactoryRewardItemType Type = FactoryRewardItemType::Default;
  Ref<IFactoryReward> Reward;
};
struct FactoryPanelRewardItemsInfo {
  std::vector<FactoryRewardItemInfo> Rewards;     // one for each place
  std::map<int, FactoryRewardItemInfo> Reserves;  // by place: what the epic one took the place of
};

/// How the skins of one kind stand in such a panel.
class FactoryRewardsConfigExt : public SkinHandlerConfigExt {
  FIELDS(FactoryRewardsConfigExt, SkinHandlerConfigExt, PanelItemTemplate, EmptyReward)
 public:
  Ref<SceneObject> PanelItemTemplate;  // for those without one of their own
  Ref<RewardSO> EmptyReward;           // fills places for which there is no skin
};

/// Handlers that can fill such a panel.
struct IFactoryHandler {
  virtual ~IFactoryHandler() = default;
  /// Draws ordinary skins, each once; with `hasEpic` the last place holds an epic one.
  virtual FactoryPanelRewardItemsInfo GetFactoryRewards(int count, bool hasEpic) const = 0;
};
FactoryPanelRewardItemsInfo DrawFactoryRewards(const ISkinHandler& handler, IFactoryReward* empty, int count,
                                               bool hasEpic);

template <class U>
class FactoryResourceHandlerBase : public SkinsResourcesHandler<U>, public IFactoryHandler {
 public:
  FactoryPanelRewardItemsInfo GetFactoryRewards(int count, bool hasEpic) const override {
    return DrawFactoryRewards(*this, _emptyFactoryReward, count, hasEpic);
  }
  /// Instead of the configured one.
  void SetEmptyFactoryReward(IFactoryReward* reward) { _emptyFactoryReward = reward; }

 private:
  Ref<IFactoryReward> _emptyFactoryReward;
};

}  // namespace game
