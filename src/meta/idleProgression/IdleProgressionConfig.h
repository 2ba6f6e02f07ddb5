#pragma once
#include "engine/maths/Curve.h"
#include "meta/offline/OfflineRewardConfig.h"
#include "resources/spends/SpendSettings.h"
#include "standins/HapticPlugin.h"

namespace engine {
class ParticleSystem;
}

namespace game {

class AudioSystemUnit;
class IdleProgressionUiElement;

enum class IdleProgressionType : int32_t {
  None = 0,
  PassiveIncome = 1,  // a minute, while the player is away
  IngameIncome = 2,
  Force = 3,
  Speed = 4,
  NewElement = 5,
  AddMoney = 6,
  Capacity = 7,
  Health = 8,
};
ENUM(IdleProgressionType, None, PassiveIncome, IngameIncome, Force, Speed, NewElement, AddMoney, Capacity, Health)

enum class IdleProgressionCardState : int32_t {
  None = 0,
  Unlocked = 1,
  Locked = 2,  // too dear, or not allowed yet
  LockedMax = 3,
  ADS = 4,                      // for a video
  LockedWithoutAdSpending = 5,  // no video helps
};

/// Which of the locked cards may be had for a video.
enum class IdleProgressionAdDistributionType : int32_t { None = 0, LastUpgraded = 1, AllAvailable = 2 };
ENUM(IdleProgressionAdDistributionType, None, LastUpgraded, AllAvailable)

/// A card may not run so many levels ahead of another one.
struct IdleRestrictDiffInfo {
  VALUE(IdleRestrictDiffInfo, WithType, LevelDiff, MinLevel)
  IdleProgressionType WithType = IdleProgressionType::None;
  int32_t LevelDiff = 0;
  int32_t MinLevel = -1;  // below it, it may
};

/// One card.
class IdleProgressionConfigInfoBase : public Asset {
  FIELDS(IdleProgressionConfigInfoBase, Asset, AnalyticsName, Name, Type, SpendSettings, SpendSettingsWithoutAdSpending,
         Conditions, IsInfinityProgression, PriceCurve, CanUseAdOnNotEnoughCurrency, ShouldSimplifyPrice, ValueCurve,
         ShouldSimplifyValue, ShouldRoundToIntValue, ValueTextFormat, ResetLevel, ActiveSprite, DisabledSprite,
         BackgroundSprite, DisabledBackgroundSprite, UiTemplate, RestrictInfos, UpdrageImpact, FailUpdrageImpact,
         UpgradeAudio, FailUpgradeAudio, EffectUpgradeUi, EffectUpgradeIngame, IsLockedByAd)
 public:
  std::string AnalyticsName;
  std::string Name;
  IdleProgressionType Type = IdleProgressionType::None;
  Ref<SpendSettingsBase> SpendSettings;
  Ref<SpendSettingsBase> SpendSettingsWithoutAdSpending;  // to be paid besides, if there is one
  game::Conditions Conditions;
  bool IsInfinityProgression = false;
  Curve PriceCurve;  // by level; its end is the top, unless there is none
  bool CanUseAdOnNotEnoughCurrency = true;
  bool ShouldSimplifyPrice = true;
  Curve ValueCurve;
  bool ShouldSimplifyValue = true;
  bool ShouldRoundToIntValue = true;
  std::string ValueTextFormat = "{0}";
  int32_t ResetLevel = 0;  // what a reset leaves
  Ref<Sprite> ActiveSprite, DisabledSprite;
  Ref<Sprite> BackgroundSprite, DisabledBackgroundSprite;
  Ref<IdleProgressionUiElement> UiTemplate;
  std::vector<IdleRestrictDiffInfo> RestrictInfos;
  ImpactFeedback UpdrageImpact = ImpactFeedback::Medium;
  ImpactFeedback FailUpdrageImpact = ImpactFeedback::Medium;
  Ref<AudioSystemUnit> UpgradeAudio;
  Ref<AudioSystemUnit> FailUpgradeAudio;
  Ref<ParticleSystem> EffectUpgradeUi;
  Ref<ParticleSystem> EffectUpgradeIngame;
  bool IsLockedByAd = false;  // looks locked also when a video would open it

  float Price(int level, float multiplier) const { return PriceCurve(float(level)) * multiplier; }
  float Value(int level) const { return ValueCurve(float(level)); }
  /// Also for a level that an update has put beyond the top.
  bool IsMaxLevel(int level) const;
};

class IdleProgressionConfig : public Asset {
  FIELDS(IdleProgressionConfig, Asset, Configs, OfflineConfig, MaxLevelText, PriceFormat, ZeroPriceFormat, AdLevelText,
         ShowRealLevelNumber, LevelFormatText, TimeBetweenFreeCards, LevelCountBetweenFreeCards, PriceAmountNumbers,
         PriceMultiplier, AdDistributionType)
 public:
  std::vector<Ref<IdleProgressionConfigInfoBase>> Configs;  // in the order in which they are shown
  Ref<OfflineRewardConfig> OfflineConfig;                   // for the passive income
  std::string MaxLevelText = "MAX";
  std::string PriceFormat = "{0}";
  std::string ZeroPriceFormat = "FREE";
  std::string AdLevelText = "FREE";
  bool ShowRealLevelNumber = true;  // levels before a reset count, too
  std::string LevelFormatText = "LEVEL {0}";
  float TimeBetweenFreeCards = 30;         // seconds
  int32_t LevelCountBetweenFreeCards = 0;  // to be paid for between two videos
  int32_t PriceAmountNumbers = -1;
  Curve PriceMultiplier = Curve::Constant(1);  // of a reset, by completed levels
  IdleProgressionAdDistributionType AdDistributionType = IdleProgressionAdDistributionType::LastUpgraded;

  float PriceMultiplierForIndex(int index) const { return PriceMultiplier(float(index)); }
};

}  // namespace game
