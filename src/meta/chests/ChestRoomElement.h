#pragma once
#include "audio/AudioSystemUnit.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "ui/IScreenComponent.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class Animator;
class Button;
class Image;
}  // namespace engine

namespace game {

class EffectSpawner;
class SpawnedEffect;
class SwitchableUiElementBase;
class TextUniversal;

/// One chest of the room. It is closed whenever the room is entered.
class ChestRoomElementBase : public Component, public IScreenComponent {
  FIELDS(ChestRoomElementBase, Component, _button, _text, _images, _openedElementsSwitcher, _currencyRewardSwitcher,
         _openedSwitcherElement, _currencySwitcherElement, _rewardTypeInfos, _openSound)
 public:
  struct RewardTypeInfo {
    VALUE(RewardTypeInfo, RewardType, OpenSound)
    std::string RewardType;
    Ref<AudioSystemUnit> OpenSound;
  };

  Event<ChestRoomElementBase&> OnButtonDownEvent;
  int Index = 0;  // among the chests of the room

  /// Opens it. The player has the reward before anything is shown of it.
  void SetRewarded(CommonRewardEntity& reward);
  virtual void SetClosed();

  void Show() override { SetClosed(); }

 protected:
  void Create() override;
  virtual void ApplyRewarded(CommonRewardEntity& reward, const RewardTypeInfo& typeInfo);

 private:
  void Pressed() { OnButtonDownEvent(*this); }
  void SwitchOpened(bool isOpened);
  void SwitchCurrency(bool isCurrency);

  Ref<Button> _button;
  Ref<TextUniversal> _text;
  std::vector<Ref<Image>> _images;
  ObjectsSwitcher _openedElementsSwitcher;
  ObjectsSwitcher _currencyRewardSwitcher;
  Ref<SwitchableUiElementBase> _openedSwitcherElement;
  Ref<SwitchableUiElementBase> _currencySwitcherElement;
  std::vector<RewardTypeInfo> _rewardTypeInfos;
  Ref<AudioSystemUnit> _openSound;
};

/// One that stands in the room instead of on the screen.
class ChestRoomElement3d : public ChestRoomElementBase {
  FIELDS(ChestRoomElement3d, ChestRoomElementBase, _animator, _delayToHideAnimator, _openEffect, _showDelay)
 public:
  static constexpr const char* ShowTrigger = "Show";
  static constexpr const char* OpenTrigger = "Open";
  void SetClosed() override;

 protected:
  void ApplyRewarded(CommonRewardEntity& reward, const RewardTypeInfo& typeInfo) override;

 private:
  Ref<Animator> _animator;
  float _delayToHideAnimator = 0;
  Ref<EffectSpawner> _openEffect;
  float _showDelay = 0;  // between one chest and the next

  Ref<SpawnedEffect> _spawnedEffect;
  Task<> _waiting;
};

}  // namespace game
