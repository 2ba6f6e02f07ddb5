#pragma once
#include "audio/effects/EffectParameter.h"
#include "core/values/NumbersValuesList.h"
#include "engine/tween/Tween.h"

namespace game {

/// A parameter of the mixer that several may pull at. Each holds a factor: 1 leaves the mixer's own value, 0 is the
/// least value; the parameter follows the product, so that whoever lets go leaves in force what the others want.
class AudioEffect : public Object {
 public:
  static constexpr const char* DefaultValueKey = "Default";

  AudioEffect(const AudioParameter& parameter, engine::Mixer& mixer, float defaultValue);
  void SetEffect(const ApplyEffectInfo& info);

  const std::string& ParameterName() const { return _parameterName; }
  /// The mixer's own.
  float DefaultValue() const { return _range.Max; }
  const MinMaxFloat& Range() const { return _range; }

 private:
  void RefreshParameter();

  std::string _parameterName;
  Ref<engine::Mixer> _mixer;
  MinMaxFloat _range;
  FloatValuesList _factors;
  std::map<std::string, Tween> _fades;
};

}  // namespace game
