#pragma once
#include "engine/assets/Asset.h"
#include "engine/objects/SceneObject.h"

namespace engine {

/// One thing that a timeline moves, plays or calls, on an object that the director names.
class TimelineTrack : public Object {
  FIELDS(TimelineTrack, Object, _target, _muted)
 public:
  /// The track at work on its object, until the director stops or is built anew.
  class Player {
   public:
    virtual ~Player() = default;
    /// All that lies after `from` and up to `to`. After a jump, `from` is where it led.
    virtual void Show(double from, double to) = 0;
  };
  virtual std::unique_ptr<Player> Start(SceneObject& target) const = 0;

  /// The name under which the director knows the object.
  const std::string& Target() const { return _target; }
  bool IsMuted() const { return _muted; }
  /// Counts from the next time that a director starts or is built anew.
  void SetMuted(bool muted) { _muted = muted; }

 private:
  std::string _target;
  bool _muted = false;
};

enum class MarkerFlags : uint8_t { None = 0, Retroactive = 2 };  // told also when playing starts behind it

/// A moment of a timeline that the components on the director's object hear of.
class TimelineMarker : public Object {
  FIELDS(TimelineMarker, Object, _time)
 public:
  float Time() const { return _time; }
  virtual std::string_view Id() const { return {}; }
  virtual MarkerFlags Flags() const { return MarkerFlags::None; }

 private:
  float _time = 0;
};

/// A component that hears of markers.
struct ITimelineReceiver {
  virtual ~ITimelineReceiver() = default;
  virtual void OnMarker(const TimelineMarker& marker) = 0;
};

/// What happens when, on several tracks side by side:
///
///   { "class": "Timeline", "length": 3,
///     "tracks": [ { "class": "AnimationTrack", "target": "Hero", "clips": [[0, "animations/figure/Win"]] } ],
///     "markers": [ { "class": "TimelineEndMarker", "time": 3 } ] }
class Timeline : public Asset {
  FIELDS(Timeline, Asset, _length, _tracks, _markers)
 public:
  float Length() const { return _length; }
  const std::vector<std::unique_ptr<TimelineTrack>>& Tracks() const { return _tracks; }
  const std::vector<std::unique_ptr<TimelineMarker>>& Markers() const { return _markers; }
  void OnLoaded() override;

 private:
  float _length = 0;
  std::vector<std::unique_ptr<TimelineTrack>> _tracks;
  std::vector<std::unique_ptr<TimelineMarker>> _markers;  // by time
};

}  // namespace engine
