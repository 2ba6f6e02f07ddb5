#pragma once
#include "core/collections/ListUtills.h"
#include "core/utils/MinMax.h"
#include "engine/assets/Asset.h"

namespace engine {
class MixerGroup;
class SoundClip;
}  // namespace engine

namespace game {

enum class DisabledGroupPlayType : int32_t {
  Default = 0,  // waits in silence until its group is on again
  Skip = 1,     // is not played at all
};
ENUM(DisabledGroupPlayType, Default, Skip)

/// Further settings of a sound, for whoever knows their kind.
class AudioSystemUnitExt : public Object {
  FIELDS(AudioSystemUnitExt, Object)
 public:
  virtual ~AudioSystemUnitExt() = 0;
};

/// One sound of the game, as everybody plays it.
class AudioSystemUnit : public Asset {
  FIELDS(AudioSystemUnit, Asset, Clips, MixerGroup, IsLoop, Volume, IsSaveStop, StopDuration, DisabledPlayType,
         HasPitch, PitchStartValue, PitchMaxValue, PitchIncreaseValue, PitchDicreasePerSecondValue, _exts)
 public:
  std::vector<Ref<SoundClip>> Clips;  // one of them by chance
  Ref<engine::MixerGroup> MixerGroup;
  bool IsLoop = false;
  float Volume = 1;
  bool IsSaveStop = false;  // fades out when it is stopped
  float StopDuration = 0.2f;
  DisabledGroupPlayType DisabledPlayType = DisabledGroupPlayType::Skip;

  // A sound that climbs when it is played quickly, and falls back in time.
  bool HasPitch = false;
  float PitchStartValue = 0;
  float PitchMaxValue = 4;
  float PitchIncreaseValue = 0.5f;
  float PitchDicreasePerSecondValue = 1;

  /// Shared by all plays of this sound.
  float PitchValue() const { return _pitchValue; }
  void SetPitchValue(float value) { _pitchValue = MinMaxFloat{PitchStartValue, PitchMaxValue}.Clamp(value); }
  void ResetPitch() { _pitchValue = std::min(PitchStartValue, PitchMaxValue); }

  /// The first of this kind, or none.
  template <class T>
  T* GetExt() const {
    return ListUtills::GetTElement<T>(_exts);
  }
  template <class T>
  bool TryGetExt(T*& ext) const {
    return ext = GetExt<T>();
  }

 private:
  std::vector<std::unique_ptr<AudioSystemUnitExt>> _exts;
  float _pitchValue = 0;
};

}  // namespace game
