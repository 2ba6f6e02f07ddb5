#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/CorvanelSaveData.h"
#include "core/save/Saved.h"
#include "meta/chests/ChestRoomSettings.h"
#include "skins/SkinRewardEntity.h"

namespace game {

class ChestRoomManager;

class ChestRoomEntityExt : public HostExt<ChestRoomManager> {
 public:
  ChestRoomManager& Manager() const { return *Host(); }
};
class CollectSkinEntityExt : public ChestRoomEntityExt {
 protected:
  void InitializeImpl() override;

 private:
  void Collected(CommonRewardEntity& reward);
};

/// Marks a skin that may lie in a chest.
class ChestRoomSkinEntityExt : public SkinEntityExt {};

/// One visit: a list of rewards for each attempt, of which every chest takes one by chance.
struct ChestRoomChestData {
  int CanOpenSlotsCount = 0;
  int AttemptsLeft = 0;
  int _addSlotsCount = 0;
  int _startAttempsCount = 0;
  std::vector<std::vector<CommonRewardEntity*>> _chestRewards;

  bool AddSlots();
  /// None when there is nothing left to draw.
  CommonRewardEntity* GetReward();
};

class ChestRoomSaveData : public CorvanelSaveData {
  FIELDS(ChestRoomSaveData, CorvanelSaveData, PaidSlots)
 public:
  int32_t PaidSlots = 0;  // chests of the visit under way that are still to be opened
};

/// The room of chests after a won level, to be entered with keys.
class ChestRoomManager : public Singleton<ChestRoomManager> {
 public:
  static constexpr const char* Placement = "chest_room";
  static constexpr const char* SpendPurpose = "chest_room_open_chest";

  /// The moment to hand it out.
  Event<CommonRewardEntity&> OnOpenSlotEvent;
  Event<CommonRewardEntity&> OnRewardCollected;
  Event<> OnBaseSlotsIsOver;        // more can be had
  Event<> OnAdditionalSlotsIsOver;  // that was all
  Event<> OnAddSlotsEvent;

  const game::ChestRoomSettings& ChestRoomSettings() const { return *_chestRoomSettings; }
  /// Somewhere in this visit.
  CommonRewardEntity* BestReward() const { return _bestReward; }
  const ChestRoomChestData& CurrentChestData() const { return _currentChestData; }
  bool CanShowScreen() const;

  /// Takes the keys.
  void OpenChestRoom();
  void TryOpenSlot();
  /// Draws without a key.
  void AddRewardToPlayer(CommonRewardEntity*& reward) { reward = _currentChestData.GetReward(); }
  void AddSlots();
  void RewardCollected(CommonRewardEntity& reward) { OnRewardCollected(reward); }
  void FinishChestRoom();

  void Initialize() override;

 protected:
  void PostInitialize() override { _exts.Initialize(); }
  void DestroyImpl() override;
  virtual void SpendChestRoomCurrency();

 private:
  void MarkSkins(std::vector<CommonRewardEntity>& rewards);
  void ReturnPaidKeys();
  void RememberSlots() { _saveData->PaidSlots = _currentChestData.CanOpenSlotsCount; }

  Ref<game::ChestRoomSettings> _chestRoomSettings;
  Saved<ChestRoomSaveData> _saveData;
  CommonRewardEntity* _bestReward = nullptr;  // of the settings
  ChestRoomChestData _currentChestData;
  std::vector<std::unique_ptr<ChestRoomEntityExt>> _ownExts;
  ExtController<ChestRoomEntityExt> _exts{this};
  std::vector<std::unique_ptr<ChestRoomSkinEntityExt>> _marks;
};

}  // namespace game
