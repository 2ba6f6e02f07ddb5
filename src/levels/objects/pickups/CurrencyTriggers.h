#pragma once
#include "levels/objects/pickups/PlayerDamagedTrigger.h"
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

/// A coin, or any other thing that pays.
class MainCurrencyTrigger : public PlayerDamagedTrigger {
  FIELDS(MainCurrencyTrigger, PlayerDamagedTrigger, _placement, _reward)
 public:
  static constexpr const char* PurposeKey = "coin_trigger";

 protected:
  void Collect() override;

 private:
  std::string _placement = "level";
  CommonRewardEntity _reward;
};

/// The key of a level, for the chests. Once taken it stays taken, however often the level begins anew.
class KeyCurrencyTrigger : public PlayerDamagedTrigger {
  FIELDS(KeyCurrencyTrigger, PlayerDamagedTrigger, _placement, _reward)
 public:
  static constexpr const char* PurposeKey = "key_trigger";

 protected:
  void Start() override;
  void Collect() override;

 private:
  std::string _placement = "level";
  CommonRewardEntity _reward;
};

/// The key of a door.
class LockKeyTrigger : public PlayerDamagedTrigger {
  FIELDS(LockKeyTrigger, PlayerDamagedTrigger)
 public:
  Event<> OnCollected;

 protected:
  void Collect() override;
};

}  // namespace game
