#pragma once
#include "audio/effects/AudioEffectsConfig.h"

namespace game {

/// Turns the parameters of one filter of the mixer: every field that a kind describes, in their order. A field that
/// names no parameter changes nothing.
class FilterAudioEffectExt : public AudioEffectExtBase {
  FIELDS(FilterAudioEffectExt, AudioEffectExtBase)
 public:
  void Apply(bool isForce) override;
  void Reset(bool isForce) override;

 private:
  template <class F>
  void EachParameter(const ClassInfo& info, F&& visit) const;
};

class ChorusAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(ChorusAudioEffectExt, FilterAudioEffectExt, _dryMix, _wetMixTrap1, _wetMixTrap2, _wetMixTrap3, _delay, _rate,
         _depth, _feedback)
  EffectParameter _dryMix, _wetMixTrap1, _wetMixTrap2, _wetMixTrap3, _delay, _rate, _depth, _feedback;
};

class CompressorAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(CompressorAudioEffectExt, FilterAudioEffectExt, _threshold, _attack, _release, _makeUpGain)
  EffectParameter _threshold, _attack, _release, _makeUpGain;
};

class DistortionAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(DistortionAudioEffectExt, FilterAudioEffectExt, _level)
  EffectParameter _level;
};

class EchoAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(EchoAudioEffectExt, FilterAudioEffectExt, _delay, _decay, _maxChannels, _drymix, _wetmix)
  EffectParameter _delay, _decay, _maxChannels, _drymix, _wetmix;
};

class FlangeAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(FlangeAudioEffectExt, FilterAudioEffectExt, _drymix, _wetmix, _depth, _rate)
  EffectParameter _drymix, _wetmix, _depth, _rate;
};

class HighpassSimpleAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(HighpassSimpleAudioEffectExt, FilterAudioEffectExt, _cutoffFreq)
  EffectParameter _cutoffFreq;
};

class HighpassAudioEffectExt : public HighpassSimpleAudioEffectExt {
  FIELDS(HighpassAudioEffectExt, HighpassSimpleAudioEffectExt, _resonance)
  EffectParameter _resonance;
};

class LowpassSimpleAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(LowpassSimpleAudioEffectExt, FilterAudioEffectExt, _cutoffFreq)
  EffectParameter _cutoffFreq;
};

class LowpassAudioEffectExt : public LowpassSimpleAudioEffectExt {
  FIELDS(LowpassAudioEffectExt, LowpassSimpleAudioEffectExt, _resonance)
  EffectParameter _resonance;
};

class NormalizeAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(NormalizeAudioEffectExt, FilterAudioEffectExt, _fadeInTime, _lowestVolume, _maximumAmp)
  EffectParameter _fadeInTime, _lowestVolume, _maximumAmp;
};

class ParamEQAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(ParamEQAudioEffectExt, FilterAudioEffectExt, _centerFreq, _octaveRange, _frequenceGain)
  EffectParameter _centerFreq, _octaveRange, _frequenceGain;
};

class ParameterAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(ParameterAudioEffectExt, FilterAudioEffectExt, _effect)
  EffectParameter _effect;
};

class PitchShifterAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(PitchShifterAudioEffectExt, FilterAudioEffectExt, _pitch, _fftSize, _overlap, _maxChannels)
  EffectParameter _pitch, _fftSize, _overlap, _maxChannels;
};

class SFXReverbAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(SFXReverbAudioEffectExt, FilterAudioEffectExt, _dryLevel, _room, _roomHF, _decayTime, _decayHFRatio,
         _reflections, _reflectDelay, _reverb, _reverbDelay, _diffusion, _density, _hfReference, _roomLF, _lfReference)
  EffectParameter _dryLevel, _room, _roomHF, _decayTime, _decayHFRatio, _reflections, _reflectDelay, _reverb,
      _reverbDelay, _diffusion, _density, _hfReference, _roomLF, _lfReference;
};

class VolumeAudioEffectExt : public FilterAudioEffectExt {
  FIELDS(VolumeAudioEffectExt, FilterAudioEffectExt, _volumeInfo)
  EffectParameter _volumeInfo;
};

}  // namespace game
