#include "audio/effects/FilterEffects.h"

#include "audio/AudioSystemManager.h"
#include "engine/sound/Mixer.h"

namespace game {

REGISTER(FilterAudioEffectExt)
REGISTER(ChorusAudioEffectExt)
REGISTER(CompressorAudioEffectExt)
REGISTER(DistortionAudioEffectExt)
REGISTER(EchoAudioEffectExt)
REGISTER(FlangeAudioEffectExt)
REGISTER(HighpassSimpleAudioEffectExt)
REGISTER(HighpassAudioEffectExt)
REGISTER(LowpassSimpleAudioEffectExt)
REGISTER(LowpassAudioEffectExt)
REGISTER(NormalizeAudioEffectExt)
REGISTER(ParamEQAudioEffectExt)
REGISTER(ParameterAudioEffectExt)
REGISTER(PitchShifterAudioEffectExt)
REGISTER(SFXReverbAudioEffectExt)
REGISTER(VolumeAudioEffectExt)

template <class F>
void FilterAudioEffectExt::EachParameter(const ClassInfo& info, F&& visit) const {
  if (info.base) EachParameter(*info.base, visit);
  for (const FieldInfo& field : info.fields)
    if (field.type == &TypeOf<EffectParameter>::value) visit(*static_cast<const EffectParameter*>(field.In(this)));
}

void FilterAudioEffectExt::Apply(bool isForce) {
  EachParameter(Class(), [isForce](const EffectParameter& parameter) { AudioUtils::Apply(parameter, isForce); });
}
void FilterAudioEffectExt::Reset(bool isForce) {
  EachParameter(Class(), [isForce](const EffectParameter& parameter) { AudioUtils::Reset(parameter, isForce); });
}

}  // namespace game
