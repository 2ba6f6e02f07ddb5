#pragma once
#include "core/collections/StateContainers.h"
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/values/ChangeableValueObject.h"
#include "modes/stealth/ItemEntity.h"
#include "screens/conditions/ConditionAnimatedUiButton.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class Image;
}

namespace game {

class ItemView;
class ItemsControllerStealthExt;
class StealthConditionAnimatedUiButton;

/// Adds to a card of the event what it shows or does.
class ItemViewExt : public HostExt<ItemView> {
  FIELDS(ItemViewExt, Object)
 protected:
  ItemEntity* Entity() const;
};

/// The card of one level of the event.
class ItemView : public Component, public IScreenComponent {
  FIELDS(ItemView, Component, _image, _stateContainer, _adSwitcher, _openItemContextSwitcher, _fullCompleteSwitcher,
         _defaultOpenItemConditionsText, _failInfos, _openItemUniversalCondition, _bounceCurrentLevelFailInfo,
         _bubbleButton, _bounceAnimation, _exts, _exts1, _exts2, _exts3)
 public:
  using FailInfo = ConditionAnimatedUiButton::FailInfo;

  Ref<ItemsControllerStealthExt> ItemsViewController;
  ChangeableValueObject<ItemEntity> Entity;

  void PlayBounceAnimation() { _bounceAnimation->AnimateShowSilent(); }

  void Show() override;
  void Hide() override;
  void LeaveSight() override;

 protected:
  void Create() override;

 private:
  void EntitySet(ItemEntity* entity);
  void StateChanged(ItemState state);
  void RefreshOpenConditions();
  void RefreshFullComplete();
  void BubbleFailShown();

  Ref<Image> _image;
  SwitcherValueContainer<ItemState> _stateContainer;
  ObjectsSwitcher _adSwitcher;  // by whether it was played in this event
  Ref<SwitchableUiElementBase> _openItemContextSwitcher;
  Ref<SwitchableUiElementBase> _fullCompleteSwitcher;  // won once more
  Ref<TextUniversal> _defaultOpenItemConditionsText;
  std::vector<FailInfo> _failInfos;
  Ref<UniversalConditionComponent> _openItemUniversalCondition;
  FailInfo _bounceCurrentLevelFailInfo;  // this one means: play the current level first
  Ref<StealthConditionAnimatedUiButton> _bubbleButton;
  Ref<DynamicUiElementsSequence> _bounceAnimation;
  std::vector<std::unique_ptr<ItemViewExt>> _exts, _exts1, _exts2, _exts3;

  ExtController<ItemViewExt> _extController{this};
  Listeners _heard;  // of the level that it shows
};

}  // namespace game
