#pragma once
#include "core/config/MultiPlatformInfo.h"
#include "engine/assets/Asset.h"
#include "engine/render/Quality.h"

namespace game {

/// One level of picture quality, for devices with less memory than this.
struct DeviceSpecificInfo {
  VALUE(DeviceSpecificInfo, QualityName, ShouldConsiderWeak, Quality, MaxSystemMemory)
  std::string QualityName;
  bool ShouldConsiderWeak = false;
  engine::Quality Quality = engine::Quality::Full;
  float MaxSystemMemory = 0;  // in megabytes
};

class DeviceSpecificSettingsStorage : public Asset {
  FIELDS(DeviceSpecificSettingsStorage, Asset, QualityInfos, _currentDeviceSpecific)
 public:
  /// From the weakest device to the strongest.
  std::vector<DeviceSpecificInfo> QualityInfos;

  const DeviceSpecificInfo& CurrentDeviceSpecific() const { return _currentDeviceSpecific; }
  /// -1 before `CalculateQuality`.
  int QualityIndex() const { return _qualityIndex; }
  /// The level for this device; the one in force stays.
  const DeviceSpecificInfo& CalculateQuality();

  void OnLoaded() override;

 private:
  DeviceSpecificInfo _currentDeviceSpecific;
  int _qualityIndex = -1;
};

struct QualityUtility {
  static void ApplyQuality(const DeviceSpecificSettingsStorage& storage) {
    ApplyQuality(storage.CurrentDeviceSpecific());
  }
  static void ApplyQuality(const DeviceSpecificInfo& info);
};

using MultiPlatformDeviceSpecificSettingsStorage = MultiPlatformInfo<Ref<DeviceSpecificSettingsStorage>>;

}  // namespace game
