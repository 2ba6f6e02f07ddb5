#pragma once
#include "core/events/Listeners.h"
#include "skins/factory/FactoryRewards.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class Animator;
class Collider;
class Material;
class MeshRenderer;
class Renderer;
}  // namespace engine

namespace game {

/// Tells that the clip in which a button comes up has ended: an event of that clip calls it.
class ButtonAnimatorEventsHandler : public Component {
  FIELDS(ButtonAnimatorEventsHandler, Component)
 public:
  Event<> ButtonUpEvent;
  void OnUp() { ButtonUpEvent(); }
};

/// A thing of the case that the player can press. The press itself chooses it.
class PanelItemElement : public Component {
  FIELDS(PanelItemElement, Component, _upEventHandler, _animator, _collider, _shouldTrackClick)
 public:
  Event<PanelItemElement&> OnSelected;
  Event<> OnPreSelect;
  Event<> OnFinishSelect;

  bool ShouldTrackClick() const { return _shouldTrackClick; }
  IFactoryReward* Reward() const { return _reward; }
  void SetReward(IFactoryReward* reward) { _reward = reward; }

  virtual void Initialize();
  virtual void Dispose();
  virtual void ButtonDown();
  virtual void ButtonUp();
  virtual void SelectButton();
  void FinishSelect() { OnFinishSelect(); }
  void SwitchClickableActivity(bool isActive);

 private:
  void UpFinished() { _isDown = _isUp = false; }
  void Play(const char* trigger);

  Ref<ButtonAnimatorEventsHandler> _upEventHandler;
  Ref<Animator> _animator;
  Ref<Collider> _collider;
  bool _shouldTrackClick = true;
  bool _isDown = false;
  bool _isUp = false;
  Ref<IFactoryReward> _reward;
  Listeners _heard;
};

/// A prize. Some cost a video.
class RewardPanelItemElement : public PanelItemElement {
  FIELDS(RewardPanelItemElement, PanelItemElement, _rootRenderer, _adVisualSwitcher, _newVisualSwitcher, _infoTypes,
         _weapon)
 public:
  struct InfoType {
    VALUE(InfoType, Type, RootMaterial)
    FactoryRewardItemType Type = FactoryRewardItemType::Default;
    Ref<Material> RootMaterial;
  };
  FactoryRewardItemInfo RewardItemInfo;

  void Initialize() override;
  void SelectButton() override;

 private:
  Ref<Renderer> _rootRenderer;
  ObjectsSwitcher _adVisualSwitcher;
  ObjectsSwitcher _newVisualSwitcher;
  std::vector<InfoType> _infoTypes;
  Ref<MeshRenderer> _weapon;  // looks like the weapon that is to be had
};

/// What stands in an empty place.
class FactoryEmptySkinElement : public Component {
  FIELDS(FactoryEmptySkinElement, Component, _renderer)
 public:
  MeshRenderer* Renderer() const { return _renderer; }

 private:
  Ref<MeshRenderer> _renderer;
};

}  // namespace game
