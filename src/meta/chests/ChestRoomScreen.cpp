/*
 * Shows a visit to the chest room and passes the player's presses on to ChestRoomManager. A press
 * goes to TryOpenSlot, and the manager's events come back to open the chest, refresh the row of
 * keys and switch between the ways to go on. The screen keeps no count of its own but reads
 * CanOpenSlotsCount each time. Showing starts the visit and the end of hiding finishes it, so the
 * two have to stay paired.
 */
#include "meta/chests/ChestRoomScreen.h"

#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "meta/chests/ChestRoomManager.h"
#include "screens/actions/MultiStateUiController.h"
#include "skins/ISkinReward.h"
#include "ui/animation/DelayedShowUiElement.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(KeysRow)
REGISTER(ChestRoomScreenViewExt)
REGISTER(AddKeysInScreenViewExt)
REGISTER(ChestRoomScreenBase)
REGISTER(ChestRoomScreen)
REGISTER(ExampleChestRoomScreen)

void KeysRow::Initialize(ICanvasVisual* visual) {
  if (_animationController) _animationController->Initialize(visual);
}
void KeysRow::Dispose() {
  if (_animationController) _animationController->Dispose();
}
void KeysRow::SetKeysCount(int count, bool isAnimate) {
  // Walks just the elements that exist, so a count above their number lights them all and adds
  // none. A count of 2 lights indices 0 and 1, and index 1 is the one that bounces.
  for (int i = 0; i < int(CreatedElements().size()); ++i) {
    const auto& key = CreatedElements()[size_t(i)];
    if (isAnimate && i + 1 == count && _animationController) _animationController->BounceTargetPoint(&key->Owner());
    key->SwitchActivity(i < count);
  }
}

void AddKeysInScreenViewExt::InitializeImpl() {
  if (const auto* settings = ChestRoomManager::Instance().ChestRoomSettings().GetExt<AddKeysInScreenSettingsExt>())
    settings->StateInfo->InitializeSelfState(Screen().RewardedKeysButton());
}

void ChestRoomScreenBase::Create() {
  PopupBase::Create();
  // Both lists end up in one controller, so their extensions are created, initialized and disposed
  // together.
  _exts.AddExts(_ext1);
  _exts.AddExts(_ext2);
  _exts.Create();
  for (size_t i = 0; i < _chestRoomElements.size(); ++i) {
    // Follows the order of _chestRoomElements, so reordering that list changes the order of
    // appearance.
    _chestRoomElements[i]->Index = int(i);  // by which they appear one after the other
    _chestRoomElements[i]->OnButtonDownEvent.Add(this, &ChestRoomScreenBase::ChestPressed);
  }
  ChestRoomManager& room = ChestRoomManager::Instance();
  // Added once here and not at each showing, which would make one opened chest call the handlers
  // several times.
  room.OnOpenSlotEvent.Add(this, &ChestRoomScreenBase::ChestOpened);
  room.OnAddSlotsEvent.Add(this, &ChestRoomScreenBase::SlotsAdded);
  room.OnBaseSlotsIsOver.Add(this, &ChestRoomScreenBase::BaseSlotsOver);
  room.OnAdditionalSlotsIsOver.Add(this, &ChestRoomScreenBase::AdditionalSlotsOver);
  _continueButton->onClick.Add(this, &ChestRoomScreenBase::CloseRoom);
  _noThanksButton->onClick.Add(this, &ChestRoomScreenBase::CloseRoom);
  _rewardedKeysButton->OnSuccessEvent.Add(this, &ChestRoomScreenBase::AddSlots);
  if (_addKeysText) _addKeysText->SetText(_addKeysTextFormat, room.ChestRoomSettings().OpenSlotsCountPerAttempt);
}

void ChestRoomScreenBase::ShowImpl() {
  PopupBase::ShowImpl();
  _exts.Initialize();
  // Has to come before BestReward and RefreshKeys below, as it chooses the best reward and sets
  // the number of slots they read.
  ChestRoomManager::Instance().OpenChestRoom();
  _hasRewardContinueElementsSwitcher.SwitchActivity(false);
  _noRewardContinueElementsSwitcher.SwitchActivity(false);
  // There is none when no attempt was allowed to hold it; the image then stays as it was.
  if (const CommonRewardEntity* best = ChestRoomManager::Instance().BestReward()) {
    _bestRewardImage->SetSprite(best->Reward()->UiInfo().Sprite());
    if (_shouldSetNativeSizeOfBestImage) _bestRewardImage->SetNativeSize();
  }
  _keys->Initialize(this);
  RefreshKeys(true);
}

void ChestRoomScreenBase::HideImpl() {
  PopupBase::HideImpl();
  _keys->Dispose();
  _exts.Dispose();
}

void ChestRoomScreenBase::HideFinishImpl() {
  PopupBase::HideFinishImpl();
  // A screen that was never shown has started no visit, so there is none to finish.
  if (WasShowed()) ChestRoomManager::Instance().FinishChestRoom();
}

void ChestRoomScreenBase::RefreshKeys(bool shouldRefresh) {
  const int count = ChestRoomManager::Instance().CurrentChestData().CanOpenSlotsCount;
  // Wanted when slots were gained. After a chest is opened it is left out, and the spent key is
  // merely switched off in the row.
  if (shouldRefresh) _keys->Refresh(count);
  _canSpendKeysSwitcher.SwitchActivity(count > 0);
  _keys->SetKeysCount(count, false);
}

void ChestRoomScreenBase::ChestPressed(ChestRoomElementBase& chest) {
  // Has to be set before TryOpenSlot, which raises the event that leads to ChestOpened, where the
  // reward is given to this chest.
  _lastPushedElement = &chest;
  ChestRoomManager::Instance().TryOpenSlot();
}
void ChestRoomScreenBase::ChestOpened(CommonRewardEntity& reward) {
  RefreshKeys(false);
  if (_lastPushedElement) _lastPushedElement->SetRewarded(reward);
}

void ChestRoomScreenBase::AddSlots() { ChestRoomManager::Instance().AddSlots(); }
void ChestRoomScreenBase::SlotsAdded() {
  // Undoes what BaseSlotsOver has shown, since there are chests to open again.
  _noThanksShowUiElement->HideElement(0, 0);
  _hasRewardContinueElementsSwitcher.SwitchActivity(false);
  RefreshKeys(true);
}
void ChestRoomScreenBase::BaseSlotsOver() {
  _hasRewardContinueElementsSwitcher.SwitchActivity(true);
  _noThanksShowUiElement->ShowElement();
}
void ChestRoomScreenBase::AdditionalSlotsOver() { _noRewardContinueElementsSwitcher.SwitchActivity(true); }

void ChestRoomScreenBase::CloseRoom() {
  OnComplete.RaiseOnce();
  if (_shouldHideAfterComplete) ClosePopup();
}

void ChestRoomScreen::ShowImpl() {
  ChestRoomScreenBase::ShowImpl();
  // Read after the base has opened the room; before that it would still be the reward of the last
  // visit.
  const CommonRewardEntity* best = ChestRoomManager::Instance().BestReward();
  if (_bestSkinRewardSwitcher)
    _bestSkinRewardSwitcher->SwitchActivity(best && dynamic_cast<const ISkinReward*>(best->Reward()));
  if (_bestRewardFoundSwitcher) _bestRewardFoundSwitcher->SwitchActivity(false);
  _shown.Hear(ChestRoomManager::Instance().OnOpenSlotEvent, this, &ChestRoomScreen::SlotOpened);
}

void ChestRoomScreen::SlotOpened(CommonRewardEntity& reward) {
  // Compares addresses, not contents: the best reward comes from PriorityRewards or
  // InfinityRewards, so an equal entry drawn from DefaultRewards does not count as found.
  if (_bestRewardFoundSwitcher && &reward == ChestRoomManager::Instance().BestReward())
    _bestRewardFoundSwitcher->SwitchActivity(true);
}

}  // namespace game
