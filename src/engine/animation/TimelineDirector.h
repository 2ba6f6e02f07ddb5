#pragma once
#include "engine/animation/Timeline.h"
#include "engine/objects/Component.h"

namespace engine {

/// Plays a timeline on objects of its scene, after the animators.
class TimelineDirector : public Component {
  FIELDS(TimelineDirector, Component, _timeline, _targets, _playsOnStart, _loop, _unscaled)
 public:
  static constexpr int kOrder = -1000;  // cameras and followers see the result

  Timeline* GetTimeline() const { return _timeline; }
  /// From the current time on, or anew after the end.
  void Play();
  /// Back to the beginning; objects stay as they are.
  void Stop();
  bool IsPlaying() const { return _isPlaying; }
  /// In seconds.
  double CurrentTime() const { return _time; }
  /// Markers and signals in between are skipped, except for retroactive markers.
  void SetCurrentTime(double seconds);
  /// Starts all tracks anew at the current time, so that what was muted or unmuted counts.
  void Rebuild();

  void OnFirstFrame() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  void OnFieldsSet() override;

 private:
  using Players = std::vector<std::unique_ptr<TimelineTrack::Player>>;
  Players StartTracks() const;
  void Advance(double seconds);
  /// Plays on up to this time; false when something that was called ended or turned the play.
  bool ShowUntil(double time);

  Ref<Timeline> _timeline;
  std::map<std::string, Ref<SceneObject>> _targets;  // by the names that tracks use
  bool _playsOnStart = true;
  bool _loop = false;
  bool _unscaled = false;

  std::shared_ptr<const Players> _players;  // none while nothing plays
  std::vector<uint8_t> _told;               // markers that are done, for this time round
  double _time = 0;
  double _shown = 0;  // the tracks have shown all up to here
  bool _isPlaying = false;
};

}  // namespace engine
