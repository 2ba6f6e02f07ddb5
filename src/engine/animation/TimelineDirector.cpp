/*
 * Moves a timeline on with each late frame. Play starts the players, Advance splits a step at the
 * end of each round, and ShowUntil gives the tracks the span since _shown and then tells the
 * markers that are due. Whatever they call may stop, rebuild or move the play, so ShowUntil checks
 * after each call and Advance gives up when it returns false.
 */
#include "engine/animation/TimelineDirector.h"

#include "engine/loop/Time.h"
#include "engine/objects/SceneObject.h"

namespace engine {

REGISTER(TimelineDirector)

namespace {

// Spans leave out their start, so a round begins below 0 to include what stands at 0.
constexpr double kBeforeAll = -1;

}  // namespace

TimelineDirector::Players TimelineDirector::StartTracks() const {
  Players players;
  std::vector<std::string_view> names;
  for (const auto& [name, target] : _targets) names.push_back(name);
  for (const auto& track : _timeline->Tracks()) {
    const auto target = _targets.find(track->Target());
    if (target == _targets.end())
      throw std::runtime_error(fmt::format("{}: no target \"{}\" is given{}", _timeline->Path(), track->Target(),
                                           DidYouMean(track->Target(), names)));
    // A name listed without an object is passed over; only an unlisted one throws, even for a
    // muted track.
    if (target->second && !track->IsMuted()) players.push_back(track->Start(*target->second));
  }
  return players;
}

void TimelineDirector::OnFieldsSet() {
  if (_timeline) StartTracks();  // what the tracks name must stand in this scene
}

void TimelineDirector::Play() {
  if (!_timeline || _isPlaying) return;
  if (_time >= double(_timeline->Length())) _time = 0;
  // From any other time, the markers already told and the place reached are kept, so play resumes
  // after OnDisabled.
  if (_time == 0) {
    _told.assign(_timeline->Markers().size(), false);
    _shown = kBeforeAll;
  }
  _isPlaying = true;
  _players = std::make_shared<Players>(StartTracks());
}

void TimelineDirector::Stop() {
  _isPlaying = false;
  _players.reset();
  _time = 0;
}

void TimelineDirector::Rebuild() {
  if (_isPlaying) _players = std::make_shared<Players>(StartTracks());
}

void TimelineDirector::SetCurrentTime(double seconds) {
  if (!_timeline) return;
  _time = _shown = std::clamp(seconds, 0.0, double(_timeline->Length()));
  const auto& markers = _timeline->Markers();
  _told.resize(markers.size(), false);
  for (size_t i = 0; i < markers.size(); ++i) {
    // Markers ahead can be told again after a jump back. Retroactive ones behind keep their mark,
    // so those not yet told come with the next ShowUntil.
    if (double(markers[i]->Time()) > _time)
      _told[i] = false;
    else if (markers[i]->Flags() != MarkerFlags::Retroactive)
      _told[i] = true;
  }
}

bool TimelineDirector::ShowUntil(double time) {
  _time = time;
  const double from = std::exchange(_shown, time);
  const auto stillPlays = [this, players = _players, time] {
    return !IsRetired() && players && _players == players && _time == time;
  };
  // Holds the players alive through the loop, even if a call resets or replaces _players.
  const std::shared_ptr<const Players> players = _players;
  for (const auto& player : *players) {
    player->Show(from, time);
    if (!stillPlays()) return false;
  }
  for (size_t i = 0; i < _told.size(); ++i) {
    const TimelineMarker& marker = *_timeline->Markers()[i];
    if (_told[i] || double(marker.Time()) > time) continue;
    // Set before the calls, so the marker counts as done even if a receiver makes this return
    // early.
    _told[i] = true;
    for (ITimelineReceiver* receiver : Owner().GetAll<ITimelineReceiver>()) {
      receiver->OnMarker(marker);
      if (!stillPlays()) return false;
    }
  }
  return true;
}

void TimelineDirector::Advance(double seconds) {
  const double length = double(_timeline->Length());
  double time = _time + seconds;
  // With length 3, a step of 0.3 from 2.9 shows up to 3, then starts a new round and shows up to
  // 0.2.
  while (time >= length) {
    if (!ShowUntil(length)) return;
    if (!_loop) {
      _isPlaying = false;
      _players.reset();
      return;
    }
    time -= length;
    _time = 0;
    _shown = kBeforeAll;
    _told.assign(_told.size(), false);
  }
  ShowUntil(time);
}

void TimelineDirector::OnFirstFrame() {
  if (_playsOnStart) Play();
}

void TimelineDirector::OnLateFrame() {
  if (_isPlaying && _timeline) Advance(double(_unscaled ? Time::UnscaledDelta() : Time::Delta()));
}

void TimelineDirector::OnDisabled() {
  _isPlaying = false;
  _players.reset();
}

}  // namespace engine
