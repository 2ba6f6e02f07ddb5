#pragma once
#include "core/Engine.h"
#include "engine/maths/Curve.h"

namespace engine {
class Collider;
}

namespace game {

class AudioSystemSource;
class AudioSystemUnit;

enum class PlayType : int32_t {
  Default = 0,      // a new sound each time
  PlayExisted = 1,  // joins in when the sound plays already
};
ENUM(PlayType, Default, PlayExisted)

/// What becomes of the sound when the component is switched off.
enum class DisableType : int32_t {
  None = 0,
  ForgetUnit = 1,  // plays on by itself
  Stop = 2,
};
ENUM(DisableType, None, ForgetUnit, Stop)

/// A sound at a place of the level: the farther from the middle of the play, the quieter.
class Sound3dSfxSource : public Component {
  FIELDS(Sound3dSfxSource, Component, _key, _sound, _volumeCurve, _sourceCollider, _playType, _disableType)
 public:
  void Play() { Play(_currentUnit); }
  void Play(AudioSystemUnit* unit);
  void Stop() { Release(); }
  /// From now on `Play` plays this one.
  void SetSounds(AudioSystemUnit* unit) { _currentUnit = unit; }
  /// It plays on, as loud as it is now.
  void ForgetPreviousUnit() { _source = nullptr; }

  bool IsPlaying() const;
  /// The part that distance leaves.
  float Volume() const { return _volume; }

  void OnFieldsSet() override;
  void OnCreated() override;
  void OnFrame() override;
  void OnDisabled() override;
  void OnDestroyed() override { Release(); }

 private:
  void Release();
  void RefreshVolume();

  std::string _key = "Distance";  // of the volume factor
  Ref<AudioSystemUnit> _sound;
  Curve _volumeCurve;             // from the edge of the reach (0) to its middle (1)
  Ref<Collider> _sourceCollider;  // its size is the reach; touches nothing
  PlayType _playType = PlayType::Default;
  DisableType _disableType = DisableType::ForgetUnit;

  Ref<AudioSystemUnit> _currentUnit;
  Ref<AudioSystemSource> _source;
  Ref<AudioSystemUnit> _playedUnit;  // on that source
  float _size = 0;
  float _volume = 0;
};

}  // namespace game
