#pragma once
#include "resources/looks/UiInfoSetups.h"
#include "resources/rewards/RewardSO.h"
#include "resources/rewards/RewardTypes.h"
#include "skins/ISkinHandler.h"
#include "skins/SkinConfigExt.h"
#include "skins/SkinInfo.h"

namespace game {

/// One skin. As a reward it gives the player a copy; its kind says who keeps the copies. It is called like its file, if
/// it does not say otherwise: "IceSword" is "ice_sword" in saves and reports and "Ice Sword" to the player, and has the
/// picture "IceSword" in the folder of its kind. So a file keeps its name once players may have the skin.
class SkinRewardSO : public RewardSO, public ISkinReward {
  FIELDS(SkinRewardSO, RewardSO, _skinName, _analyticsName, _skinType, _skinRarity, _purchaseSpendInfo, _inactiveSprite,
         _configExts, _skinId, _uiInfoSetups)
 public:
  explicit SkinRewardSO(std::string skinType = "default", std::string pictures = "")
      : _skinType(std::move(skinType)), _pictures(std::move(pictures)) {}
  void OnLoaded() override;

  std::string SkinType() const override { return _skinType; }
  std::string Id() const override { return RewardSO::Id(); }
  const std::string& OldSkinId() const override { return _skinId; }
  std::string AnalyticsName() const override { return _analyticsName; }
  const std::string& FileName() const override { return RewardSO::FileName(); }
  std::string ValueText() const override { return RewardSO::ValueText(); }
  std::string RewardType() const override { return SkinType(); }
  const CommonSpendInfo& PurchaseSpendInfo() const override { return _purchaseSpendInfo; }
  std::string SkinRarity() const override { return _skinRarity; }
  std::string AnalyticsRarity() const override { return _skinRarity; }
  float RewardWeight() const override { return RewardSO::RewardWeight(); }
  bool IsDefault() const override { return _isDefault; }
  void SetIsDefault(bool isDefault) override { _isDefault = isDefault; }
  engine::Sprite* Sprite() const override { return UiInfo().Sprite(); }
  engine::Sprite* InactiveSprite() const override { return _inactiveSprite; }
  const std::vector<std::unique_ptr<SkinConfigExt>>& SkinConfigExts() const override { return _configExts; }
  const game::SkinUiInfo& SkinUiInfo(const std::string& tag) const override;
  SkinRewardEntity* SkinEntity(int index) const override { return SkinHandler().GetEntityForId(Id(), index); }
  std::string ExtendAnalyticsName(const SkinRewardEntity&) const override { return _analyticsName; }
  void SkinCollected() override {}

  IHandler* BaseHandler() const override { return &SkinHandler(); }
  std::string TextForValue(double) const override { return _skinName; }
  bool CanCollect() const override;

 protected:
  void CollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override;
  void UnCollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override;

 private:
  std::string _skinName;
  std::string _analyticsName;
  std::string _skinType;
  std::string _skinRarity = game::SkinRarity::Common;
  CommonSpendInfo _purchaseSpendInfo;
  Ref<engine::Sprite> _inactiveSprite;
  std::vector<std::unique_ptr<SkinConfigExt>> _configExts;
  std::string _skinId;  // under which earlier saves know it
  std::unique_ptr<UiInfoSetups> _uiInfoSetups;
  bool _isDefault = false;
  const std::string _pictures;  // the folder
};

}  // namespace game
