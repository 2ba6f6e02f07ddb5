/*
 * Registers both save types and fills the older one from the earlier storage, with an empty info
 * as fallback.
 */
#include "levels/provider/LevelsSaveData.h"

#include "core/save/EarlierStorage.h"

namespace game {

REGISTER(LevelsSaveDataMain)
REGISTER(CommonLevelsManagerSaveData)

void CommonLevelsManagerSaveData::SaveMigrate() {
  CurrentLevelProgressInfo = EarlierStorage::Get("last_started_level_info", LastCommonLevelSavedProgressInfo::Empty());
}

}  // namespace game
