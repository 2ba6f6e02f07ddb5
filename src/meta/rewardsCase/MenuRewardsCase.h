#pragma once
#include "core/events/Listeners.h"
#include "meta/clickable/ScenePresses.h"
#include "meta/rewardsCase/PanelItem.h"

namespace game {

/// Finds what the player presses in the case.
class ClickableButtonsController : public ScenePresses<PanelItemElement> {
  FIELDS(ClickableButtonsController, Component, _rayDistance, _clickableLayers)
 private:
  void Press() override;

  float _rayDistance = 100;
  LayerMask _clickableLayers;
};

/// Tells that the case has closed: an event of its clip calls it.
class MenuCaseAnimatorHandler : public Component {
  FIELDS(MenuCaseAnimatorHandler, Component)
 public:
  Event<> OnCaseClosedEvent;
  void OnClose() { OnCaseClosedEvent(); }
};

/// A case with prizes in the menu's scene. The player takes one, the case closes, and the way to play stands there.
class MenuRewardsCase : public Component {
  FIELDS(MenuRewardsCase, Component, _caseAnimator, _caseAnimatorHandler, _clickableButtonsController, _rewardsPanel,
         _playPanelItem)
 public:
  static constexpr const char* RewardSelectedTrigger = "RewardSelected";
  Event<IFactoryReward*> OnRewardItemSelected;
  Event<FactoryPanelItemSetupInfoBase*> OnItemActivated;

  // What is given stays the caller's and must live until the next setup.
  void SetupRewards(RewardsFactoryPanelItemSetupInfo& info);
  void SetupPlay(PlayFactoryPanelItemSetupInfo& info);
  void SwitchPanelAvailable(bool isActive);
  void SwitchClickableActivity(bool isActive);

  virtual void Initialize() { SwitchClickableActivity(true); }
  virtual void Dispose();

 private:
  void RewardSelected(PanelItem& panel, PanelItemElement& element);
  void CaseClosed();
  void PlayActivated(FactoryPanelItemSetupInfoBase* info) { OnItemActivated(info); }
  void PlaySelected(PanelItem& panel, PanelItemElement& element);
  void DisposeItem(PanelItem& item);

  Ref<Animator> _caseAnimator;
  Ref<MenuCaseAnimatorHandler> _caseAnimatorHandler;
  Ref<ClickableButtonsController> _clickableButtonsController;
  Ref<RewardsPanelItem> _rewardsPanel;
  Ref<PlayPanelItem> _playPanelItem;
  bool _isActive = true;
  Listeners _closing;
};

}  // namespace game
