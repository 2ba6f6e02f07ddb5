/*
 * Declares a group of elements from which one is chosen, and the info it is set up with. The base
 * registers elements and relays their events; the derived panels decide where the elements come
 * from and when they can be pressed. The info goes along the whole way: it is told of the choice,
 * handed out on activation and, for the play panel, holds the callback.
 */
#pragma once
#include "meta/rewardsCase/PanelItemElement.h"
#include "standins/HapticPlugin.h"

namespace game {

class RewardSO;

/// What a panel is to hold.
class FactoryPanelItemSetupInfoBase : public Object {
 public:
  virtual void Select() {}
};
class RewardsFactoryPanelItemSetupInfo : public FactoryPanelItemSetupInfoBase {
 public:
  // Spawning goes by the size of Rewards, not by this number.
  int RewardsCount = 0;
  std::vector<FactoryRewardItemInfo> Rewards;  // no more than there are places
  Ref<RewardSO> EmptyReward;
};
class PlayFactoryPanelItemSetupInfo : public FactoryPanelItemSetupInfoBase {
 public:
  Callback<> PlayCallback;
};

/// Things of the case that belong together: one of them is chosen.
class PanelItem : public Component {
  FIELDS(PanelItem, Component, _activateSwitcher, _selectImpact, _activateImpact)
 public:
  Event<FactoryPanelItemSetupInfoBase*> OnPanelActivated;
  // A listener may dispose the panel while this is raised.
  Event<PanelItem&, PanelItemElement&> OnSelected;
  Event<> OnPreSelect;
  Event<> OnFinishSelect;

  FactoryPanelItemSetupInfoBase* Info() const { return _info; }

  virtual void Setup(FactoryPanelItemSetupInfoBase& info);
  virtual void Initialize() {}
  // Lets go of the registered elements without destroying them; they must be registered again
  // before the panel hears them.
  virtual void Dispose();
  virtual void Activate();

 protected:
  virtual void ElementOnSelected(PanelItemElement& element);
  void RegisterElement(PanelItemElement& element);
  // Pass false only when the element has already left _elements, as in Dispose.
  void UnRegisterElement(PanelItemElement& element, bool shouldRemove);

 private:
  void PreSelected() { OnPreSelect(); }
  void SelectFinished() { OnFinishSelect(); }

  ObjectsSwitcher _activateSwitcher;
  ImpactFeedback _selectImpact = ImpactFeedback::None;
  ImpactFeedback _activateImpact = ImpactFeedback::None;
  std::vector<Ref<PanelItemElement>> _elements;
  Ref<FactoryPanelItemSetupInfoBase> _info;
};

/// Prizes, of which the player takes one.
class RewardsPanelItem : public PanelItem {
  FIELDS(RewardsPanelItem, PanelItem, _spawnPoints)
 public:
  void Setup(FactoryPanelItemSetupInfoBase& info) override;
  void Activate() override;

 protected:
  void ElementOnSelected(PanelItemElement& element) override;

 private:
  void Spawn(const FactoryRewardItemInfo& info, SceneObject& place);
  void SwitchElements(bool isActive);

  // Filled by index: the first reward goes to the first place, and places beyond the last reward
  // stay empty.
  std::vector<Ref<SceneObject>> _spawnPoints;
  // Kept apart from the registered elements because it is still needed after Dispose, to switch
  // the prizes off and to destroy them at the next Setup.
  std::vector<Ref<RewardPanelItemElement>> _created;
};

/// The way on, once a prize is taken.
class PlayPanelItem : public PanelItem {
  FIELDS(PlayPanelItem, PanelItem, _panelAnimator, _panelItemElement)
 public:
  void Initialize() override;
  void Activate() override;

 protected:
  void ElementOnSelected(PanelItemElement& element) override;

 private:
  Ref<Animator> _panelAnimator;
  Ref<PanelItemElement> _panelItemElement;
};

}  // namespace game
