#pragma once
#include "resources/rewards/RewardSO.h"
#include "skins/SkinRewardEntity.h"
#include "skins/shop/SectionEntityView.h"
#include "skins/shop/SkinShopSectionBase.h"

namespace game {

/// The skins of a page.
class SkinsListInfo : public SectionElementInfo {
  FIELDS(SkinsListInfo, SectionElementInfo, Rewards)
 public:
  std::vector<Ref<RewardSO>> Rewards;
  void FillExts(EntityExts& extensions) const override;
};

class SkinsListSectionEntity : public SectionEntityExt {
 public:
  static constexpr const char* Key = "skins_list";
  explicit SkinsListSectionEntity(const SkinsListInfo& infos) : SkinsInfos(&infos) {}

  const Ref<const SkinsListInfo> SkinsInfos;
  /// As they are now: a skin that was taken back and given again is another copy.
  std::vector<SkinRewardEntity*> Skins() const;

 protected:
  void InitializeImpl() override;
};

/// A page of the game's shops.
class LocalSkinShopSection : public SkinShopSectionBase, public ISectionViewController {
  FIELDS(LocalSkinShopSection, SkinShopSectionBase, _skinsRoot, _skinUiTag, _config)
 public:
  game::SectionController& SectionController() const override { return *_sectionController; }
  void SwitchSectionActivity(bool isActive, bool withPartial, bool isForce) override;

 protected:
  void CreateImpl() override;
  void InitializeShopButtonsImpl() override;

 private:
  Ref<RectTransform> _skinsRoot;
  std::string _skinUiTag;
  Ref<SectionConfig> _config;

  Ref<game::SectionController> _sectionController;
  Ref<SkinsListSectionEntity> _skinsEntity;
};

}  // namespace game
