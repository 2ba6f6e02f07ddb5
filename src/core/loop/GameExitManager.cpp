#include "core/loop/GameExitManager.h"

#include "core/save/CorvanelSave.h"
#include "core/time/CommonDateManager.h"

namespace game {

REGISTER(GameExitManagerSaveData)

void GameExitManager::Initialize() {
  const auto* data = CorvanelSave::Instance().GetData<GameExitManagerSaveData>();
  if (data && data->ExitTime != DateTime::Minimum()) OfflineTime = CommonDateManager::Instance().Now() - data->ExitTime;
}

}  // namespace game
