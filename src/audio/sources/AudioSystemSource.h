#pragma once
#include "audio/AudioActivity.h"
#include "audio/sources/AudioSourceStates.h"
#include "core/values/NumbersValuesList.h"
#include "engine/maths/Curve.h"
#include "engine/tween/Tween.h"

namespace engine {
class AudioSource;
}

namespace game {

class AudioSystemUnit;
class GroupContainer;

/// A change of one volume factor over time.
struct ApplyVolumeInfo {
  std::string Key;
  float Target = 0;
  float Duration = 0;
  engine::Curve Curve;
  engine::Callback<> Callback;
};

/// One voice of a mixer group. It plays the sound that it was set up for and follows its group when that is switched
/// off and on.
class AudioSystemSource : public Component {
  FIELDS(AudioSystemSource, Component, _sound)
 public:
  static constexpr const char* UnitVolumeKey = "Unit";

  /// Factors by key; their product is what is heard.
  FloatValuesList Volumes;

  void Create(GroupContainer& group);
  /// Plays this from the start, whatever was there before.
  void Setup(AudioSystemUnit& unit);
  /// Ends the sound, slowly when it asks for that.
  void Disable();

  /// The group has been switched.
  void ApplyActivity(const AudioActivity& activity);
  /// Switches this source alone.
  void SwitchActivity(const AudioActivity& activity);
  /// Moves a factor in real time; does nothing when there is none of this key.
  void ApplyVolume(const ApplyVolumeInfo& info);

  const AudioActivity& LastChangeActivity() const { return _lastChangeActivity; }
  bool IsBlocked() const { return _isBlocked; }
  AudioSystemUnit* Unit() const { return _unit; }
  GroupContainer* Group() const { return _group; }
  AudioSource& Sound() const { return *_sound; }

  bool IsPlaying() const;
  /// Plays, or would if it were not blocked.
  bool IsSourceAvailable() const { return IsPlaying() || _isBlocked; }
  bool IsFree() const;
  /// Fades out, or was stopped while its group is off.
  bool IsEnding() const { return _controller.IsEnding(); }
  /// Busy with this sound.
  bool IsCorrect(const AudioSystemUnit* unit) const { return !IsFree() && _unit == unit; }

 private:
  void RefreshVolume();
  void ApplyPitch(AudioSystemUnit& unit);

  Ref<AudioSource> _sound;
  Ref<AudioSystemUnit> _unit;
  Ref<GroupContainer> _group;
  AudioActivity _lastChangeActivity = AudioActivity::Default();
  AudioBlocks _blocks;
  bool _isBlocked = false;
  std::map<std::string, Tween> _volumeFades;
  AudioSourceStateController _controller{*this};
};

}  // namespace game
