#pragma once
#include "audio/AudioManagerConfig.h"
#include "engine/maths/Curve.h"

namespace game {

/// How a parameter moves; at once when nothing is said.
struct AudioEffectPlaySetup {
  VALUE(AudioEffectPlaySetup, Duration, Curve)
  float Duration = 0;  // in real seconds
  engine::Curve Curve;
};

/// A parameter with its target, and the ways there and back.
struct EffectParameter {
  VALUE(EffectParameter, Parameter, ApplyInfo, ResetInfo)
  AudioParameter Parameter;
  AudioEffectPlaySetup ApplyInfo;
  AudioEffectPlaySetup ResetInfo;
};

/// One move of a parameter.
struct ApplyEffectInfo {
  ApplyEffectInfo(const EffectParameter& effect, bool isApply, bool isForce)
      : ParameterInfo(effect.Parameter),
        Target(effect.Parameter.Value),
        Duration(isForce ? 0 : (isApply ? effect.ApplyInfo : effect.ResetInfo).Duration),
        Curve((isApply ? effect.ApplyInfo : effect.ResetInfo).Curve) {}

  const AudioParameter& ParameterInfo;
  float Target;
  float Duration;
  engine::Curve Curve;
  engine::Callback<> Callback;  // when it has arrived
};

}  // namespace game
