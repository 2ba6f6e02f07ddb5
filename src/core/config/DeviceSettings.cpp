/*
 * Chooses a quality level by the device's memory and hands a level's quality to the engine.
 */
#include "core/config/DeviceSettings.h"

#include "engine/platform/Device.h"

namespace game {

REGISTER(DeviceSpecificSettingsStorage)

void DeviceSpecificSettingsStorage::OnLoaded() {
  // The search in `CalculateQuality` needs this, as it steps back one from the end.
  if (QualityInfos.empty()) throw std::runtime_error("\"qualityInfos\" needs at least one level of quality");
}

const DeviceSpecificInfo& DeviceSpecificSettingsStorage::CalculateQuality() {
  const auto memory = float(Device::SystemMemoryMegabytes());
  const auto fits = [&](const DeviceSpecificInfo& info) { return info.MaxSystemMemory > memory; };
  // The last level takes whatever fits no other: with limits 2000 and 4000, 5000 megabytes gives
  // index 1.
  const auto found = std::find_if(QualityInfos.begin(), QualityInfos.end() - 1, fits);
  _qualityIndex = int(found - QualityInfos.begin());
  return *found;
}

void QualityUtility::ApplyQuality(const DeviceSpecificInfo& info) { SetQuality(info.Quality); }

}  // namespace game
