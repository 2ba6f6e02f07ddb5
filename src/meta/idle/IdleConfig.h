#pragma once
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "engine/assets/Asset.h"
#include "standins/HapticPlugin.h"

namespace engine {
class ParticleSystem;
class Sprite;
}  // namespace engine

namespace game {

class AudioSystemUnit;
class IdleController;

struct IdleTypes {
  static constexpr const char* IdleMoneys = "Moneys";  // pays for the time away
  static constexpr const char* Force = "Force";        // of the player's hits in the story
  static constexpr const char* Speed = "Speed";        // of his throws there
};

/// One card. Levels count from 0; the player sees them from 1 to `maxLevel`.
struct IdleCardConfig {
  VALUE(IdleCardConfig, idleType, cardIcon, disabledCardIcon, analyticsName, name, positionIndex, startPrice,
        priceChangeValue, startModificator, modificatorChangeValue, maxLevel, effectUpgradeUi, effectUpgradeIngame)
  std::string idleType;
  Ref<Sprite> cardIcon;
  Ref<Sprite> disabledCardIcon;
  std::string analyticsName;
  std::string name;
  int32_t positionIndex = 0;
  int32_t startPrice = 0;
  int32_t priceChangeValue = 0;
  float startModificator = 0;
  float modificatorChangeValue = 0;
  int32_t maxLevel = 1;
  Ref<ParticleSystem> effectUpgradeUi;
  Ref<ParticleSystem> effectUpgradeIngame;

  /// What it cost to get to this level.
  int Price(int level) const { return startPrice + priceChangeValue * (level - 1); }
  float Modificator(int level) const { return startModificator + modificatorChangeValue * float(level); }
  /// Also for a level that an update has put beyond the top.
  bool IsMaxLevel(int level) const { return level + 1 >= maxLevel; }
};

struct IdleLevelInfo {
  float modificator = 0;
  int price = 0;
};

/// Adds to the cards' controller, from each start of the game to its end.
class IdleControllerExt : public HostExt<IdleController> {
 public:
  IdleController* Controller() const { return Host(); }
};
/// Has a say in whether a card may be had for an advert.
struct IAdIdleControllerExt {
  virtual ~IAdIdleControllerExt() = default;
  virtual bool CanShow() const = 0;
};
class IdleConfigExt : public Object {
  FIELDS(IdleConfigExt, Object)
};
struct ICreateIdleConfigExt {
  virtual ~ICreateIdleConfigExt() = default;
  virtual std::unique_ptr<IdleControllerExt> CreateExt() = 0;
};

class IdleConfig : public Asset {
  FIELDS(IdleConfig, Asset, idleCardConfigs, idleMoneysAdMultiplier, levelUpImpact, failLevelUpImpact, levelUpCardSound,
         failLevelUpCardSound, LevelFormatText, TimeBetweenFreeCards, Exts)
 public:
  std::vector<IdleCardConfig> idleCardConfigs;
  int32_t idleMoneysAdMultiplier = 3;
  ImpactFeedback levelUpImpact = ImpactFeedback::Medium;
  ImpactFeedback failLevelUpImpact = ImpactFeedback::None;
  Ref<AudioSystemUnit> levelUpCardSound;
  Ref<AudioSystemUnit> failLevelUpCardSound;
  std::string LevelFormatText = "Level {0}";
  float TimeBetweenFreeCards = 30;  // seconds
  std::vector<std::unique_ptr<IdleConfigExt>> Exts;

  /// None for an unknown type.
  const IdleCardConfig* GetIdleConfig(std::string_view type) const;
  static IdleLevelInfo GetIdleLevelInfo(int level, const IdleCardConfig& config) {
    return {config.Modificator(level), config.Price(level)};
  }
  IdleLevelInfo GetIdleLevelInfo(std::string_view type, int level) const {
    return GetIdleLevelInfo(level, *GetIdleConfig(type));
  }
  /// Throws when the cards do not fill their places.
  void OnLoaded() override;
};

}  // namespace game
