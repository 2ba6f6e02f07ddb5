/*
 * Holds one model for each upgrade type, works out its price, value and state from curves, saved
 * levels and the ways of paying, and raises the level once it is paid for or its video has been
 * watched. Changes in spending, conditions or loaded videos lead to Refresh, which rewrites the
 * models and then tells the views through _onRefreshEvent. A tap comes back through the model's
 * TryBuyEvent into TryBuy and, once paid, goes on to Upgraded and IncreaseLevel. Initialize has to
 * run first, as it loads the config and the save that the other methods read.
 */
#include "meta/idleProgression/IdleProgressionManager.h"

#include "audio/AudioSystemUnit.h"
#include "audio/AudioUtils.h"
#include "core/config/GameConfigsProvider.h"
#include "core/save/EarlierStorage.h"
#include "core/time/CommonDateManager.h"
#include "core/time/DelayManager.h"
#include "core/utils/CurveUtils.h"
#include "core/utils/StringUtils.h"
#include "engine/render/particles/ParticleSystem.h"
#include "engine/text/Sprite.h"
#include "feedback/HapticManager.h"
#include "levels/provider/LevelsManager.h"
#include "meta/idleProgression/IdleProgressionUi.h"
#include "resources/currencies/Currencies.h"
#include "resources/rewards/RewardTypes.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(IdleProgressionConfigInfoBase)
REGISTER(IdleProgressionConfig)
REGISTER_AS(IdleProgressionManagerSaveData, "Corvanel.Idle.IdleProgressionManagerSaveData")

bool IdleProgressionConfigInfoBase::IsMaxLevel(int level) const {
  // With a price curve that ends at 20, level 19 can still be bought and level 20 is the top. An
  // infinite card never gets here, however far its curve goes.
  return !IsInfinityProgression && level >= CurveUtils::LastTimeInt(PriceCurve);
}

void IdleProgressionManagerSaveData::SaveMigrate() {
  // The present values are handed over as defaults for keys that the earlier storage does not
  // have.
  PriceMultiplier = EarlierStorage::Get("idle_progression_multiplier", PriceMultiplier);
  ProgressionInfos = EarlierStorage::Get("idle_progression", ProgressionInfos);
}

void IdleProgressionManager::Initialize() {
  _config = GameConfigsProvider::Instance().GetConfig<IdleProgressionConfig>();
  _saveData.Load();
  // The save must be loaded by now, because SetIdleInfo adds missing types to it. The cards come
  // in without a refresh of their own, and the one at the end fills them all.
  for (IdleProgressionConfigInfoBase* info : _config->Configs) SetIdleInfo(*info, false);
  // A video that has just loaded can turn a locked card into an offer.
  AdvertisementManager::Instance().CurrentAdvertisement().OnRewardLoaded.Add(this,
                                                                             &IdleProgressionManager::RequestRefresh);
  Refresh();
}

// The entity asks for the income, and may at once show what came of it.
void IdleProgressionManager::PostInitialize() {
  if (!_config->OfflineConfig) return;
  // The entity gets this manager as its source of income per minute, which is read from the saved
  // levels, so Initialize must have run before.
  _offlineRewardEntity = std::make_unique<game::OfflineRewardEntity>(*_config->OfflineConfig, *this);
  _offlineRewardEntity->Initialize();
}

void IdleProgressionManager::DestroyImpl() {
  if (_offlineRewardEntity) _offlineRewardEntity->Dispose();
}

void IdleProgressionManager::SetIdleInfo(IdleProgressionConfigInfoBase& info, bool withRefresh) {
  // A type has one model at most. A second config for it replaces the first, while the model keeps
  // its address, its index and its count of paid levels.
  if (IdleProgressionUiModel* known = GetModelInfo(info.Type)) {
    known->Config = &info;  // whoever shows it goes on
  } else {
    auto& model = *_models.emplace_back(std::make_unique<IdleProgressionUiModel>(info, int(_models.size())));
    model.TryBuyEvent.Add(this, &IdleProgressionManager::TryBuy);
    // The count starts full, so the first video can be offered before anything has been paid for.
    // With 3 levels between videos it starts at 3, and drops to 0 only after a video.
    _paidInARow[info.Type] = _config->LevelCountBetweenFreeCards;
  }
  // Adds a zero level for a new type and leaves a saved one as it is.
  _saveData->ProgressionInfos.try_emplace(info.Type);
  Follow(info);
  if (withRefresh) Refresh();
}

void IdleProgressionManager::Follow(const IdleProgressionConfigInfoBase& config) {
  // Bound to RequestRefresh and not to Refresh, so that many changes in one frame do not each work
  // out all the cards.
  const Callback<> refresh(this, &IdleProgressionManager::RequestRefresh);
  for (SpendSettingsBase* settings : {config.SpendSettings.Get(), config.SpendSettingsWithoutAdSpending.Get()}) {
    if (!settings) continue;
    Event<>& changed = settings->Implementation().OnSpendImplRefresh();
    changed.Remove(refresh);  // another card may be paid with the same
    changed.Add(refresh);
  }
  CommonConditionsUtils::AddListener(config.Conditions, refresh);
}

// ---- Levels

IdleProgressionUiModel* IdleProgressionManager::GetModelInfo(IdleProgressionType type) const {
  const auto found =
      std::find_if(_models.begin(), _models.end(), [&](const auto& model) { return model->Config->Type == type; });
  return found == _models.end() ? nullptr : found->get();
}
const IdleProgressionConfigInfoBase* IdleProgressionManager::ConfigInfo(IdleProgressionType type) const {
  const IdleProgressionUiModel* model = GetModelInfo(type);
  return model ? model->Config.Get() : nullptr;
}
ProgressionSaveInfo IdleProgressionManager::SaveInfo(IdleProgressionType type) const {
  // Looked up without inserting: a type that was never saved reads as level 0 and the save stays
  // unchanged.
  const auto found = _saveData->ProgressionInfos.find(type);
  return found == _saveData->ProgressionInfos.end() ? ProgressionSaveInfo() : found->second;
}
float IdleProgressionManager::GetProgressValue(IdleProgressionType type) const {
  const IdleProgressionConfigInfoBase* config = ConfigInfo(type);
  // Worked out from the saved level and not taken from the model, so it is right even before the
  // next refresh.
  return config ? config->Value(SaveInfo(type).Level()) : 0;
}

void IdleProgressionManager::IncreaseLevel(IdleProgressionType type) {
  // The top is not checked here, that is up to the caller. A type without a card still gets its
  // level and its event, with the value 0.
  ++_saveData->ProgressionInfos[type].RealLevel;
  if (const IdleProgressionConfigInfoBase* config = ConfigInfo(type)) {
    HapticManager::Instance().Impact(config->UpdrageImpact);
    AudioUtils::Play(config->UpgradeAudio);
  }
  // Refreshed before the event, so that its listeners find the models at the new level.
  Refresh();
  OnUpgradeEvent(type, GetProgressValue(type));
}

void IdleProgressionManager::ResetLevels() {
  for (const auto& model : _models) {
    ProgressionSaveInfo& info = _saveData->ProgressionInfos[model->Config->Type];
    // Moves the offset so that Level() gives ResetLevel, while RealLevel goes on counting. With
    // RealLevel 12 and ResetLevel 2 the offset becomes 10 and the level 2. With RealLevel 1 and
    // ResetLevel 3 it becomes -2, which lifts the card to 3.
    info.LevelOffset = info.RealLevel - model->Config->ResetLevel;
  }
  const int completed = LevelsManager::Instance().Provider().Save().CompletedLevelsCount.Value();
  // Resets multiply up: one of 1.5 and a later one of 2 make prices three times as high.
  _saveData->PriceMultiplier *= _config->PriceMultiplierForIndex(completed);
  Refresh();
}

// Ignores the card's ResetLevel and leaves the price multiplier alone.
void IdleProgressionManager::ResetLevelToZero(IdleProgressionType type) {
  ProgressionSaveInfo& info = _saveData->ProgressionInfos[type];
  info.LevelOffset = info.RealLevel;
  Refresh();
}

// ---- What can be bought

bool IdleProgressionManager::IsEnoughMoneyToUnlock(const std::string& currencyType, double price) const {
  // Any currency but the main one gives false, whatever the player owns.
  return currencyType == RewardTypes::CurrencyMain && CoinsCurrencyHandler::Instance().IsEnoughCurrency(price);
}

bool IdleProgressionManager::CanBuy(const IdleProgressionConfigInfoBase& config, float price,
                                    bool& shouldIgnoreAd) const {
  SpendSettingsBase* second = config.SpendSettingsWithoutAdSpending;
  // shouldIgnoreAd tells the caller that a video would not help. It is written on every call, and
  // a second payment that can't be made sets it.
  shouldIgnoreAd = second && !second->CanSpendValue(double(price));
  // When just the first payment or a condition is missing, shouldIgnoreAd stays false, and the
  // card may be offered for a video.
  if (shouldIgnoreAd || !config.SpendSettings->CanSpendValue(double(price)) ||
      !CommonConditionsUtils::IsConditionsSuccess(config.Conditions))
    return false;
  const int own = SaveInfo(config.Type).RealLevel;
  // Real levels are compared, so resets do not loosen or tighten the limit. With LevelDiff 2 and
  // MinLevel 3, a card at 5 waits while the other is at 3, but a card at 2 may go on with the
  // other at 0.
  for (const IdleRestrictDiffInfo& restriction : config.RestrictInfos)
    if (own - SaveInfo(restriction.WithType).RealLevel >= restriction.LevelDiff && own >= restriction.MinLevel)
      shouldIgnoreAd = true;
  return !shouldIgnoreAd;
}

void IdleProgressionManager::RequestRefresh() {
  if (!_canRefresh) return;
  // Closed before refreshing, so a request made by a listener during the refresh is dropped and
  // does not start another inside it. OpenRefresh makes up for the dropped ones.
  _canRefresh = false;
  Refresh();
  DelayManager::Instance().ExecuteInEndOnFrame({this, &IdleProgressionManager::OpenRefresh});
}
void IdleProgressionManager::OpenRefresh() {
  _canRefresh = true;
  Refresh();
}

void IdleProgressionManager::Refresh() {
  _canSpendMoneyToAnyCard = _canUpgradeAnyCard = false;
  for (const auto& model : _models) RefreshModel(*model);
  // The order matters: offers are picked from the cards found Locked, and the price text depends
  // on whether a card has become an offer. Views are told last, when everything is filled in.
  OfferForAdverts();
  for (const auto& model : _models) model->PriceText = PriceText(*model);
  _onRefreshEvent();
}

void IdleProgressionManager::RefreshModel(IdleProgressionUiModel& model) {
  const IdleProgressionConfigInfoBase& config = *model.Config;
  const ProgressionSaveInfo save = SaveInfo(config.Type);
  model.Level = save.Level();
  model.Value = config.Value(model.Level);
  // At the top the price stays 0, as the curve has nothing more to ask.
  model.Price = 0;
  if (config.IsMaxLevel(model.Level)) {
    model.State = IdleProgressionCardState::LockedMax;
  } else {
    model.Price = config.Price(model.Level, _saveData->PriceMultiplier);
    bool shouldIgnoreAd = false;
    const bool canBuy = CanBuy(config, model.Price, shouldIgnoreAd);
    model.State = canBuy           ? IdleProgressionCardState::Unlocked
                  : shouldIgnoreAd ? IdleProgressionCardState::LockedWithoutAdSpending
                                   : IdleProgressionCardState::Locked;
    _canSpendMoneyToAnyCard |= canBuy;
    _canUpgradeAnyCard |= canBuy;
  }
  model.ValueTextFormat = config.ValueTextFormat;
  model.ValueTextValue = ValueText(config, model.Value);
  model.LevelTextFormat = _config->LevelFormatText;
  // Levels count from 0 but are shown from 1. With RealLevel 12 and an offset of 10 the card shows
  // 13 or 3, depending on the config.
  model.LevelTextValue = ToText((_config->ShowRealLevelNumber ? save.RealLevel : model.Level) + 1);
}

void IdleProgressionManager::OfferForAdverts() {
  const TimeSpan passed = CommonDateManager::Instance().Now() - _lastOpenByAdsDate;
  // A time of 0 or less means no waiting between videos.
  const bool isTime = _config->TimeBetweenFreeCards <= 0 || passed.TotalSeconds() > _config->TimeBetweenFreeCards;
  if (!isTime || !AdvertisementManager::Instance().IsVideoAdAvailable.Value()) return;
  for (const auto& model : _models) {
    // With LastUpgraded only one card can be offered, the first one until something has been
    // upgraded. With None no card is.
    const bool isChosen = _config->AdDistributionType == IdleProgressionAdDistributionType::AllAvailable ||
                          (_config->AdDistributionType == IdleProgressionAdDistributionType::LastUpgraded &&
                           model->Index == _lastUpgradedCardIndex);
    if (!isChosen || !model->Config->CanUseAdOnNotEnoughCurrency || model->State != IdleProgressionCardState::Locked ||
        _paidInARow[model->Config->Type] < _config->LevelCountBetweenFreeCards)
      continue;
    model->State = IdleProgressionCardState::ADS;
    // Only this flag is raised, since a video costs no money; _canSpendMoneyToAnyCard keeps
    // counting paid cards alone.
    _canUpgradeAnyCard = true;
  }
}

std::string IdleProgressionManager::PriceText(const IdleProgressionUiModel& model) const {
  // Comes first, because the price of 0 at the top could otherwise read as free.
  if (model.State == IdleProgressionCardState::LockedMax) return _config->MaxLevelText;
  // A full number is rounded up, so 12.1 is shown as 13.
  const std::string price = model.Config->ShouldSimplifyPrice
                                ? StringUtils::BigNumberToString(model.Price, _config->PriceAmountNumbers)
                                : FormatNumber(std::ceil(model.Price), "0");
  if (model.State == IdleProgressionCardState::ADS) return FormatText(_config->AdLevelText, price);
  return IsFree(double(model.Price)) ? _config->ZeroPriceFormat : FormatText(_config->PriceFormat, price);
}

std::string IdleProgressionManager::ValueText(const IdleProgressionConfigInfoBase& config, float value) const {
  // Simplifying wins over rounding. Without it, 7.2 becomes 8 when whole numbers are wanted and
  // keeps its decimals otherwise.
  if (config.ShouldSimplifyValue) return StringUtils::BigNumberToString(value, 3);
  return config.ShouldRoundToIntValue ? FormatNumber(std::ceil(value), "0") : ToText(MathUtils::Round(value, 2));
}

// ---- Buying

void IdleProgressionManager::TryBuy(IdleProgressionUiModel& model) {
  const Ref<IdleProgressionUiModel> card = &model;
  if (model.State == IdleProgressionCardState::ADS) {
    AdvertisementManager::Instance().ShowVideo({this,
                                                [this, card](bool isSuccess) {
                                                  if (!isSuccess || !card) return;
                                                  // The time and the count are set before Upgraded,
                                                  // because its refresh reads both and could otherwise
                                                  // offer the next video at once.
                                                  _lastOpenByAdsDate = CommonDateManager::Instance().Now();
                                                  _paidInARow[card->Config->Type] = 0;
                                                  Upgraded(*card);
                                                }},
                                               "idle_card_upgrade");
    return;
  }
  // What flies to its counter has not refreshed the card yet, and nobody pays the one half without the other.
  bool shouldIgnoreAd = false;
  if (model.State != IdleProgressionCardState::Unlocked || !CanBuy(*model.Config, model.Price, shouldIgnoreAd))
    return Failed(model);
  SpendInfo payment;
  payment.Value = double(model.Price);
  payment.ChangeInfo = {Placement, model.Config->AnalyticsName, ""};
  // The lambda copies payment before the callback is assigned, so the copy carries the value and
  // the analytics but no callback. PaySecond gives it its own.
  payment.Callback = {this, [this, card, payment](bool isSuccess) {
                        if (isSuccess && card) PaySecond(*card, payment);
                      }};
  model.Config->SpendSettings->TrySpendValue(payment);
}

void IdleProgressionManager::PaySecond(IdleProgressionUiModel& model, const SpendInfo& payment) {
  SpendSettingsBase* second = model.Config->SpendSettingsWithoutAdSpending;
  // Without a second way of paying, the first one is enough.
  if (!second) return Bought(model);
  SpendInfo rest = payment;
  rest.Callback = {this, [this, card = Ref(&model)](bool isSuccess) {
                     if (isSuccess && card) Bought(*card);
                   }};
  second->TrySpendValue(rest);
}

void IdleProgressionManager::Bought(IdleProgressionUiModel& model) {
  // Counted before the refresh in Upgraded, so that this level already counts towards the next
  // video. Levels had for a video do not pass here.
  ++_paidInARow[model.Config->Type];
  Upgraded(model);
}

void IdleProgressionManager::Upgraded(IdleProgressionUiModel& model) {
  // Set before IncreaseLevel refreshes, since that refresh may offer a video for this very card.
  _lastUpgradedCardIndex = model.Index;
  // Listeners of the model hear this while it still has its old level.
  model.InvokeSuccessUpgrade();
  IncreaseLevel(model.Config->Type);
}

// Changes no level and no state, so nothing is refreshed.
void IdleProgressionManager::Failed(IdleProgressionUiModel& model) {
  HapticManager::Instance().Impact(model.Config->FailUpdrageImpact);
  AudioUtils::Play(model.Config->FailUpgradeAudio);
  OnFailureUpgradeEvent(model);
}

}  // namespace game
