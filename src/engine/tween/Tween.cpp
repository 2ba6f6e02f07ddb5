/*
 * Turns the calls on a tween's handle into settings of, or orders to, the play behind it. Creating
 * a tween hands its play to the frame's list at once; the handle keeps only a reference. Each
 * setting returns the handle again, so that calls can be chained, and does nothing once the
 * reference reads as none.
 */
#include "engine/tween/Play.h"

namespace engine {

Tween::Tween(std::unique_ptr<Play> play) : _play(Play::Start(std::move(play))) {}

namespace {

/// Settings of a tween that has ended already go nowhere.
template <class F>
const Tween& With(const Tween& tween, Play* play, F&& change) {
  if (play) change(*play);
  return tween;
}

}  // namespace

Tween Tween::Ease(engine::Ease ease) const {
  return With(*this, _play, [&](Play& play) {
    play.ease = ease;
    // A curve goes before an ease, so an earlier one has to go for this ease to count.
    play.curve.reset();
  });
}
Tween Tween::Ease(const Curve& curve) const {
  return With(*this, _play, [&](Play& play) { play.curve = curve; });
}
Tween Tween::Delay(double seconds) const {
  // Through the virtual method, since a sequence moves its parts instead of storing a delay.
  return With(*this, _play, [&](Play& play) { play.SetDelay(seconds); });
}
Tween Tween::Loops(int count) const {
  // A count of 0 runs once, like 1.
  return With(*this, _play, [&](Play& play) { play.loops = count; });
}
Tween Tween::TimeScale(float scale) const {
  return With(*this, _play, [&](Play& play) { play.timeScale = scale; });
}
Tween Tween::Unscaled(bool unscaled) const {
  return With(*this, _play, [&](Play& play) { play.unscaled = unscaled; });
}
Tween Tween::Only(AxisConstraint axes) const {
  return With(*this, _play, [&](Play& play) { play.axes = axes; });
}
Tween Tween::Snap() const {
  return With(*this, _play, [](Play& play) { play.snap = true; });
}
Tween Tween::Relative() const {
  return With(*this, _play, [](Play& play) { play.relative = true; });
}
Tween Tween::Target(const Object& target) const {
  return With(*this, _play, [&](Play& play) { play.target = const_cast<Object*>(&target); });
}

Tween Tween::OnStep(const Callback<>& callback) const {
  return With(*this, _play, [&](Play& play) { play.onStep = callback; });
}
Tween Tween::OnComplete(const Callback<>& callback) const {
  return With(*this, _play, [&](Play& play) {
    // Cleared first, or the earlier callbacks would run as well.
    play.onComplete.Clear();
    play.onComplete.Add(callback);
  });
}
Tween Tween::AlsoOnComplete(const Callback<>& callback) const {
  return With(*this, _play, [&](Play& play) { play.onComplete.Add(callback); });
}

bool Tween::IsPaused() const { return _play && _play->paused; }
void Tween::Pause() const {
  if (_play) _play->paused = true;
}
void Tween::Resume() const {
  if (_play) _play->paused = false;
}
void Tween::Kill() const {
  // For a sequence this ends its parts too.
  if (_play) _play->End();
}
void Tween::Complete() const {
  if (_play) _play->Complete();
}

}  // namespace engine
