#pragma once
#include "core/Engine.h"
#include "engine/animation/TimelineDirector.h"

namespace engine {
class MixerGroup;
}

namespace game {

/// The end of a timeline; told also when playing starts behind it.
class TimelineEndMarker : public TimelineMarker {
  FIELDS(TimelineEndMarker, TimelineMarker)
 public:
  MarkerFlags Flags() const override { return MarkerFlags::Retroactive; }
};

/// Tells code that the timeline on its object has come to its end.
class TimelineEndReceiver : public Component, public ITimelineReceiver {
  FIELDS(TimelineEndReceiver, Component)
 public:
  Event<> OnTimelineEnd;
  void OnMarker(const TimelineMarker& marker) override {
    if (dynamic_cast<const TimelineEndMarker*>(&marker)) OnTimelineEnd();
  }
};

struct TimelineUtils {
  /// Of all sounds of the timeline. Without a rebuild it counts from the next start.
  static void SwitchMuting(TimelineDirector& director, bool isActive, bool withRebuilding = true);
  /// Silent while this part of the game's sound is.
  static void SwitchEnablingLikeAudio(TimelineDirector& director, const MixerGroup& audioGroup,
                                      bool withRebuilding = true);
};

}  // namespace game
