/*
 * Checks a loaded timeline and sorts its markers, so that the director tells them in order of
 * time.
 */
#include "engine/animation/Timeline.h"

namespace engine {

REGISTER(TimelineTrack)
REGISTER(TimelineMarker)
REGISTER(Timeline)

void Timeline::OnLoaded() {
  // A looping director takes the length off its time for each round, which would never end at
  // zero.
  if (_length <= 0) throw std::runtime_error("needs a \"length\"");
  if (std::count(_tracks.begin(), _tracks.end(), nullptr)) throw std::runtime_error("has an empty track");
  for (const auto& marker : _markers)
    if (!marker || marker->Time() > _length)
      throw std::runtime_error(fmt::format("a marker must stand within its {} seconds", _length));
  std::sort(_markers.begin(), _markers.end(), [](const auto& a, const auto& b) { return a->Time() < b->Time(); });
}

}  // namespace engine
