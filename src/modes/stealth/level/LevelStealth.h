#pragma once
#include "levels/fights/LevelBase.h"
#include "levels/objects/obstacles/VisionTargetingObstacleExt.h"

namespace game {

/// Won with the boss's death, and lost when anybody sees the player.
class LevelStealth : public LevelBase {
  FIELDS(LevelStealth, LevelBase)
 public:
  /// Who saw him; none when it was an obstacle, or the boss.
  Character* EnemyFoundPlayer() const { return _enemyFoundPlayer; }
  /// A camera that watches, or the like.
  VisionTargetingObstacleExt* ObstacleFoundPlayer() const { return _obstacleFoundPlayer; }
  void FoundPlayer(VisionTargetingObstacleExt& obstacle);

 protected:
  void StartLevelImpl() override;
  void InitCharacters() override;
  void CharacterOnKilled(Character& character) override;

 private:
  void EnemyTargetingControllerOnOnSwitchTargeting(Character& character, bool isVisible);
  template <class F>
  void EachSight(F&& visit);

  Ref<Character> _enemyFoundPlayer;
  Ref<VisionTargetingObstacleExt> _obstacleFoundPlayer;
};

}  // namespace game
