/*
 * Runs the arena lobby from the choice of a fight to its start. Initialize collects the levels and
 * fills the opponents' pools. StartFight draws a level, a number of enemies that depends on it,
 * and the enemies themselves, then lets the spawn controller present them; its OnSpawnEnd starts
 * the level. _currentLevelInfo doubles as the mark that a fight is being prepared: StartFight sets
 * it and Hide clears it, so one visit to the lobby prepares one fight at most.
 */
#include "modes/arena/lobby/ArenaGameStateEntity.h"

#include "characters/CharacterAnimatorController.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/weapons/CharacterWeaponControllerBase.h"
#include "core/config/GameConfigsProvider.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"
#include "modes/LocalLevelProvider.h"
#include "modes/arena/ArenaModeManagerConfig.h"
#include "modes/arena/lobby/ArenaEnemySpawnController.h"
#include "profile/StatisticsData.h"
#include "profile/StatisticsManager.h"
#include "screens/ScreensManager.h"
#include "screens/conditions/CommonConditionsUtils.h"
#include "skins/kinds/WeaponSkins.h"
#include "tutorials/CommonTutorialManager.h"

namespace game {

REGISTER(ArenaModeManagerConfig)
REGISTER(ArenaGameStateEntity)

void ArenaGameStateEntity::Initialize() {
  _modeConfig = GameConfigsProvider::Instance().GetConfig<ArenaModeManagerConfig>("");
  _config = GameConfigsProvider::Instance().GetConfig<CommonLocationsSettings>(ArenaConfigKey);
  const auto& locations = _config->LocationInfos();
  // Flattened to index pairs, so the first draw gives each level the same chance whatever its
  // location: locations with one and three levels make four entries of a quarter each.
  for (size_t location = 0; location < locations.size(); ++location)
    for (size_t level = 0; level < locations[location]->LevelInfos.size(); ++level)
      _availableArenaLevelElements.push_back({int(location), int(level)});
  // The last level played is kept out of the list. With a single level the list would be empty at
  // the second draw.
  if (_availableArenaLevelElements.size() < 2)
    throw std::runtime_error(_config->Name() + " needs two arenas at least: none comes twice running");
  const CommonTutorialConfig* tutorial = Config().ShowArenaTutorial;
  _isTutorial = tutorial && CommonTutorialManager::Instance().GetTutorialAvailable(*tutorial);
  _opponents.Fill(_availableEnemySkins, _availableEnemyWeapons);
  CommonConditionsUtils::AddListener(Config().ActiveArenaConditions,
                                     {this, &ArenaGameStateEntity::ActiveArenaConditionsRefresh});
  // Called by hand once, so that IsActiveEvent has its value before any condition changes.
  ActiveArenaConditionsRefresh();
  GameStateEntity::Initialize();
}

void ArenaGameStateEntity::ActiveArenaConditionsRefresh() {
  IsActiveEvent.SetValue(CommonConditionsUtils::IsConditionsSuccess(Config().ActiveArenaConditions));
}

// ---- The lobby

void ArenaGameStateEntity::Show() {
  GameStateEntity::Show();
  _character->Initialize();
  CommonStatisticsManagerData& statistics = *StatisticsManager::Instance().SaveData();
  // The player gets a name but no flag. The name is a copy, which is why a listener below renews
  // it while the lobby is shown.
  _playerArenaLevelSettings = {_playerColorInfo, {statistics.PlayerName.Value(), nullptr}};
  if (CameraController* camera = GameStateEntityInfo().CameraController)
    _arenaEnemySpawnController->ActiveCameraTransform = &camera->GetTransform();
  _arenaEnemySpawnController->Initialize();
  _shown.Hear(statistics.PlayerName.OnValueChangedEvent, this, &ArenaGameStateEntity::InstanceOnOnPlayerNameChanged);
  _character->CharacterAnimator().SetTrigger("weapon");
}

void ArenaGameStateEntity::Hide() {
  GameStateEntity::Hide();
  _character->ComboSkinController().ClearSkin();
  _character->WeaponControllerVisual().DisposeWeapons();
  _character->Dispose();
  // Ended along with the presentation, so that leaving the lobby halfway does not start the level
  // afterwards.
  _spawning.End();
  _arenaEnemySpawnController->Dispose();
  // Lets StartFight accept a request again on the next visit.
  _currentLevelInfo = nullptr;
  ScreensManager::Instance().UnBlockUi(BlockScreenKey);
  _shown.End();
}

void ArenaGameStateEntity::InstanceOnOnPlayerNameChanged() {
  _playerArenaLevelSettings.CountryInfo.Name = StatisticsManager::Instance().SaveData()->PlayerName.Value();
}

// ---- The fight

const CharacterCountrySettings& ArenaGameStateEntity::GetCurrentEnemySettings() const {
  // Even fights use the first list, odd ones the second: index 0 the first, 1 the second, 2 the
  // first again. StartFight therefore counts up only after it has drawn the names.
  return _levelIndex % 2 == 0 ? *_enemyCountrySettings : *_enemyCountrySettingsSecondary;
}

void ArenaGameStateEntity::StartFight() {
  if (_currentLevelInfo || !IsActive()) return;
  ScreensManager::Instance().BlockUi(BlockScreenKey);
  // Has to come before the count, which DrawEnemiesCount reads from this level.
  _currentLevelInfo = GetRandomLocation();
  const int count = DrawEnemiesCount();
  // Cleared only after GetRandomLocation has read it, so the tutorial level is given once and
  // later fights are drawn at random.
  _isTutorial = false;
  // Gives null when nothing is worn. The casts below pass null on, and then no skin or weapon is
  // kept from the opponents.
  const auto wornBy = [](ISkinHandler& handler) {
    const SkinRewardEntity* worn = handler.UsedSkinEntity();
    return worn ? &worn->Reward() : nullptr;
  };
  _enemyArenaLevelSettings =
      _opponents.Draw(count, {_enemyColorInfos, GetCurrentEnemySettings(),
                              dynamic_cast<const CharacterSkinReward*>(wornBy(CharacterSkinHandler::Instance())),
                              dynamic_cast<const WeaponSkinReward*>(wornBy(WeaponSkinHandler::Instance()))});
  ++_levelIndex;
  // Heard before Spawn, so that the end of the presentation cannot be missed.
  _spawning.Hear(_arenaEnemySpawnController->OnSpawnEnd, this, &ArenaGameStateEntity::OnSpawnEnd);
  _arenaEnemySpawnController->Spawn(_enemyArenaLevelSettings);
  // Raised last, so that listeners find the new opponents already in EnemyArenaLevelSettings.
  OnStartFight();
}

int ArenaGameStateEntity::DrawEnemiesCount() const {
  const auto* info = _currentLevelInfo->LevelInfo->GetInfoImpl<ArenaLevelInfoImpl>();
  // A level without arena data of its own falls back on the default number.
  return info ? info->EnemiesCount.RandomValue() : _defaultSpawnCount;
}

std::shared_ptr<CommonCreateLevelInfo> ArenaGameStateEntity::GetRandomLocation() {
  auto request = CommonCreateLevelInfo::Default();
  request->IsLevelReplay = true;
  // This way leaves the list and _lastLevel alone, so the tutorial level does not count as the one
  // played last.
  if (_isTutorial && _config->TutorialLevelsCount() > 0) {
    request->LocationInfo = _config->TutorialLocationInfos().front().get();
    request->LevelInfo = request->LocationInfo->LevelInfos.front().get();
    return request;
  }
  const size_t drawn = size_t(Random::Range(0, int(_availableArenaLevelElements.size())));
  const LevelElement element = _availableArenaLevelElements[drawn];
  _availableArenaLevelElements.erase(_availableArenaLevelElements.begin() + ptrdiff_t(drawn));
  // The previous level comes back only after the draw, so it could not be drawn now. With A, B and
  // C: B is drawn and A, C remain; then C is drawn, B returns, and the next draw is between A and
  // B.
  if (_lastLevel) _availableArenaLevelElements.push_back(*_lastLevel);
  _lastLevel = element;
  request->LocationInfo = _config->LocationInfos()[size_t(element.LocationIndex)].get();
  request->LevelInfo = request->LocationInfo->LevelInfos[size_t(element.LevelIndex)].get();
  return request;
}

void ArenaGameStateEntity::OnSpawnEnd() {
  _spawning.End();
  StartArenaLevel();
}

void ArenaGameStateEntity::StartArenaLevel() {
  if (auto* provider = LevelsManager::Instance().GetProvider<LocalLevelProvider>())
    provider->StartArenaLevel(_currentLevelInfo);
}

}  // namespace game
