#include "characters/fever/FeverModeSettings.h"

#include "core/save/CorvanelSave.h"

namespace game {

REGISTER(FeverModeSettingsSaveData)
REGISTER(FeverModeSettings)

// Nothing is loaded in a gallery.
int FeverModeSettings::InitializeActivationCount() const {
  auto* saved = IsCorrectActivationKey() ? CorvanelSave::Instance().GetData<FeverModeSettingsSaveData>() : nullptr;
  return saved ? saved->ActivationCount.GetValueSave(SaveKey, MaxActivationCount) : MaxActivationCount;
}

void FeverModeSettings::TrySaveActivationCount(int count) const {
  auto* saved = IsCorrectActivationKey() ? CorvanelSave::Instance().GetData<FeverModeSettingsSaveData>() : nullptr;
  if (saved) saved->ActivationCount[SaveKey] = count;
}

}  // namespace game
