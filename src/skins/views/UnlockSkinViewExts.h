#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "feedback/GameImpactInfo.h"
#include "services/SocialManager.h"
#include "skins/views/SkinView.h"

namespace game {

class AdSkinGetExt;
class ComplexUnlockSkinView;
class MultiButtonStateComponent;
class MultiStateUiController;
class SkinGetSocialExt;
class TextUniversal;

/// Works while the skin is locked.
class LockedSkinUiElementExt : public SkinViewExt {
  FIELDS(LockedSkinUiElementExt, SkinViewExt)
 public:
  void SetNewEntity(SkinRewardEntity& entity) override;
  void ClearOldEntity(SkinRewardEntity& entity) override;

 protected:
  virtual void InitLockedSkinImpl(SkinRewardEntity& /*entity*/) {}
  virtual void DisposeLockedImpl() {}

  Listeners _lockedHeard;  // while it is locked

 private:
  void StateChanged(SkinState state);

  Ref<SkinRewardEntity> _entity;
  bool _isLocked = false;
};

/// How many of the videos have been watched.
class AdTextSkinUiElementExt : public LockedSkinUiElementExt {
  FIELDS(AdTextSkinUiElementExt, LockedSkinUiElementExt, _adProgressTextFormat, _adProgressText)
 protected:
  void InitLockedSkinImpl(SkinRewardEntity& entity) override;
  void DisposeLockedImpl() override { _adExt = nullptr; }

 private:
  void ShowProgress(int32_t count);

  std::string _adProgressTextFormat = "{0}/{1}";
  Ref<TextUniversal> _adProgressText;
  Ref<AdSkinGetExt> _adExt;
};

/// Hands the skin over when the button of a `ComplexUnlockSkinView` has succeeded, if it is the one for that.
class ComplexUnlockViewExt : public HostExt<ComplexUnlockSkinView> {
  FIELDS(ComplexUnlockViewExt, Object)
 public:
  ComplexUnlockSkinView& View() const { return *Host(); }
  virtual bool IsValid() const = 0;
  virtual void SuccessActionUnlock() = 0;
};

/// Unlocks a skin in several ways with one button. The first handler for the way that was taken does it: the default
/// one stands last.
class ComplexUnlockSkinView : public LockedSkinUiElementExt {
  FIELDS(ComplexUnlockSkinView, LockedSkinUiElementExt, _actionButton, _successHandlers)
 public:
  MultiStateUiController& ActionButton() const { return *_actionButton; }

 protected:
  void CreateImpl() override;
  void InitLockedSkinImpl(SkinRewardEntity& entity) override;
  void DisposeLockedImpl() override { _handlers.Dispose(); }

 private:
  void ActionSuccess();

  Ref<MultiStateUiController> _actionButton;
  std::vector<std::unique_ptr<ComplexUnlockViewExt>> _successHandlers;
  ExtController<ComplexUnlockViewExt> _handlers{this};
};

class DefaultComplexUnlockViewExt : public ComplexUnlockViewExt {
  FIELDS(DefaultComplexUnlockViewExt, ComplexUnlockViewExt, _openImpact)
 public:
  bool IsValid() const override { return true; }
  void SuccessActionUnlock() override;

 private:
  GameImpactInfo _openImpact;
};

/// For some of the button's states.
class ValidComponentsComplexUnlockExt : public ComplexUnlockViewExt {
  FIELDS(ValidComponentsComplexUnlockExt, ComplexUnlockViewExt, _validComponents)
 public:
  bool IsValid() const override;

 private:
  std::vector<Ref<MultiButtonStateComponent>> _validComponents;
};

/// One of several videos.
class AdProgressComplexUnlockExt : public ValidComponentsComplexUnlockExt {
  FIELDS(AdProgressComplexUnlockExt, ValidComponentsComplexUnlockExt, _openImpact)
 public:
  bool IsValid() const override;
  void SuccessActionUnlock() override;

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  GameImpactInfo _openImpact;
  Ref<AdSkinGetExt> _adExt;
};

/// Opens a page of the game; the skin is there when the player comes back.
class SocialComplexUnlockExt : public ValidComponentsComplexUnlockExt {
  FIELDS(SocialComplexUnlockExt, ValidComponentsComplexUnlockExt, _openImpact, _getSocialSkinRewardDelay)
 public:
  static constexpr const char* SocialKey = "social_open";
  bool IsValid() const override;
  void SuccessActionUnlock() override;

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void CollectPending();

  GameImpactInfo _openImpact;
  float _getSocialSkinRewardDelay = 1;
  Ref<SkinGetSocialExt> _socialExt;
  Ref<SkinRewardEntity> _pendingEntity;
  ResourceChangeInfo _pendingChangeInfo;
  Task<> _pendingRoutine;
};

/// Which state the button of a locked skin has.
class LocalShopSkinViewExt : public SkinViewExt {
  FIELDS(LocalShopSkinViewExt, SkinViewExt, _lockedState, _adState, _defaultLockState, _socialState)
 public:
  void Refresh() override;

 private:
  MultiButtonStateComponent* StateFor(SkinRewardEntity& entity) const;
  /// As analytics call it.
  static const char* WayTo(SkinRewardEntity& entity);

  Ref<MultiStateUiController> _lockedState;
  Ref<MultiButtonStateComponent> _adState;
  Ref<MultiButtonStateComponent> _defaultLockState;
  ValueContainer<Ref<MultiButtonStateComponent>, SocialUrlType> _socialState;
};

}  // namespace game
