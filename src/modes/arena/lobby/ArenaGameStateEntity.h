#pragma once
#include "core/events/Listeners.h"
#include "levels/GameStateEntity.h"
#include "levels/provider/CommonCreateLevelInfo.h"
#include "modes/arena/lobby/ArenaOpponents.h"

namespace game {

class ArenaEnemySpawnController;
class ArenaModeManagerConfig;
class CharacterVisual;
class CommonLocationsSettings;

/// The lobby of the arena. It decides where, against whom and how many each fight is, presents the opponents, and lets
/// the fight begin.
class ArenaGameStateEntity : public GameStateEntity<ArenaGameStateEntity> {
  FIELDS(ArenaGameStateEntity, GameStateEntity<ArenaGameStateEntity>, _stateObject, _gameState, _gameStateEntityInfo,
         _character, _playerColorInfo, _enemyColorInfos, _availableEnemySkins, _availableEnemyWeapons,
         _enemyCountrySettings, _enemyCountrySettingsSecondary, _arenaEnemySpawnController, _defaultSpawnCount)
 public:
  static constexpr const char* ArenaConfigKey = "LevelArenaConfig";
  static constexpr const char* BlockScreenKey = "ArenaBlockScreen";

  Event<> OnStartFight;
  /// The arena is open.
  ChangeableValue<bool> IsActiveEvent;
  /// The player was shown the way here and played on: he is asked again when he next starts the game.
  bool IsInvitationDeclined = false;

  ArenaModeManagerConfig& Config() const { return *_modeConfig; }
  bool IsTutorial() const { return _isTutorial; }
  int EnemiesCount() const { return int(_enemyArenaLevelSettings.size()); }
  const std::vector<game::EnemyArenaLevelSettings>& EnemyArenaLevelSettings() const { return _enemyArenaLevelSettings; }
  const CharacterArenaLevelSettings& PlayerArenaLevelSettings() const { return _playerArenaLevelSettings; }
  const CharacterCountrySettings& GetCurrentEnemySettings() const;

  /// Ignored while one is being prepared.
  void StartFight();

  void Initialize() override;

 protected:
  void Show() override;
  void Hide() override;

 private:
  struct LevelElement {
    int LocationIndex = 0;
    int LevelIndex = 0;
  };

  void OnSpawnEnd();
  void StartArenaLevel();
  std::shared_ptr<CommonCreateLevelInfo> GetRandomLocation();
  int DrawEnemiesCount() const;
  void ActiveArenaConditionsRefresh();
  void InstanceOnOnPlayerNameChanged();

  Ref<CharacterVisual> _character;
  CharacterColorArenaInfo _playerColorInfo;
  std::vector<CharacterColorArenaInfo> _enemyColorInfos;
  std::vector<Ref<CharacterSkinReward>> _availableEnemySkins;
  std::vector<Ref<WeaponSkinReward>> _availableEnemyWeapons;
  // By turns, fight for fight.
  Ref<CharacterCountrySettings> _enemyCountrySettings, _enemyCountrySettingsSecondary;
  Ref<ArenaEnemySpawnController> _arenaEnemySpawnController;
  int32_t _defaultSpawnCount = 2;

  Ref<ArenaModeManagerConfig> _modeConfig;
  Ref<CommonLocationsSettings> _config;
  ArenaOpponents _opponents;
  int _levelIndex = 0;  // fights since the program began
  std::vector<LevelElement> _availableArenaLevelElements;
  std::optional<LevelElement> _lastLevel;
  std::vector<game::EnemyArenaLevelSettings> _enemyArenaLevelSettings;
  CharacterArenaLevelSettings _playerArenaLevelSettings;
  std::shared_ptr<CommonCreateLevelInfo> _currentLevelInfo;
  bool _isTutorial = false;
  Listeners _shown, _spawning;
};

}  // namespace game
