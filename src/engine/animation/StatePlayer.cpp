/*
 * Moves one layer through its states and adds the clips that play to the mixer with their weights.
 * Advance cuts a step where a transition opens: FindNext picks it, Pass plays up to it, Take
 * switches the state, and the rest of the step goes on in the new one. Progress counts lengths of
 * the blended clip and is not wrapped in loops, so its whole part is the round. News is only
 * queued in the context. Show also keeps the mix that Take freezes when a blend is cut short.
 */
#include "engine/animation/StatePlayer.h"

namespace engine {
namespace {

constexpr double kHair = 1e-6;  // of progress, lost to rounding

/// The progress at which a transition opens: in a loop, each time round.
double OpensAt(const AnimatorTransition& transition, double progress, bool loops) {
  const double after = double(transition.after);
  if (after < 0) return progress;
  if (!loops || after > 1) return std::max(after, progress);
  // With `after` 0.25 and progress 2.1 this gives 0.25 + ceil(1.85) = 2.25. Without the hair, a
  // progress rounded to just over 2.25 would wait for 3.25.
  return after + std::max(0.0, std::ceil(progress - after - kHair));
}

}  // namespace

StatePlayer::Blend StatePlayer::BlendOf(const AnimatorState& state, const Context& context) {
  Blend blend;
  if (state.clips.empty()) return blend;
  size_t second = 0;
  if (state.clips.size() > 1) {
    // Relies on clips sorted by `at`. For clips at 0, 1 and 3, a value of 2 blends the last two
    // with ratio 0.5; values outside the range show the nearest end alone.
    const float value = float(context.parameters[state.blendIndex]);
    while (second + 1 < state.clips.size() && state.clips[second].at < value) ++second;
    if (second > 0) {
      const float from = state.clips[second - 1].at, to = state.clips[second].at;
      blend.ratio = to > from ? std::clamp((value - from) / (to - from), 0.f, 1.f) : 1;
    }
  }
  blend.first = &context.clips[state.clips[second > 0 ? second - 1 : 0].number];
  blend.second = &context.clips[state.clips[second].number];
  // An empty blend has length 0 and no clips: progress then stands still, and Show and TellEvents
  // return early.
  if (!blend.first->clip || !blend.second->clip) return {};
  blend.length = glm::mix(blend.first->clip->Length(), blend.second->clip->Length(), blend.ratio);
  blend.loops = (blend.ratio > 0.5f ? blend.second : blend.first)->clip->Loops();
  return blend;
}

AnimatorStateInfo StatePlayer::Info(const Context& context) const {
  if (!_now.state) return {};
  const Blend blend = BlendOf(*_now.state, context);
  return {_now.state->name, float(_now.progress), blend.length, blend.loops, _index};
}

void StatePlayer::Tell(AnimatorNews::Kind kind, Context& context) const {
  if (_now.state && !_now.state->behaviours.empty()) context.news.push_back({kind, _now.state, Info(context)});
}

void StatePlayer::Enter(const AnimatorState& state, double progress, Context& context) {
  // Must come before _now is replaced, because the news takes its state and info from there.
  Tell(AnimatorNews::Kind::Left, context);
  // Events are told strictly after `told`, so it starts a hair early to include one exactly at the
  // entry point.
  _now = {&state, progress, progress - kHair};
  Tell(AnimatorNews::Kind::Entered, context);
}

void StatePlayer::Play(const AnimatorState& state, float progress, Context& context) {
  _fade = 1;
  Enter(state, double(progress), context);
}

const AnimatorTransition* StatePlayer::FindNext(const Context& context, double& seconds) const {
  const Blend blend = BlendOf(*_now.state, context);
  const double speed = double(_now.state->speed);
  const AnimatorTransition* first = nullptr;
  seconds = INFINITY;
  const auto look = [&](const std::vector<AnimatorTransition>& transitions, bool fromAny) {
    for (const AnimatorTransition& one : transitions) {
      if (fromAny && one.target == _now.state && !one.hasTrigger) continue;  // would begin anew all the time
      if (!std::all_of(one.when.begin(), one.when.end(), [&](const AnimatorCondition& condition) {
            return condition.Holds(context.parameters[condition.index]);
          }))
        continue;
      const double left = OpensAt(one, _now.progress, blend.loops) - _now.progress;
      // With 0.5 left of a 2 second blend at speed 2, the wait is 0.5 seconds. A state that stands
      // still or runs backwards never reaches a later opening.
      const double in = left <= kHair ? 0 : speed > 0 ? left * double(blend.length) / speed : INFINITY;
      // On a tie the earlier one stays, so transitions from any state win over the state's own,
      // and an infinite wait is never chosen.
      if (in >= seconds) continue;
      seconds = in;
      first = &one;
    }
  };
  look(_layer->any, true);
  look(_now.state->next, false);
  return first;
}

void StatePlayer::Take(const AnimatorTransition& transition, Context& context) {
  for (const AnimatorCondition& condition : transition.when)
    if (context.controller.Parameters()[condition.index].kind == AnimatorParameter::Kind::Trigger)
      context.parameters[condition.index] = 0;
  // A finished blend makes the current state the one to fade out; a cut one freezes the last shown
  // mix. At a fade of exactly 0 the new state has not shown yet, so the old source of the blend
  // stays.
  if (_fade >= 1) {
    _before = _now;
    _isFrozen = false;
  } else if (_fade > 0) {
    _frozen = _shown;
    _isFrozen = true;
  }
  _fadeSeconds = double(transition.over);
  // Without a duration the fade is done at once, which also keeps Pass from dividing by zero.
  _fade = _fadeSeconds > 0 ? 0 : 1;
  Enter(*transition.target, 0, context);
}

void StatePlayer::Pass(double seconds, Context& context) {
  const auto pass = [&](Playing& playing) {
    const Blend blend = BlendOf(*playing.state, context);
    if (blend.length > 0) playing.progress += seconds * double(playing.state->speed / blend.length);
    return blend;
  };
  TellEvents(pass(_now), context);
  if (_fade >= 1) return;
  // The state that fades out keeps moving, but its events are not told.
  if (!_isFrozen) pass(_before);
  _fade += seconds / _fadeSeconds;
}

void StatePlayer::TellEvents(const Blend& blend, Context& context) {
  const double from = _now.told;
  // `told` never falls back, so no event comes twice when progress does.
  const double to = _now.told = std::max(from, _now.progress + kHair);
  const BoundClip* heavier = blend.ratio > 0.5f ? blend.second : blend.first;
  if (!heavier || heavier->clip->Events().empty()) return;
  const AnimationClip& clip = *heavier->clip;
  const double lastRound = blend.loops ? std::floor(to) : 0;
  // In a loop an event at a quarter of the clip stands at 0.25, 1.25, 2.25 and so on; going from
  // 0.9 to 2.3 tells the last two.
  for (double round = blend.loops ? std::max(0.0, std::floor(from)) : 0; round <= lastRound; ++round)
    for (const AnimationClip::Event& event : clip.Events())
      if (const double at = round + double(event.time / clip.Length()); at > from && at <= to)
        context.news.push_back({AnimatorNews::Kind::Event, _now.state, Info(context), &event, &clip});
}

void StatePlayer::Advance(double seconds, Context& context) {
  // The limit ends a circle of transitions that open without any wait; what is left of the step
  // then passes in the state reached.
  constexpr int kHops = 8;  // states may open into each other at once
  for (int hop = 0; hop < kHops; ++hop) {
    double wait;
    const AnimatorTransition* next = FindNext(context, wait);
    if (!next || wait > seconds) break;
    Pass(wait, context);
    seconds -= wait;
    Take(*next, context);
  }
  Pass(seconds, context);
}

void StatePlayer::Show(const Playing& playing, float weight, ClipMixer& mixer, const Context& context) {
  const Blend blend = BlendOf(*playing.state, context);
  if (!blend.first) return;
  const float progress =
      float(blend.loops ? playing.progress - std::floor(playing.progress) : std::min(playing.progress, 1.0));
  mixer.Add(blend.first->bound, progress * blend.first->clip->Length(), weight * (1 - blend.ratio));
  mixer.Add(blend.second->bound, progress * blend.second->clip->Length(), weight * blend.ratio);
}

void StatePlayer::Show(ClipMixer& mixer, const Context& context) {
  const float fade = float(std::min(_fade, 1.0));
  // Eases the blend in and out: a fade of 0.25 gives a weight of about 0.16, and 0.5 stays 0.5.
  const float weight = fade * fade * (3 - 2 * fade);
  if (weight < 1) {
    if (_isFrozen)
      mixer.Add(_frozen, 1 - weight);
    else
      Show(_before, 1 - weight, mixer, context);
  }
  Show(_now, weight, mixer, context);
  _shown = mixer.Shown();
}

}  // namespace engine
