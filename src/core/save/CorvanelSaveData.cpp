#include "core/save/CorvanelSaveData.h"

namespace game {

REGISTER_AS(CorvanelSaveData, "Corvanel.Save.CorvanelSaveData")
REGISTER_AS(OwnCorvanelSaveData, "Corvanel.Save.OwnCorvanelSaveData")

void CorvanelSaveData::PostCreate() {
  if (SaveVersionIndex != CurrentVersion()) {
    LastVersion = SaveVersionIndex;
    ProcessLocalUpdate(SaveVersionIndex, CurrentVersion());
  }
  SaveVersionIndex = CurrentVersion();
}

}  // namespace game
