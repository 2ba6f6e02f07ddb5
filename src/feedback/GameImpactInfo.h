#pragma once
#include "audio/AudioSystemUnit.h"
#include "core/events/MulticallLocker.h"
#include "engine/assets/Asset.h"
#include "feedback/HapticConfig.h"
#include "standins/HapticPlugin.h"

namespace game {

/// What a hit, a click or a coin is heard and felt like.
class GameImpactInfo {
 public:
  VALUE(GameImpactInfo, _sfxUnit, _haptic, _hapticId, _multicall)
  /// False when the last one of its kind was too short ago, or the game has not started yet.
  bool Impact() const;

  AudioSystemUnit* SfxUnit() const { return _sfxUnit; }
  void SetSfxUnit(AudioSystemUnit* unit) { _sfxUnit = unit; }
  ImpactFeedback Haptic() const { return _haptic; }
  std::string ToString() const;

 private:
  Ref<AudioSystemUnit> _sfxUnit;
  ImpactFeedback _haptic = ImpactFeedback::None;
  Ref<HapticId> _hapticId;
  MulticallInfo _multicall;
};

/// One that many share.
class ImpactInfoAsset : public Asset {
  FIELDS(ImpactInfoAsset, Asset, _impactInfo)
 public:
  bool Impact() const { return _impactInfo.Impact(); }

 private:
  GameImpactInfo _impactInfo;
};

/// A field of an asset that names one.
struct ImpactInfoAssetContainer {
  VALUE(ImpactInfoAssetContainer, ImpactInfo)
  Ref<ImpactInfoAsset> ImpactInfo;
  bool Impact() const { return ImpactInfo && ImpactInfo->Impact(); }
};

}  // namespace game
