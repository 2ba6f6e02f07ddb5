#include "audio/effects/AudioEffect.h"

#include "engine/sound/Mixer.h"

namespace game {

AudioEffect::AudioEffect(const AudioParameter& parameter, engine::Mixer& mixer, float defaultValue)
    : _parameterName(parameter.ParameterName), _mixer(&mixer), _range{parameter.Range.Min, defaultValue} {
  _factors.SetValue(DefaultValueKey, 1);
  _factors.OnValueRefreshed.Add(this, &AudioEffect::RefreshParameter);
}

void AudioEffect::RefreshParameter() { _mixer->Set(_parameterName, _range.ValueByRatio(_factors.Multiplication())); }

void AudioEffect::SetEffect(const ApplyEffectInfo& info) {
  const std::string key = info.ParameterInfo.Key();
  Tween& fade = _fades[key];
  fade.Kill();
  const float end = _range.RatioByValue(info.Target, 1);
  if (MathUtils::IsEquals(info.Duration, 0.f, MathUtils::kTolerance)) {
    _factors.SetValue(key, end);
    return info.Callback();
  }
  float start;
  if (!_factors.TryGetValue(key, start)) start = 1;
  fade = Tween::Between(this, start, end, info.Duration, [this, key](float factor) { _factors.SetValue(key, factor); })
             .Ease(info.Curve)
             .Unscaled()
             .OnComplete(info.Callback);
}

}  // namespace game
