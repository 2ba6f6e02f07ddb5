#pragma once
#include "core/collections/ListUtills.h"
#include "resources/rewards/CommonRewardEntity.h"
#include "screens/actions/MultiButtonStateInfo.h"

namespace game {

class ChestRoomEntityExt;

/// A further rule of the chest room.
class ChestRoomSettingsExt : public Object {
  FIELDS(ChestRoomSettingsExt, Object)
 public:
  /// One that has something to do while the game runs.
  struct ICreateEntityExt {
    virtual ~ICreateEntityExt() = default;
    virtual std::unique_ptr<ChestRoomEntityExt> CreateEntity() const = 0;
  };
};

/// How more keys are had in the room.
class AddKeysInScreenSettingsExt : public ChestRoomSettingsExt {
  FIELDS(AddKeysInScreenSettingsExt, ChestRoomSettingsExt, StateInfo)
 public:
  Needed<MultiButtonStateInfo> StateInfo;
};
/// A skin from a chest is put on, also one that the player had.
class CollectSkinSettingsExt : public ChestRoomSettingsExt, public ChestRoomSettingsExt::ICreateEntityExt {
  FIELDS(CollectSkinSettingsExt, ChestRoomSettingsExt)
 public:
  std::unique_ptr<ChestRoomEntityExt> CreateEntity() const override;
};

struct ChestRoomRewardsReturnData {
  std::vector<CommonRewardEntity*> rewards;
  CommonRewardEntity* bestReward = nullptr;
};

class ChestRoomSettings : public Asset {
  FIELDS(ChestRoomSettings, Asset, BaseRewards, FirstPriorityBestRewards, InfinityCollectionBestRewards, DefaultRewards,
         PriorityRewards, InfinityRewards, ShouldSpendAllCurrency, CurrencyForOpenRoom, StartOpenSlotsCount,
         OpenSlotsCountPerAttempt, UnlockAttempts, BestRewardAttemptIndexMin, ClosedElementSprite, ShouldControlBanner,
         ShouldUseNewSkin, _exts)
 public:
  // Of earlier versions.
  std::vector<Ref<RewardSO>> BaseRewards, FirstPriorityBestRewards, InfinityCollectionBestRewards;

  mutable std::vector<CommonRewardEntity> DefaultRewards;
  mutable std::vector<CommonRewardEntity> PriorityRewards;  // the best one, while the player lacks any of them
  mutable std::vector<CommonRewardEntity> InfinityRewards;  // and then
  bool ShouldSpendAllCurrency = true;
  int32_t CurrencyForOpenRoom = 3;
  int32_t StartOpenSlotsCount = 3;
  int32_t OpenSlotsCountPerAttempt = 3;
  int32_t UnlockAttempts = 2;             // beyond the first
  int32_t BestRewardAttemptIndexMin = 2;  // the first attempt that may hold the best reward
  Ref<engine::Sprite> ClosedElementSprite;
  bool ShouldControlBanner = false;
  bool ShouldUseNewSkin = true;

  const std::vector<std::unique_ptr<ChestRoomSettingsExt>>& Exts() const { return _exts; }
  template <class T>
  T* GetExt() const {
    return ListUtills::GetTElement<T>(_exts);
  }
  template <class T>
  bool TryGetExt(T*& ext) const {
    return ext = GetExt<T>();
  }

  /// Draws so many; the first one is the best reward when it is wanted.
  void GetRewards(ChestRoomRewardsReturnData& data, bool shouldGetBest, int count) const;

  void OnLoaded() override;

 private:
  CommonRewardEntity* BestReward() const;
  std::vector<std::unique_ptr<ChestRoomSettingsExt>> _exts;
};

}  // namespace game
