#include "meta/idle/IdleController.h"

#include "audio/AudioUtils.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/EarlierStorage.h"
#include "core/time/CommonDateManager.h"
#include "core/utils/TextFormat.h"
#include "feedback/HapticManager.h"
#include "meta/idle/IdlePopUp.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/currencies/Currencies.h"
#include "resources/rewards/RewardAnimationInfo.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(IdleControllerPlayerData)

IdleCardUpdateData IdleCardDynamicData::GetUpdateData() const {
  return {state, level + 1,
          state == IdleCardStates::LockedMax ? "MAX"
          : state == IdleCardStates::ADS     ? "FREE"
                                             : ToText(price)};
}

bool IdleCard::TryBuyCard() {
  if (dynamicData.state != IdleCardStates::Unlocked && dynamicData.state != IdleCardStates::ADS) return false;
  TryBuyCardEvent(*this);
  return true;
}

void IdleControllerPlayerData::SaveMigrate() {
  for (const char* type : {IdleTypes::IdleMoneys, IdleTypes::Force, IdleTypes::Speed})
    if (const int level = EarlierStorage::Get(fmt::format("idle_level_{}", type), 0)) Levels[type] = level;
  LastReceivePassiveIncomeTime = EarlierStorage::Get("last_receive_income_time", LastReceivePassiveIncomeTime);
}

void IdleController::Initialize() {
  _gameData = GameConfigsProvider::Instance().GetConfig<IdleConfig>();
  _saveData.Load();
  if (DateTime& received = _saveData->LastReceivePassiveIncomeTime; received == DateTime())
    received = CommonDateManager::Instance().Now();  // nobody was away since the year 1
  for (const auto& ext : _gameData->Exts)
    if (auto* maker = dynamic_cast<ICreateIdleConfigExt*>(ext.get())) _ownExts.push_back(maker->CreateExt());
  _exts.AddExts(_ownExts);
  _exts.Create();
  CreateCards();
  _exts.Initialize();
  UpdateCards();
  CoinsCurrencyHandler::Instance().UpdateBalance().Add(this, [this](const CurrencyUpdateData&) { UpdateCards(); });
  AdvertisementManager::Instance().IsVideoAdAvailable.OnValueChangedEvent += {this, [this](bool) { UpdateCards(); }};
}

void IdleController::DestroyImpl() { _exts.Dispose(); }

void IdleController::CreateCards() {
  _idleCards.resize(_gameData->idleCardConfigs.size());
  for (const IdleCardConfig& config : _gameData->idleCardConfigs) {
    auto card = std::make_unique<IdleCard>();
    card->staticData = {config.idleType,
                        config.cardIcon,
                        config.disabledCardIcon,
                        config.name,
                        _gameData->LevelFormatText,
                        config.analyticsName,
                        config.positionIndex,
                        config.effectUpgradeUi,
                        config.effectUpgradeIngame};
    card->TryBuyCardEvent.Add(this, &IdleController::TryBuyCard);
    _idleCards[size_t(config.positionIndex)] = std::move(card);
  }
}

// ---- Levels and prices

int IdleController::GetIdleLevel(std::string_view type) const {
  const auto known = _saveData->Levels.find(std::string(type));
  return known == _saveData->Levels.end() ? 0 : std::clamp(known->second, 0, _gameData->GetIdleConfig(type)->maxLevel);
}
IdleLevelInfo IdleController::GetIdleInfo(std::string_view type) const {
  return _gameData->GetIdleLevelInfo(type, GetIdleLevel(type));
}
bool IdleController::IsEnoughMoneyToUnlock(const IdleCardConfig& config, int level) const {
  return CoinsCurrencyHandler::Instance().IsEnoughCurrency(config.Price(level));
}

void IdleController::UpdateCards() {
  _canSpendMoneyToAnyCard = false;
  for (const auto& card : _idleCards) {
    const IdleCardConfig& config = *_gameData->GetIdleConfig(card->staticData.type);
    const int level = GetIdleLevel(config.idleType);
    if (config.IsMaxLevel(level)) {
      card->dynamicData.Set(IdleCardStates::LockedMax, config.maxLevel - 1, 0);
      continue;
    }
    const bool canBuy = IsEnoughMoneyToUnlock(config, level + 1);
    _canSpendMoneyToAnyCard |= canBuy;
    card->dynamicData.Set(canBuy ? IdleCardStates::Unlocked : IdleCardStates::Locked, level, config.Price(level + 1));
  }
  OfferForAdvert();
  UpdateCardsEvent();
}

/// One of the cards that are too dear; the last one that was bought comes first.
void IdleController::OfferForAdvert() {
  for (const auto& ext : _ownExts)
    if (const auto* judge = dynamic_cast<const IAdIdleControllerExt*>(ext.get()); judge && !judge->CanShow()) return;
  const TimeSpan passed = CommonDateManager::Instance().Now() - _lastOpenByAdsDate;
  if (passed.TotalSeconds() <= _gameData->TimeBetweenFreeCards) return;
  if (!AdvertisementManager::Instance().IsVideoAdAvailable.Value()) return;
  IdleCard* chosen = nullptr;
  for (const auto& card : _idleCards)
    if (card->dynamicData.state == IdleCardStates::Locked &&
        (!chosen || card->staticData.index == _lastUpgradedCardIndex))
      chosen = card.get();
  if (chosen) chosen->dynamicData.state = IdleCardStates::ADS;
}

// ---- Buying

void IdleController::TryBuyCard(IdleCard& card) {
  if (card.dynamicData.state == IdleCardStates::ADS) {
    AdvertisementManager::Instance().ShowVideo({this,
                                                [this, &card](bool isSuccess) {
                                                  if (!isSuccess) return;
                                                  _lastOpenByAdsDate = CommonDateManager::Instance().Now();
                                                  CardAddLevel(card);
                                                }},
                                               "idle_card_upgrade");
    return;
  }
  // While coins fly to their counter, the card has not heard yet of what was spent.
  const int price = card.dynamicData.price;
  if (card.dynamicData.state == IdleCardStates::Unlocked && CoinsCurrencyHandler::Instance().IsEnoughCurrency(price)) {
    CardAddLevel(card);
    BuyCard(price, card.staticData.headerText);
  } else {
    HapticManager::Instance().Impact(_gameData->failLevelUpImpact);
    AudioUtils::Play(_gameData->failLevelUpCardSound);
  }
}

void IdleController::BuyCard(int price, const std::string& cardName) {
  CoinsCurrencyHandler::Instance().RemoveResource(price, {PurchasePlacement, cardName, ""});
}

void IdleController::CardAddLevel(IdleCard& card) {
  AudioUtils::Play(_gameData->levelUpCardSound);
  HapticManager::Instance().Impact(_gameData->levelUpImpact);
  const std::string& type = card.staticData.type;
  ++_saveData->Levels[type];
  if (type == IdleTypes::IdleMoneys && GetIdleLevel(type) == 1)
    _saveData->LastReceivePassiveIncomeTime = CommonDateManager::Instance().Now();
  _lastUpgradedCardIndex = card.staticData.index;
  OnCardAddLevel(card);
  UpdateCards();
}

// ---- Income of the time away

TimeSpan IdleController::TimeAway() const {
  const CommonDateManager& clock = CommonDateManager::Instance();
  return clock.Now() - clock.Past(_saveData->LastReceivePassiveIncomeTime);
}

int IdleController::CalculatePassiveIncome(int moneyIdleLevel) const {
  if (moneyIdleLevel <= 0) return 0;
  const int income = int(_gameData->GetIdleLevelInfo(IdleTypes::IdleMoneys, moneyIdleLevel).modificator);
  const TimeSpan away = TimeAway();
  if (away.TotalHours() >= 1) return income * int(std::min(away.TotalHours(), 24.0));
  return away.TotalMinutes() >= 3 ? income : 0;
}

bool IdleController::IsIncomeDue() const {
  return TimeAway().TotalHours() >= 1 && CalculatePassiveIncome(GetIdleLevel(IdleTypes::IdleMoneys)) > 0;
}

void IdleController::CheckIdlePopup() {
  const int income = CalculatePassiveIncome(GetIdleLevel(IdleTypes::IdleMoneys));
  if (income <= 0) return;
  _currentIncome = income;
  _idlePopUp = ScreensManager::Instance().ShowPopup<IdlePopUp>();
  if (!_idlePopUp) return;
  _idlePopUp->SetPopUp(income);
  // The popup is the same each time, and its listeners go with its hide.
  _idlePopUp->CollectEvent.Add(this, [this] { CollectMoneys(1); });
  _idlePopUp->CollectIncreaseEvent.Add(this, &IdleController::CollectIncreased);
}

void IdleController::CollectIncreased() {
  AdvertisementManager::Instance().ShowVideo({this,
                                              [this](bool isSuccess) {
                                                if (isSuccess) CollectMoneys(AdIncomeMultiplier);
                                              }},
                                             "idle_popup_collect");
}

void IdleController::CollectMoneys(int multiplier) {
  _saveData->LastReceivePassiveIncomeTime = CommonDateManager::Instance().Now();
  CollectIdleMoney(multiplier * std::exchange(_currentIncome, 0));
}

void IdleController::CollectIdleMoney(int money) {
  HideIdlePopup();
  CommonRewardEntity coins(CoinsCurrencyHandler::Instance().CurrencyData()->DefaultReward, money);
  const ResourceChangeInfo source = ResourceChangeInfo::At(CollectIdlePlacement);
  if (_idlePopUp)
    coins.TryPlayAnimation({RewardCollectType::Immediate, source}, {_idlePopUp->CurrencySpawnPoint(), coins});
  else
    coins.Collect(source);
}

void IdleController::HideIdlePopup() {
  if (_idlePopUp) ScreensManager::Instance().HidePopup(_idlePopUp);
}

}  // namespace game
