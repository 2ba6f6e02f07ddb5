#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/lifecycle/Singleton.h"
#include "core/save/Saved.h"
#include "meta/idle/IdleCard.h"

namespace game {

class IdlePopUp;

class IdleControllerPlayerData : public CorvanelSaveData {
  FIELDS(IdleControllerPlayerData, CorvanelSaveData, LastReceivePassiveIncomeTime, Levels)
 public:
  DateTime LastReceivePassiveIncomeTime;
  SafeDictionary<std::string, int32_t> Levels;  // by the card's type

  void SaveMigrate() override;
};

/// The upgrade cards of the menu, and what the "Moneys" card earns while the player is away.
class IdleController : public Singleton<IdleController> {
 public:
  static constexpr const char* CollectIdlePlacement = "idle_money";
  static constexpr const char* PurchasePlacement = "idle_card";
  static constexpr int AdIncomeMultiplier = 3;

  Event<IdleCard&> OnCardAddLevel;
  Event<> UpdateCardsEvent;

  /// By their places.
  const std::vector<std::unique_ptr<IdleCard>>& Cards() const { return _idleCards; }
  const IdleConfig& GameData() const { return *_gameData; }
  bool CanSpendMoneyToAnyCard() const { return _canSpendMoneyToAnyCard; }

  int GetIdleLevel(std::string_view type) const;
  IdleLevelInfo GetIdleInfo(std::string_view type) const;
  bool IsEnoughMoneyToUnlock(const IdleCardConfig& config, int level) const;

  /// Whatever the player can buy may have changed.
  void UpdateCards();
  void CardAddLevel(IdleCard& card);
  void BuyCard(int price, const std::string& cardName);

  /// Since the last time that something was collected.
  TimeSpan TimeAway() const;
  /// Nothing for less than 3 minutes, then once, and from an hour on for each hour of at most a day.
  int CalculatePassiveIncome(int moneyIdleLevel) const;
  /// Enough to greet the player with: before an hour has passed it would come again and again.
  bool IsIncomeDue() const;
  /// Offers the income, if there is any.
  void CheckIdlePopup();
  void CollectMoneys(int multiplier);

  void Initialize() override;

 protected:
  void DestroyImpl() override;

 private:
  void CreateCards();
  void OfferForAdvert();
  void TryBuyCard(IdleCard& card);
  void CollectIdleMoney(int money);
  void HideIdlePopup();
  void CollectIncreased();

  Ref<IdleConfig> _gameData;
  Saved<IdleControllerPlayerData> _saveData;
  std::vector<std::unique_ptr<IdleCard>> _idleCards;
  std::vector<std::unique_ptr<IdleControllerExt>> _ownExts;
  ExtController<IdleControllerExt> _exts{this};
  Ref<IdlePopUp> _idlePopUp;
  int _lastUpgradedCardIndex = 0;
  int _currentIncome = 0;
  DateTime _lastOpenByAdsDate;
  bool _canSpendMoneyToAnyCard = false;
};

}  // namespace game
