/*
 * Runs a visit to the chest room: the rewards of each attempt are drawn up beforehand, the keys
 * are taken, and then one reward is handed out for each chest opened. OpenChestRoom fills
 * _currentChestData, TryOpenSlot and AddSlots work on it, and FinishChestRoom empties it. Whenever
 * the number of chests still to open changes, it is copied to the save, from which the next
 * Initialize pays back a visit that was cut short.
 */
#include "meta/chests/ChestRoomManager.h"

#include "core/config/GameConfigsProvider.h"
#include "resources/currencies/Currencies.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(ChestRoomSaveData)

// ---- One visit

bool ChestRoomChestData::AddSlots() {
  if (AttemptsLeft <= 0) return false;
  CanOpenSlotsCount += _addSlotsCount;
  // Also moves GetReward on to the next list: with 2 attempts at the start its index is 2 - 2 = 0
  // before this and 2 - 1 = 1 after it.
  --AttemptsLeft;
  return true;
}

CommonRewardEntity* ChestRoomChestData::GetReward() {
  // Keys that were left when more were taken belong to an earlier list.
  for (int attempt = _startAttempsCount - AttemptsLeft; attempt >= 0; --attempt) {
    if (attempt >= int(_chestRewards.size()) || _chestRewards[size_t(attempt)].empty()) continue;
    auto& rewards = _chestRewards[size_t(attempt)];
    const int place = ListUtills::GetRandomIndex(rewards);
    CommonRewardEntity* reward = rewards[size_t(place)];
    rewards.erase(rewards.begin() + place);
    return reward;
  }
  return nullptr;
}

// ---- The room

void ChestRoomManager::Initialize() {
  _chestRoomSettings = GameConfigsProvider::Instance().GetConfig<game::ChestRoomSettings>();
  _saveData.Load();
  // Settings that create no entity are passed over here. _ownExts keeps each entity alive, as
  // _exts is only given a reference.
  for (const auto& settings : _chestRoomSettings->Exts())
    if (const auto* creator = dynamic_cast<const ChestRoomSettingsExt::ICreateEntityExt*>(settings.get()))
      _exts.AddExt(*_ownExts.emplace_back(creator->CreateEntity()));
  _exts.Create();
  MarkSkins(_chestRoomSettings->DefaultRewards);
  MarkSkins(_chestRoomSettings->PriorityRewards);
  MarkSkins(_chestRoomSettings->InfinityRewards);
  // Needs the loaded save, so it has to stay behind Load.
  ReturnPaidKeys();
  Singleton::Initialize();
}

void ChestRoomManager::DestroyImpl() {
  _exts.Dispose();
  Singleton::DestroyImpl();
}

void ChestRoomManager::MarkSkins(std::vector<CommonRewardEntity>& rewards) {
  for (const CommonRewardEntity& reward : rewards) {
    const auto* skin = dynamic_cast<const ISkinReward*>(reward.Reward());
    SkinRewardEntity* entity = skin ? skin->SkinEntity(0) : nullptr;
    if (!entity) continue;
    // A skin that is listed twice, say in DefaultRewards and PriorityRewards, keeps its first
    // mark.
    if (entity->Exts().Contains<ChestRoomSkinEntityExt>())
      log::Error("CONTAINS!!!! {}", skin->FileName());
    else
      entity->Exts().AddExt(*_marks.emplace_back(std::make_unique<ChestRoomSkinEntityExt>()));
  }
}

// The game ended during a visit: each chest that stayed closed is worth its key.
void ChestRoomManager::ReturnPaidKeys() {
  // The count is cleared as it is read, so a second call pays nothing. Of 3 chests with one
  // opened, 2 keys come back.
  if (const int keys = std::exchange(_saveData->PaidSlots, 0); keys > 0)
    KeysCurrencyHandler::Instance().AddResource(keys, ResourceChangeInfo::At(Placement));
}

bool ChestRoomManager::CanShowScreen() const {
  return KeysCurrencyHandler::Instance().IsEnoughCurrency(_chestRoomSettings->CurrencyForOpenRoom);
}

void ChestRoomManager::OpenChestRoom() {
  const game::ChestRoomSettings& settings = *_chestRoomSettings;
  if (settings.ShouldControlBanner) AdvertisementManager::Instance().HideBanner();

  const int attempts = settings.UnlockAttempts + 1;
  std::vector<std::vector<CommonRewardEntity*>> rewards;
  _bestReward = nullptr;
  // How many attempts may still hold the best reward. With UnlockAttempts 2 and a minimum of 0 it
  // starts at 3: the first two attempts are left to chance, and the third, if still needed, counts
  // down to 0 and must take it. With a minimum of 2 it starts at 1, so the third takes it for
  // certain.
  int remaining = attempts - settings.BestRewardAttemptIndexMin;
  for (int i = 0; i < attempts; ++i) {
    const int count = i == 0 ? settings.StartOpenSlotsCount : settings.OpenSlotsCountPerAttempt;
    const bool canHoldBest = i >= settings.BestRewardAttemptIndexMin && !_bestReward;
    const bool holdsBest = canHoldBest && (--remaining <= 0 || Random::Range(0, 2) == 0);
    ChestRoomRewardsReturnData data;
    settings.GetRewards(data, holdsBest, count);
    if (holdsBest) _bestReward = data.bestReward;
    rewards.push_back(std::move(data.rewards));
  }

  SpendChestRoomCurrency();
  // UnlockAttempts goes in twice, as the attempts left and as the start they are measured from, so
  // GetReward begins with list 0.
  _currentChestData = {settings.StartOpenSlotsCount, settings.UnlockAttempts, settings.OpenSlotsCountPerAttempt,
                       settings.UnlockAttempts, std::move(rewards)};
  RememberSlots();
}

void ChestRoomManager::SpendChestRoomCurrency() {
  KeysCurrencyHandler& keys = KeysCurrencyHandler::Instance();
  SpendInfo info;
  // Of 7 keys at a price of 3 this takes either 7 or 3; StartOpenSlotsCount sets the number of
  // chests in both cases.
  info.Value = _chestRoomSettings->ShouldSpendAllCurrency ? keys.Balance() : _chestRoomSettings->CurrencyForOpenRoom;
  info.ChangeInfo = {Placement, SpendPurpose, ""};
  keys.TrySpend(info);
}

void ChestRoomManager::TryOpenSlot() {
  if (_currentChestData.CanOpenSlotsCount <= 0) return;
  // Drawn before the slot is taken off, so a draw that finds nothing costs no slot.
  CommonRewardEntity* reward = _currentChestData.GetReward();
  if (!reward) return;
  --_currentChestData.CanOpenSlotsCount;
  // Has to precede the event: once the reward is handed out, its chest must no longer count as one
  // to be paid back.
  RememberSlots();
  OnOpenSlotEvent(*reward);
  if (_currentChestData.CanOpenSlotsCount > 0) return;
  _currentChestData.AttemptsLeft > 0 ? OnBaseSlotsIsOver() : OnAdditionalSlotsIsOver();
}

void ChestRoomManager::AddSlots() {
  if (!_currentChestData.AddSlots()) return;
  RememberSlots();
  OnAddSlotsEvent();
}

void ChestRoomManager::FinishChestRoom() {
  // With no slots left to remember, chests that the player chose to leave closed are not paid back
  // later.
  _currentChestData = {};
  RememberSlots();
  if (_chestRoomSettings->ShouldControlBanner) AdvertisementManager::Instance().ShowBanner("");
}

// ---- Skins

void CollectSkinEntityExt::InitializeImpl() {
  _heard.Hear(Manager().OnRewardCollected, this, &CollectSkinEntityExt::Collected);
}
void CollectSkinEntityExt::Collected(CommonRewardEntity& reward) {
  if (const auto* skin = dynamic_cast<const ISkinReward*>(reward.Reward()))
    if (SkinRewardEntity* entity = skin->SkinEntity(0)) entity->Use();
}

}  // namespace game
