#pragma once
#include "resources/rewards/RewardSO.h"
#include "screens/sections/SectionBase.h"
#include "screens/sections/SectionsComponent.h"
#include "skins/ISkinHandler.h"
#include "skins/views/SkinView.h"
#include "ui/scroll/ScrollContentController.h"

namespace game {

/// What a page is still to be asked for.
enum class SectionRefreshType : int32_t { None = 0, Refresh = 1, Initialize = 2, All = -1 };

/// A page with the buttons of one kind of skins.
class SkinShopSectionBase : public SectionBase {
  FIELDS(SkinShopSectionBase, SectionBase, _defaultReward, _scrollContentController)
 public:
  RewardSO& DefaultReward() const { return *_defaultReward; }
  ISkinHandler& SkinHandler() const { return *_skinHandler; }
  const std::string& FirstSkinType() const { return _skinHandler->SkinType(); }
  virtual SkinRewardEntity* UsedEntity() const { return _skinHandler->UsedSkinEntity(); }
  const std::vector<Ref<SkinView>>& CreatedButtons() const { return _createdButtons; }

  void InitializeShopButtons();
  // At the end of the frame, once for all who ask.
  void TryRefreshSection();
  void TryInitializeShopButtons();

  void SwitchSectionActivity(bool isActive, bool withPartial, bool isForce) override;

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;
  void RefreshSectionImpl() override { RefreshSectionElements(); }
  virtual void InitializeShopButtonsImpl() = 0;
  virtual void DisposeSkinButtonImpl(SkinView& /*button*/) {}
  virtual void DisposeAllCreated() { DisposeAllButtons(_createdButtons); }
  virtual void RefreshSectionElements();

  SkinView* CreateSkinButton(SkinRewardEntity& entity, RectTransform& createRoot, const std::string& infoTag);
  void DisposeSkinButton(SkinView& button);
  void DisposeAllButtons(std::vector<Ref<SkinView>>& buttons);

 private:
  void AddRefreshType(SectionRefreshType type);
  void RemoveRefreshType(SectionRefreshType type);
  bool HasRefreshType(SectionRefreshType type) const;
  void TryRefresh(SectionRefreshType type, void (SkinShopSectionBase::*action)());
  void RefreshNow() { RefreshSection(); }
  int UsedIndex() const;  // -1 for none
  void FocusOnUsed();

  Ref<RewardSO> _defaultReward;  // any of the kind
  Ref<ScrollContentController> _scrollContentController;

  Ref<ISkinHandler> _skinHandler;
  std::vector<Ref<SkinView>> _createdButtons;
  SectionRefreshType _availableSectionRefreshType = SectionRefreshType::All;
  bool _hasFocused = false;  // on what is worn, since it was last shown
};

/// Adds to such a page.
class SkinsSectionExt : public SectionExt {
  FIELDS(SkinsSectionExt, SectionExt)
 public:
  /// None on pages of another kind.
  SkinShopSectionBase* SkinsSection() const { return _skinsSection; }

 protected:
  void CreateImpl() override { _skinsSection = dynamic_cast<SkinShopSectionBase*>(Section()); }

 private:
  Ref<SkinShopSectionBase> _skinsSection;
};

/// Hides what stands below the skins when none is left to unlock.
class BottomButtonsSkinsSectionExt : public SkinsSectionExt {
  FIELDS(BottomButtonsSkinsSectionExt, SkinsSectionExt, _bottomButtonsRoot, _disableButtonsAtSkinsUnlocked)
 protected:
  void InitializeImpl() override;

 private:
  void SectionRefreshed(SectionBase&) { Refresh(); }
  void Refresh();

  Ref<SwitchableUiElementBase> _bottomButtonsRoot;
  bool _disableButtonsAtSkinsUnlocked = false;
};

/// A screen that finds the page of a skin.
class SkinsShopScreenBase : public SectionsScreenBase {
  FIELDS(SkinsShopScreenBase, SectionsScreenBase)
 public:
  /// None where the section is of another kind.
  const std::vector<Ref<SkinShopSectionBase>>& SkinSections() const { return _skinSections; }
  // -1 when there is none.
  int GetSectionIndexForType(const ISkinReward& skinReward, SkinShopSectionBase*& section) const;
  int GetSectionIndex(const ISkinReward& skinReward, SkinShopSectionBase*& section, SkinView*& button) const;

  void Create() override;

 private:
  std::vector<Ref<SkinShopSectionBase>> _skinSections;
};

}  // namespace game
