/*
 * Declares the saved levels, the model that carries one card to its view, and the manager that
 * keeps both in step. Views read Models() after OnRefreshEvent and answer with TryBuy on a model,
 * which the manager hears. The save is the source of truth: level, price, value, state and texts
 * in a model are overwritten by each Refresh.
 */
#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/save/Saved.h"
#include "meta/idleProgression/IdleProgressionConfig.h"
#include "meta/offline/OfflineRewardEntity.h"

namespace game {

struct ProgressionSaveInfo {
  VALUE(ProgressionSaveInfo, LevelOffset, RealLevel)
  int32_t LevelOffset = 0;  // what resets have taken
  // Grows with each upgrade and is not lowered by a reset, which moves LevelOffset instead.
  int32_t RealLevel = 0;
  // The level for prices and values: 12 real levels with an offset of 10 give 2.
  int Level() const { return RealLevel - LevelOffset; }
};

class IdleProgressionManagerSaveData : public CorvanelSaveData {
  FIELDS(IdleProgressionManagerSaveData, CorvanelSaveData, ProgressionInfos, PriceMultiplier)
 public:
  std::map<IdleProgressionType, ProgressionSaveInfo> ProgressionInfos;
  // The product of the multipliers of all resets so far, applied to the price of every card.
  float PriceMultiplier = 1;

  void SaveMigrate() override;
};

/// One card as views show it.
class IdleProgressionUiModel : public Object {
 public:
  explicit IdleProgressionUiModel(IdleProgressionConfigInfoBase& config, int index) : Config(&config), Index(index) {}

  Event<IdleProgressionUiModel&> TryBuyEvent;
  // Raised before the level goes up; OnUpgradeEvent of the manager comes after.
  Event<> SuccessUpgradeEvent;

  Ref<IdleProgressionConfigInfoBase> Config;
  // The place in Models(), by which the manager finds the card upgraded last. It stays when the
  // config is replaced.
  const int Index;
  // None until the first refresh. TryBuy goes by it, so it decides between paying, a video and a
  // failure.
  IdleProgressionCardState State = IdleProgressionCardState::None;
  std::string PriceText;
  std::string LevelTextFormat, LevelTextValue;
  std::string ValueTextFormat, ValueTextValue;
  float Value = 0;
  // Includes the multiplier of the resets, and is the very amount that gets paid. 0 at the top.
  float Price = 0;
  int Level = 0;
  // The view that was set up last for this model.
  Ref<IdleProgressionUiElement> UiElement;

  void TryBuy() { TryBuyEvent(*this); }
  void InvokeSuccessUpgrade() { SuccessUpgradeEvent(); }
};

// The part of the manager that the cards on a screen need, so they can work with another one.
struct IIdleProgressionManager {
  virtual ~IIdleProgressionManager() = default;
  virtual Event<>& OnRefreshEvent() = 0;
  virtual const std::vector<std::unique_ptr<IdleProgressionUiModel>>& Models() const = 0;
  virtual void Refresh() = 0;
};

/// Upgrades with prices and values on curves, paid in one or two ways, now and then for a video. A reset takes the
/// levels back and makes all dearer.
class IdleProgressionManager : public Singleton<IdleProgressionManager>,
                               public IIdleProgressionManager,
                               public IOfflineController {
 public:
  static constexpr const char* Placement = "idle_card";

  // Comes after the refresh, so the models already show the new level.
  Event<IdleProgressionType, float> OnUpgradeEvent;  // with the new value
  Event<IdleProgressionUiModel&> OnFailureUpgradeEvent;

  Event<>& OnRefreshEvent() override { return _onRefreshEvent; }
  const std::vector<std::unique_ptr<IdleProgressionUiModel>>& Models() const override { return _models; }
  void Refresh() override;
  /// Now, and once more at the end of the frame for all who ask meanwhile.
  void RequestRefresh();
  double OfflineIncomeInMinute() const override { return double(GetProgressValue(IdleProgressionType::PassiveIncome)); }

  // True if some card can be paid for now. CanUpgradeAnyCard is also true for a card that is
  // offered for a video.
  bool CanSpendMoneyToAnyCard() const { return _canSpendMoneyToAnyCard; }
  bool CanUpgradeAnyCard() const { return _canUpgradeAnyCard; }
  // Null when the config has no offline rewards, and before PostInitialize.
  game::OfflineRewardEntity* OfflineRewardEntity() const { return _offlineRewardEntity.get(); }

  /// A new card, or another one in the place of its type.
  void SetIdleInfo(IdleProgressionConfigInfoBase& info, bool withRefresh);
  // Null for a type without a card, like GetModelInfo.
  const IdleProgressionConfigInfoBase* ConfigInfo(IdleProgressionType type) const;
  IdleProgressionUiModel* GetModelInfo(IdleProgressionType type) const;
  /// 0 when there is no such card.
  float GetProgressValue(IdleProgressionType type) const;
  void IncreaseLevel(IdleProgressionType type);
  void ResetLevels();
  void ResetLevelToZero(IdleProgressionType type);
  bool IsEnoughMoneyToUnlock(const std::string& currencyType, double price) const;
  // shouldIgnoreAd is only an output. It tells a card that a video could open from one that it
  // could not.
  bool CanBuy(const IdleProgressionConfigInfoBase& config, float price, bool& shouldIgnoreAd) const;

  void Initialize() override;

 protected:
  void PostInitialize() override;
  void DestroyImpl() override;

 private:
  ProgressionSaveInfo SaveInfo(IdleProgressionType type) const;
  void Follow(const IdleProgressionConfigInfoBase& config);
  void RefreshModel(IdleProgressionUiModel& model);
  void OfferForAdverts();
  std::string PriceText(const IdleProgressionUiModel& model) const;
  std::string ValueText(const IdleProgressionConfigInfoBase& config, float value) const;
  void TryBuy(IdleProgressionUiModel& model);
  void PaySecond(IdleProgressionUiModel& model, const SpendInfo& payment);
  void Bought(IdleProgressionUiModel& model);
  void Upgraded(IdleProgressionUiModel& model);
  void Failed(IdleProgressionUiModel& model);
  void OpenRefresh();

  Event<> _onRefreshEvent;
  Ref<IdleProgressionConfig> _config;
  Saved<IdleProgressionManagerSaveData> _saveData;
  // Held by pointer, so a model keeps its address when the vector grows; views and pending
  // payments refer to it.
  std::vector<std::unique_ptr<IdleProgressionUiModel>> _models;
  // Levels paid for since the last video, by type. Not saved, so each start begins with a full
  // count.
  std::map<IdleProgressionType, int> _paidInARow;
  std::unique_ptr<game::OfflineRewardEntity> _offlineRewardEntity;
  int _lastUpgradedCardIndex = 0;
  // Not saved either, so the wait between videos is counted within one run.
  DateTime _lastOpenByAdsDate;
  bool _canSpendMoneyToAnyCard = false;
  bool _canUpgradeAnyCard = false;
  // False from the first request in a frame until OpenRefresh.
  bool _canRefresh = true;
};

}  // namespace game
