/*
 * Declares the chest room's screen, its row of keys and the extensions that can be attached to it.
 * The base screen ties chests, buttons and switchers to the manager's visit, and ChestRoomScreen
 * adds what concerns the best reward. Extensions reach the screen through their host and are
 * initialized at each showing, before the room is opened, and disposed at each hiding.
 */
#pragma once
#include "core/lifecycle/ExtController.h"
#include "meta/chests/ChestRoomElement.h"
#include "resources/counters/ResourceAnimationControllerBase.h"
#include "screens/PopupBase.h"
#include "ui/layout/ElementsCreator.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

class ChestRoomScreenBase;
class DelayedShowUiElement;
class MultiStateUiController;

/// The keys that are left.
class KeysRow : public ElementsCreator<SwitchableUiElementBase> {
  FIELDS(KeysRow, Component, elementTemplate, createRoot, baseCount, _animationController)
 public:
  // Called at each showing and matched by Dispose at each hiding; without an animation controller
  // both do nothing.
  void Initialize(ICanvasVisual* visual);
  void Dispose();
  // Lights the first count keys and puts out the rest. The animation is for the last lit key
  // alone.
  void SetKeysCount(int count, bool isAnimate);

 private:
  Ref<ResourceAnimationControllerBase> _animationController;
};

class ChestRoomScreenViewExt : public HostExt<ChestRoomScreenBase> {
  FIELDS(ChestRoomScreenViewExt, Object)
 public:
  ChestRoomScreenBase& Screen() const { return *Host(); }
};
/// Gives the button for more keys the state that the settings name.
class AddKeysInScreenViewExt : public ChestRoomScreenViewExt {
  FIELDS(AddKeysInScreenViewExt, ChestRoomScreenViewExt)
 protected:
  void InitializeImpl() override;
};

/// The room of chests. To show it is to enter it, which takes the keys.
class ChestRoomScreenBase : public PopupBase {
  FIELDS(ChestRoomScreenBase, PopupBase, _bestRewardImage, _shouldSetNativeSizeOfBestImage, _rewardedKeysButton,
         _noThanksButton, _continueButton, _noThanksShowUiElement, _chestRoomElements,
         _hasRewardContinueElementsSwitcher, _noRewardContinueElementsSwitcher, _canSpendKeysSwitcher, _addKeysText,
         _addKeysTextFormat, _keys, _shouldHideAfterComplete, _ext1, _ext2)
 public:
  /// The player leaves: for those who have asked since it was shown.
  Event<> OnComplete;

  MultiStateUiController& RewardedKeysButton() const { return *_rewardedKeysButton; }
  // Takes the count from the manager's current visit. Pass true when it may have grown, so that
  // the row is refreshed for the new number before the keys are lit.
  void RefreshKeys(bool shouldRefresh);

  void Create() override;

 protected:
  void ShowImpl() override;
  void HideImpl() override;
  // Finishes the visit here and not in HideImpl, so the visit's data lasts until hiding is over.
  void HideFinishImpl() override;

 private:
  void ChestPressed(ChestRoomElementBase& chest);
  void ChestOpened(CommonRewardEntity& reward);
  // Only asks the manager, which may refuse when no attempts are left; the screen changes in
  // SlotsAdded, once it has agreed.
  void AddSlots();
  void SlotsAdded();
  void BaseSlotsOver();
  void AdditionalSlotsOver();
  void CloseRoom();

  Ref<Image> _bestRewardImage;
  bool _shouldSetNativeSizeOfBestImage = false;
  Ref<MultiStateUiController> _rewardedKeysButton;
  Ref<Button> _noThanksButton;
  Ref<Button> _continueButton;
  Ref<DelayedShowUiElement> _noThanksShowUiElement;
  std::vector<Ref<ChestRoomElementBase>> _chestRoomElements;
  ObjectsSwitcher _hasRewardContinueElementsSwitcher;  // more can be had
  ObjectsSwitcher _noRewardContinueElementsSwitcher;   // that was all
  ObjectsSwitcher _canSpendKeysSwitcher;
  Ref<TextUniversal> _addKeysText;
  // The place is filled with OpenSlotsCountPerAttempt, so 3 gives "+3".
  std::string _addKeysTextFormat = "+{0}";
  Ref<KeysRow> _keys;
  // When false, leaving only raises OnComplete and the screen stays open until it is closed from
  // elsewhere.
  bool _shouldHideAfterComplete = true;
  std::vector<std::unique_ptr<ChestRoomScreenViewExt>> _ext1;
  std::vector<std::unique_ptr<ChestRoomScreenViewExt>> _ext2;

  // The manager's event names a reward but no chest, so the pressed one is kept here.
  Ref<ChestRoomElementBase> _lastPushedElement;
  // Declared after _ext1 and _ext2 and therefore destroyed before them, while the extensions it
  // was given can still be there.
  ExtController<ChestRoomScreenViewExt> _exts{this};
};

class ChestRoomScreen : public ChestRoomScreenBase {
  FIELDS(ChestRoomScreen, ChestRoomScreenBase, _bestSkinRewardSwitcher, _bestRewardFoundSwitcher)
 protected:
  void ShowImpl() override;

 private:
  void SlotOpened(CommonRewardEntity& reward);

  Ref<SwitchableUiElementBase> _bestSkinRewardSwitcher;
  Ref<SwitchableUiElementBase> _bestRewardFoundSwitcher;
};

class ExampleChestRoomScreen : public ChestRoomScreenBase {
  FIELDS(ExampleChestRoomScreen, ChestRoomScreenBase)
};

}  // namespace game
