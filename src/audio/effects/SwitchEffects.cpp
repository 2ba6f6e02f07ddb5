#include "audio/effects/SwitchEffects.h"

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/sources/AudioSystemSource.h"
#include "engine/sound/Mixer.h"

namespace game {

REGISTER(SwitchActiveGroupAudioEffectExt)
REGISTER(Unit_VolumeEffectExt)
REGISTER(Unit_SwitchEffectExt)

void SwitchActiveGroupAudioEffectExt::Switch(bool isApply, bool isForce) {
  AudioSystemManager& audio = AudioSystemManager::Instance();
  ApplyEffectInfo info(_volumeInfo, isApply, isForce);
  if (_applyActivity == isApply) {
    SwitchGroup(true);  // now, or nobody would hear the fade
    AudioEffect* effect;
    info.Target = audio.TryGetAudioEffect(_volumeInfo.Parameter, effect) ? effect->DefaultValue() : 0;
  } else {
    info.Target = -80;
    info.Callback = {this, [this] { SwitchGroup(false); }};
  }
  audio.ApplyEffect(info);
}

void SwitchActiveGroupAudioEffectExt::SwitchGroup(bool isActive) {
  AudioSystemManager::Instance().SwitchMixerGroup(_mixerGroup, {_identity, isActive, _switchType});
}

void Unit_VolumeEffectExt::Apply(bool isForce) {
  Play(_applyData, isForce, {this, &Unit_VolumeEffectExt::ApplyFinish});
}
void Unit_VolumeEffectExt::Reset(bool isForce) {
  Switch(!_finalSwitchActivity);
  Play(_resetData, isForce, {});
}

void Unit_VolumeEffectExt::Play(const VolumeData& data, bool isForce, const Callback<>& callback) {
  if (AudioSystemSource * source; AudioSystemManager::Instance().TryGetExisted(_unit, source))
    source->ApplyVolume({_key, data.Value, isForce ? 0 : data.PlaySetup.Duration, data.PlaySetup.Curve, callback});
}

void Unit_VolumeEffectExt::Switch(bool isActive) {
  if (AudioSystemSource * source; AudioSystemManager::Instance().TryGetExisted(_unit, source))
    source->SwitchActivity({_identity, isActive, _finalSwitchType});
}

}  // namespace game
