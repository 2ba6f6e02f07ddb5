#pragma once
#include "audio/effects/EffectParameter.h"
#include "engine/assets/Asset.h"

namespace game {

/// A part of a change in how the game sounds.
class AudioEffectExtBase : public Object {
  FIELDS(AudioEffectExtBase, Object)
 public:
  /// Forced: at once, however long it takes else.
  virtual void Apply(bool isForce) = 0;
  virtual void Reset(bool isForce) = 0;
};

/// A change in how the game sounds, such as music under water; applied and taken back as a whole.
class AudioEffectsConfig : public Asset {
  FIELDS(AudioEffectsConfig, Asset, Effects)
 public:
  std::vector<std::unique_ptr<AudioEffectExtBase>> Effects;
};

}  // namespace game
