#pragma once
#include "meta/idle/IdleConfig.h"

namespace game {

enum class IdleCardStates : int32_t {
  Unlocked = 0,
  Locked = 1,  // too dear
  LockedMax = 2,
  ADS = 3,  // for a video instead of coins
};

/// What a card is.
struct IdleCardStaticData {
  std::string type;
  Ref<Sprite> icon;
  Ref<Sprite> disabledIcon;
  std::string headerText;
  std::string levelText;
  std::string analyticsName;
  int index = 0;
  Ref<ParticleSystem> effectUpgradeUi;
  Ref<ParticleSystem> effectUpgradeIngame;
};

/// What a card shows.
struct IdleCardUpdateData {
  IdleCardStates state = IdleCardStates::Locked;
  int levelValue = 1;
  std::string priceText;
};

struct IdleCardDynamicData {
  IdleCardStates state = IdleCardStates::Locked;
  int level = 0;
  int price = 0;

  void Set(IdleCardStates newState, int newLevel, int newPrice) {
    state = newState;
    level = newLevel;
    price = newPrice;
  }
  IdleCardUpdateData GetUpdateData() const;
};

class IdleCard : public Object {
 public:
  Event<IdleCard&> TryBuyCardEvent;
  IdleCardStaticData staticData;
  IdleCardDynamicData dynamicData;

  /// False when it cannot be had now.
  bool TryBuyCard();
};

}  // namespace game
