#pragma once
#include "feedback/GameImpactInfo.h"
#include "skins/views/SkinView.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace game {

class MultiStateUiController;
class SwitchableUiElementBase;
class SwitchableUiImageElement;
class TextUniversal;

// ---- What is seen of a skin

class ImageSkinUiElementExt : public SkinViewExt {
  FIELDS(ImageSkinUiElementExt, SkinViewExt, _skinImage, _skinImageActivitySwitcher, _infoTag)
 public:
  void SetNewEntity(SkinRewardEntity& entity) override;

 private:
  Ref<Image> _skinImage;
  Ref<SwitchableUiImageElement> _skinImageActivitySwitcher;
  std::string _infoTag;
};

class SkinUiNameElementExt : public SkinViewExt {
  FIELDS(SkinUiNameElementExt, SkinViewExt, _nameText)
 public:
  void SetNewEntity(SkinRewardEntity& entity) override;

 private:
  Ref<TextUniversal> _nameText;
};
/// By the name of its asset.
class SkinFilenameViewExt : public SkinViewExt {
  FIELDS(SkinFilenameViewExt, SkinViewExt, _nameText)
 public:
  void SetNewEntity(SkinRewardEntity& entity) override;

 private:
  Ref<TextUniversal> _nameText;
};

class NewSkinUiElementExt : public SkinViewExt {
  FIELDS(NewSkinUiElementExt, SkinViewExt, _newSwitcher)
 public:
  void SetNewEntity(SkinRewardEntity& entity) override;
  void Refresh() override;

 private:
  void Changed(bool) { Refresh(); }
  Ref<SwitchableUiElementBase> _newSwitcher;
};

class UnlockedSkinUiElementExt : public SkinViewExt {
  FIELDS(UnlockedSkinUiElementExt, SkinViewExt, _unlockedSwitcher)
 public:
  void Refresh() override;

 private:
  Ref<SwitchableUiElementBase> _unlockedSwitcher;
};

// ---- What a touch does

/// Puts it on.
class SelectionSkinUiElementExt : public SkinViewExt {
  FIELDS(SelectionSkinUiElementExt, SkinViewExt, _selectButton)
 public:
  void Initialize() override;

 private:
  void Select();
  Ref<Button> _selectButton;
};

/// Of a skin that is put on right after it was won.
class OpenImpactSkinUiElementExt : public SkinViewExt {
  FIELDS(OpenImpactSkinUiElementExt, SkinViewExt, _impact)
 public:
  const GameImpactInfo& Impact() const { return _impact; }

 private:
  GameImpactInfo _impact;
};

/// Sells the skin for its own price.
class PurchaseSpendSkinUiElementImpl : public SkinViewExt {
  FIELDS(PurchaseSpendSkinUiElementImpl, SkinViewExt, _purchaseButton)
 public:
  bool CanNotify() const override;
  void SetNewEntity(SkinRewardEntity& entity) override;
  void Initialize() override;

 private:
  void Bought();
  void PriceRefreshed();

  Ref<MultiStateUiController> _purchaseButton;
  bool _isRefreshing = false;
};

class ActionSkinUiElementExt : public SkinViewExt {
  FIELDS(ActionSkinUiElementExt, SkinViewExt, _actionButton)
 public:
  void Initialize() override;

 protected:
  virtual void OnActionButtonClicked() {}

 private:
  Ref<Button> _actionButton;
};
class UnlockSkinUiElementExt : public ActionSkinUiElementExt {
  FIELDS(UnlockSkinUiElementExt, ActionSkinUiElementExt)
 protected:
  void OnActionButtonClicked() override {
    if (SkinElement().CurrentState() == SkinState::Locked) LockedAction();
  }
  virtual void LockedAction() = 0;
};

// ---- Motion

class AnimationSkinUiExt : public SkinViewExt {
  FIELDS(AnimationSkinUiExt, SkinViewExt, _animation)
 public:
  void PlayShowAnimation() { _animation.Show(); }
  void PlayHideAnimation() { _animation.Show(); }
  void Initialize() override { _animation.ForceHide(); }
  void Dispose() override { _animation.Close(); }

 protected:
  void CreateImpl() override { _animation.Create(); }

 private:
  DynamicShowHideUiElementsSequence _animation;
};

/// The flash of a search that goes over the skins.
class FindAnimationSkinUiElementExt : public SkinViewExt {
  FIELDS(FindAnimationSkinUiElementExt, SkinViewExt, _findAnimation)
 public:
  void PlayFindAnimation() { _findAnimation.Show(); }
  void Initialize() override { _findAnimation.ForceHide(); }
  void Dispose() override { _findAnimation.Close(); }

 protected:
  void CreateImpl() override { _findAnimation.Create(); }

 private:
  DynamicShowHideUiElementsSequence _findAnimation;
};

}  // namespace game
