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
  FIELDS(AudioSystemUnit, Asset, Clips, MixerGroup, IsLoop, Volume, Pause, IsSaveStop, StopDuration, DisabledPlayType,
         HasPitch, PitchStartValue, PitchMaxValue, PitchIncreaseValue, PitchDicreasePerSecondValue, _exts)
 public:
  std::vector<Ref<SoundClip>> Clips;  // one of them by chance
  Ref<engine::MixerGroup> MixerGroup;
  bool IsLoop = false;
  float Volume = 1;
  float Pause = 0;          // real seconds from one play to the next; between them it is not heard
  bool IsSaveStop = false;  // fades out when it is stopped
  float StopDuration = 0.2f;
  DisabledGroupPlayType DisabledPlayType = DisabledGroupPlayType::Skip;

  // A sound that climbs when it is played quickly, and falls back in time.
  bool HasPitch = false;
  float PitchStartValue = 0;
  float PitchMaxValue = 4;
  float PitchIncreaseValue = 0.5f;
  float PitchDicreasePerSecondValue = 1;

  /// Never the same twice in a row. The chance that decides fights is not asked.
  SoundClip* NextClip() {
    const size_t count = Clips.size();
    if (count > 1) _clip = (_clip + 1 + (++_plays * 2654435761u >> 16) % (count - 1)) % count;
    return Clips[_clip];
  }
  /// False while the last play is too short ago.
  bool TryBegin() {
    const double now = Time::Real();
    if (now < _quietUntil && now >= _quietUntil - double(Pause)) return false;  // the clock may have begun anew
    _quietUntil = now + double(Pause);
    return true;
  }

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
  double _quietUntil = 0;
  size_t _clip = 0;
  uint32_t _plays = 0;
};

}  // namespace game
