#pragma once
#include "core/save/CorvanelSaveData.h"
#include "core/save/Saved.h"
#include "feedback/GameImpactInfo.h"
#include "resources/spends/SpendFollower.h"
#include "resources/spends/SpendMultiButtonStateComponent.h"
#include "skins/shop/SectionEntityView.h"
#include "skins/shop/SkinShopSectionBase.h"

namespace game {

class ShopSectionSaveData : public CorvanelSaveData {
  FIELDS(ShopSectionSaveData, CorvanelSaveData, OpenedByButtonCount, WonSkins)
 public:
  std::map<std::string, int32_t> OpenedByButtonCount;  // by section
  std::map<std::string, std::string> WonSkins;         // paid for, and not handed over yet; by section
  int32_t CurrentVersion() const override { return 1; }

 protected:
  /// Since then the price rises faster: nobody's next one may cost many times more than his last.
  void ProcessLocalUpdate(int32_t oldVersion, int32_t) override {
    if (oldVersion < 1) OpenedByButtonCount.clear();
  }
};

/// One of the section's locked skins, by chance. Each time it costs more.
class OpenRandomSkinInfo : public SectionElementInfo, public ISectionInfoWithView {
  FIELDS(OpenRandomSkinInfo, SectionElementInfo, OpenStateInfo, _elementView, _viewPlacement)
 public:
  Needed<MultiButtonStateInfo> OpenStateInfo;
  ResourceAssetLink& ElementView() const override { return _elementView; }
  SectionEntityViewPlacement ViewPlacement() const override { return _viewPlacement; }
  void FillExts(EntityExts& extensions) const override;

 private:
  mutable ResourceAssetLink _elementView;
  SectionEntityViewPlacement _viewPlacement = SectionEntityViewPlacement::Bottom;
};

class OpenRandomSkinSectionEntity : public SectionEntityExt {
 public:
  static constexpr const char* Key = "open_random";
  explicit OpenRandomSkinSectionEntity(const OpenRandomSkinInfo& info) : OpenRandomInfo(&info) {}

  const Ref<const OpenRandomSkinInfo> OpenRandomInfo;
  /// With the price of the next time.
  const MultiButtonStateInfo& OpenStateInfo() const {
    return _spendState ? *_spendState : *OpenRandomInfo->OpenStateInfo;
  }
  const std::string& SectionKey() const { return Entity().Section().Config().SectionId(); }
  int CurrentOpenCount() const { return _openRandomSaveData->OpenedByButtonCount[SectionKey()]; }

  /// Counts it, and books the skin before anything is shown.
  void OpenedSuccess(SkinRewardEntity* won);
  /// Hands over what was booked, if anything.
  SkinRewardEntity* CollectWon(const ResourceChangeInfo& changeInfo);

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void RefreshPrice();
  void RefreshNotification();
  std::vector<SkinRewardEntity*> Skins() const;

  Saved<ShopSectionSaveData> _openRandomSaveData;
  Ref<NotificationEntityExt> _notificationExt;
  std::unique_ptr<SpendMultiStateInfo> _spendState;  // none when it is had otherwise
  SpendFollower _follower;
};

/// The search that goes over the locked skins.
struct SearchRandomButtonInfo {
  VALUE(SearchRandomButtonInfo, SearchesCount, TimeBetweenSwitch, IncreaseTimeDelta)
  int32_t SearchesCount = 0;
  float TimeBetweenSwitch = 0;
  float IncreaseTimeDelta = 0;  // each step takes so much longer than the one before
};

class OpenRandomSkinButtonView : public SectionEntityViewExt {
  FIELDS(OpenRandomSkinButtonView, SectionEntityViewExt, _switchable, _openButton, _finishUnlockImpact,
         _searchRandomButtonInfo)
 public:
  int LockedButtonsCount() const { return int(LockedButtons().size()); }

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  std::vector<SkinView*> LockedButtons() const;
  void SectionRefreshed(SectionBase&) { Refresh(); }
  void Refresh();
  void Open();
  std::vector<SkinView*> DrawSearch() const;
  Task<> Search(std::vector<SkinView*> way);
  void FinishSearch();

  Ref<SwitchableUiElementBase> _switchable;
  Ref<MultiStateUiController> _openButton;
  GameImpactInfo _finishUnlockImpact;
  SearchRandomButtonInfo _searchRandomButtonInfo;

  Ref<OpenRandomSkinSectionEntity> _openRandom;
  Ref<SkinShopSectionBase> _skinsSection;
  ResourceChangeInfo _changeInfo;  // of the search under way
  Task<> _searchRoutine;
  Task<> _scrolling;
};

}  // namespace game
