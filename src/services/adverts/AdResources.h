/*
 * Declares the ways adverts appear in the game's economy: as something a reward removes, as a
 * price paid by watching, and as a currency of skips. The first two rest on the advertisement
 * manager, while skips have a handler with its own save data.
 */
#pragma once
#include "resources/currencies/CurrencyHandler.h"
#include "resources/rewards/CurrencyRewards.h"
#include "resources/spends/SpendSettings.h"

namespace game {

/// No more adverts, apart from those that pay.
class NoAdsReward : public RewardSO {
  FIELDS(NoAdsReward, RewardSO)
 public:
  std::string RewardType() const override { return "no_ads"; }
  // No currency handler keeps this reward; its state is a flag in the advertisement manager's
  // save.
  IHandler* BaseHandler() const override { return nullptr; }

 protected:
  void CollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override;
  void UnCollectValueImpl(double value, const ResourceChangeInfo& changeInfo) override;
};

/// Pays with the time for a rewarded video.
class SpendForAdSettings : public SpendSettingsBase {
  FIELDS(SpendForAdSettings, SpendSettingsBase, _placement, _text)
 public:
  // The amount is ignored, since the price is a video and not a sum.
  std::string GetText(double) const override { return _text; }
  void TrySpendValue(SpendInfo spendInfo) override;

 protected:
  ISpendImplementation& DefaultImplementation() override;

 private:
  // Handed to the manager for the length of one spend, to name the video's placement.
  std::string _placement = "free_reward_for_ad";
  std::string _text = "Free";
};

// Adds no fields; the separate type is what AdSkipHandler asks CorvanelSave for.
class AdSkipCurrencySaveData : public CurrencyHandlerSaveData {
  FIELDS(AdSkipCurrencySaveData, CurrencyHandlerSaveData)
};

/// Counts the adverts that the player may skip.
class AdSkipHandler : public CurrencyHandler<AdSkipHandler> {
 public:
  static constexpr const char* CommonKey = "adskip";

 protected:
  CurrencyHandlerSaveData* SaveDataImpl() const override;
  std::string DataConfigKey() const override { return "AdSkip"; }
};

class AdSkipReward : public CurrencyRewardSO<AdSkipHandler> {
  FIELDS(AdSkipReward, RewardSO)
 public:
  std::string RewardType() const override { return RewardTypes::AdSkip; }
};

}  // namespace game
