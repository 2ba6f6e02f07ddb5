#pragma once
#include "core/time/TimeChangeInfo.h"
#include "engine/loop/Task.h"
#include "levels/camera/LevelCameraController.h"
#include "levels/fights/LevelBase.h"
#include "modes/arena/ArenaInfos.h"

namespace game {

class ArenaLevelNotificationManager;
class EnemyArenaImplementation;

struct PlayerScore {
  Ref<game::Character> Character;
  int Score = 0;
};

/// From the player's death to the question whether he gets up again.
struct TimeReviveInfo {
  VALUE(TimeReviveInfo, Delay, ChangeInfo)
  float Delay = 1;  // real seconds
  TimeChangeInfo ChangeInfo = TimeChangeInfo::DefaultSlowMo();
};

/// A fight in an arena: everybody against everybody, until one is left. The player may get up again once.
class LevelArena : public LevelBase {
  FIELDS(LevelArena, LevelBase, _levelCameraController, _arenaName, _enemyTemplate, _spawnPoints, _teleportPoints,
         _timerToFight, _timeToHideStartPopup, _notificationManager, _reviveTimeInfo, _pauseFactor)
 public:
  static constexpr const char* ReviveKey = "level_arena_revive";

  Event<Character&> OnPlayerRevive;
  Event<const PlayerScore&> OnCharacterScoresChanged;
  /// The opponent who died, and who did it; that may be nobody.
  Event<EnemyArenaImplementation&, Character*> OnEnemyKill;

  const std::string& ArenaName() const { return _arenaName; }
  const std::vector<PlayerScore>& CharacterScores() const { return _characterScores; }
  ArenaLevelNotificationManager* NotificationManager() const { return _notificationManager; }
  /// Where opponents may appear.
  const std::vector<glm::vec3>& TeleportPoints() const { return _teleportPlaces; }
  bool HasRevive() const { return _hasRevive; }
  Character* Winner() const { return _winner; }

  // It has no place in a row of levels.
  int LevelIndex() const override { return -2; }
  void SetLevelIndex(int) override {}

  void OnFieldsSet() override;
  void OnPhysicsStep() override;

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void InitCharacters() override;
  void StartLevelImpl() override;
  void PreFinishImpl(bool isWin) override;
  void DisposeImpl() override;
  void CharacterOnKilled(Character& character) override;

 private:
  Task<> BeginFight();
  void InitPlayer(Character& character);
  void InitEnemy(Character& character, const EnemyArenaLevelSettings& settings);
  glm::vec3 GetSpawnEnemyPosition();
  void AddScore(const Character* character);
  void PlayerKilled();
  void EnemyKilled(Character& character, Character* killer);
  /// One sees him fly before he is gone.
  Task<> TakeAway(Ref<Character> beaten);
  Task<> OfferRevive();
  void ReviveAnswered(bool isRevived);
  void Revive();
  void ShowGameScreen();
  void SetEnemiesImmortal(bool isImmortal);
  void EndLevel() { FinishLevel(false); }

  std::unique_ptr<LevelCameraControllerBase> _levelCameraController;
  std::string _arenaName;  // a term
  Ref<Character> _enemyTemplate;
  std::vector<Ref<Transform>> _spawnPoints;     // those of the level's map ("+") count as well
  std::vector<Ref<Transform>> _teleportPoints;  // as do these ("t")
  float _timerToFight = 0.5f;
  float _timeToHideStartPopup = 1.02f;
  Ref<ArenaLevelNotificationManager> _notificationManager;
  TimeReviveInfo _reviveTimeInfo;
  float _pauseFactor = 1;  // of all opponents here, so that each arena is as hard as the others

  std::vector<PlayerScore> _characterScores;
  std::vector<glm::vec3> _spawnPlaces, _teleportPlaces;
  std::vector<glm::vec3> _currentSpawnPoints;  // where nobody stands yet
  bool _hasRevive = true;
  Ref<Character> _winner;
  Task<> _begin, _offer;
};

}  // namespace game
