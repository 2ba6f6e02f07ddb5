#pragma once
#include "levels/fights/Level.h"

namespace engine {
class Animator;
}

namespace game {

class AudioSystemUnit;
class BonusFinishTrigger;

/// A level without enemies: won when the player's weapon reaches the chest.
class LevelBonus : public Level {
  FIELDS(LevelBonus, Level, _bonusReward, _bonusFinishTrigger, _lightAnimator, _lightAnimatorBoolName, _lightSound,
         _ligthDelay)
 public:
  /// What the chest holds.
  float BonusReward() const { return _bonusReward; }
  game::BonusFinishTrigger* BonusFinishTrigger() const { return _bonusFinishTrigger; }
  /// From 1 at the start to 0 at the chest.
  float DistanceProgress() const { return _progress; }

  void OnPhysicsStep() override;

 protected:
  void InitCharacters() override;
  void StartLevelImpl() override;
  void CharacterOnKilled(Character& character) override;
  void PreFinishImpl(bool isWin) override;

 private:
  float Distance() const;
  void LightChest();
  glm::vec3 PlaceBesideChest() const;
  void CheerBesideChest();

  float _bonusReward = 0;
  Ref<game::BonusFinishTrigger> _bonusFinishTrigger;
  // Shows the chest a moment after the start.
  Ref<Animator> _lightAnimator;
  std::string _lightAnimatorBoolName;
  Ref<AudioSystemUnit> _lightSound;
  float _ligthDelay = 1;

  float _progress = 1;
  float _fullDistance = 1;
};

}  // namespace game
