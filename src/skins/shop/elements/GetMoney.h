#pragma once
#include "resources/rewards/CommonRewardEntity.h"
#include "resources/views/RewardSpawner.h"
#include "skins/shop/SectionEntityView.h"

namespace game {

class MultiStateUiController;

/// A gift that can be had so many times, mostly for a video.
class GetMoneyInfo : public SectionElementInfo, public ISectionInfoWithView {
  FIELDS(GetMoneyInfo, SectionElementInfo, AvailableCollectsCount, Reward, _elementView, _viewPlacement)
 public:
  int32_t AvailableCollectsCount = 0;  // 0: always
  mutable CommonRewardEntity Reward;
  ResourceAssetLink& ElementView() const override { return _elementView; }
  SectionEntityViewPlacement ViewPlacement() const override { return _viewPlacement; }
  void FillExts(EntityExts& extensions) const override;

 private:
  mutable ResourceAssetLink _elementView;
  SectionEntityViewPlacement _viewPlacement = SectionEntityViewPlacement::Bottom;
};

class GetMoneySectionEntityExt : public SectionEntityExt {
 public:
  static constexpr const char* Key = "get_money";
  static constexpr int64_t Unlimited = std::numeric_limits<int32_t>::max();
  explicit GetMoneySectionEntityExt(const GetMoneyInfo& info) : GetMoneyInfo(&info) {}

  const Ref<const game::GetMoneyInfo> GetMoneyInfo;
  int64_t LeftCollects() const { return _leftCollects; }
  void Collect(const ResourceChangeInfo& changeInfo, const CurrencyAnimationSpawnInfo& flight);

 protected:
  void InitializeImpl() override { _leftCollects = SavedCollects(); }

 private:
  int64_t& SavedCollects() const;
  int64_t _leftCollects = 0;
};

class ShopGetMoney : public SectionEntityViewExt {
  FIELDS(ShopGetMoney, SectionEntityViewExt, _collectButton, _rewardSpawner, _availableSwitcher)
 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void Collect();
  void Refresh();

  Ref<MultiStateUiController> _collectButton;
  std::unique_ptr<RewardSpawner> _rewardSpawner;
  Ref<SwitchableUiElementBase> _availableSwitcher;
  Ref<GetMoneySectionEntityExt> _getMoneyEntityExt;
};

}  // namespace game
