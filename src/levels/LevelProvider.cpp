/*
 * Runs the life of the current level: picks it from the settings and the save, copies its
 * template, starts it and destroys it. LevelsManager::Initialize has to supply the settings first,
 * since FillMissing reads them when a request leaves something out. StartLevel and
 * DestroyCurrentLevel do nothing while there is no level.
 */
#include "levels/LevelProvider.h"

#include "core/config/GameConfigsProvider.h"
#include "core/save/CorvanelSave.h"
#include "core/utils/EnumUtils.h"

namespace game {

REGISTER(LevelsSaveDataMain)

void LevelProvider::Setup(CommonLocationsSettings* config, LevelsSaveDataMain* save) {
  _config = config;
  _save = save;
}

void LevelProvider::FillMissing(CommonCreateLevelInfo& info) const {
  // Who has played on to the end of the story starts it again.
  const auto at = [](const auto& list, int index) { return list[size_t(std::max(index, 0)) % list.size()].get(); };
  if (!info.LocationInfo) info.LocationInfo = at(_config->Locations, _save ? _save->CurrentLocationIndex : 0);
  // Looks in the location settled above, which may be the caller's. With 3 levels, index 4 gives 4
  // % 3 = 1, and a negative index gives 0.
  if (!info.LevelInfo) info.LevelInfo = at(info.LocationInfo->Levels, _save ? _save->CurrentLocationLevelIndex : 0);
}

Task<> LevelProvider::CreateLevel(std::shared_ptr<CommonCreateLevelInfo> info) {
  if (!info) info = CommonCreateLevelInfo::Default();
  FillMissing(*info);
  if (EnumUtils::ContainsFlag(info->Config, CommonLevelCreateConfig::DestroyOldLevel)) DestroyCurrentLevel();
  // All is -1, with every bit set, so it passes both tests.
  if (!EnumUtils::ContainsFlag(info->Config, CommonLevelCreateConfig::CreateNewLevel)) co_return;
  auto* original = info->LevelInfo->Template.GetLoadedAssetAs<CommonLevel>();
  if (!original) throw std::runtime_error("the level's template holds no level");
  _currentLevel = &Instantiate(*original);
  _currentLevel->Create(info);
  _currentLevel->Initialize();
  OnLevelCreated(_currentLevel);
  CorvanelSave::Instance().SaveAllForce(SaveType::FileSystem);
}

void LevelProvider::StartLevel() {
  if (!_currentLevel) return;
  if (_save) ++_save->StartedLevelsCount;
  _currentLevel->StartLevel();
  _isLevelStarted = true;
}

void LevelProvider::DestroyCurrentLevel() {
  CommonLevel* level = _currentLevel;
  if (!level) return;
  _isLevelStarted = false;
  level->Dispose();
  // Listeners get a level that is disposed but still exists; its object goes last, once the
  // pointer is cleared.
  OnLevelDisposed(level);
  _currentLevel = nullptr;
  DestroyNow(level->Owner());
}

void LevelsManager::Initialize() {
  _levelProvider.Setup(GameConfigsProvider::Instance().GetConfig<CommonLocationsSettings>(),
                       CorvanelSave::Instance().GetData<LevelsSaveDataMain>());
}

}  // namespace game
