#include "audio/TimelineUtils.h"

#include "audio/AudioSystemManager.h"
#include "engine/animation/TimelineTracks.h"

namespace game {

REGISTER(TimelineEndMarker)
REGISTER(TimelineEndReceiver)

void TimelineUtils::SwitchMuting(TimelineDirector& director, bool isActive, bool withRebuilding) {
  if (!director.GetTimeline()) return;
  for (const auto& track : director.GetTimeline()->Tracks())
    if (dynamic_cast<AudioTrack*>(track.get())) track->SetMuted(isActive);
  if (withRebuilding) director.Rebuild();
}

void TimelineUtils::SwitchEnablingLikeAudio(TimelineDirector& director, const MixerGroup& audioGroup,
                                            bool withRebuilding) {
  const GroupContainer* group = AudioSystemManager::Instance().Groups().at(&audioGroup);
  SwitchMuting(director, !group->IsAudioEnabled(), withRebuilding);
}

}  // namespace game
