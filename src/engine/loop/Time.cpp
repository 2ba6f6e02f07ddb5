/*
 * Keeps one set of clocks for the whole program: the getters read it and Advance moves it on by
 * one frame. Real time moves on every call, while game time, the frame count and both deltas stay
 * as they were during a pause. Physics time moves separately, one step a call. Settings made
 * before a Reset are lost, since it puts step, scale and limit back to their defaults.
 */
#include "engine/loop/Time.h"

#include <chrono>

namespace engine {
namespace {

struct Clocks {
  double scaled = 0, unscaled = 0, real = 0, physics = 0;
  float delta = 0, unscaledDelta = 0;
  float step = 0.02f, scale = 1, maximumDelta = 1 / 3.f;
  uint64_t frames = 0;
  bool fixed = false;
  int64_t utc = 0;
} clocks;

int64_t MachineUtc() {
  using namespace std::chrono;
  return duration_cast<microseconds>(system_clock::now().time_since_epoch()).count();
}

}  // namespace

double Time::Scaled() { return clocks.scaled; }
float Time::Delta() { return clocks.delta; }
double Time::Unscaled() { return clocks.unscaled; }
float Time::UnscaledDelta() { return clocks.unscaledDelta; }
double Time::Real() { return clocks.real; }
double Time::PhysicsTime() { return clocks.physics; }
float Time::PhysicsStep() { return clocks.step; }
void Time::SetPhysicsStep(float seconds) { clocks.step = std::max(seconds, 0.0001f); }
float Time::Scale() { return clocks.scale; }
void Time::SetScale(float scale) { clocks.scale = std::max(scale, 0.f); }
float Time::MaximumDelta() { return clocks.maximumDelta; }
void Time::SetMaximumDelta(float seconds) { clocks.maximumDelta = seconds; }
uint64_t Time::FrameCount() { return clocks.frames; }
int64_t Time::UtcMicroseconds() {
  // A fixed clock is the time given to Reset plus real time, so it runs on through a pause: 2.5
  // real seconds add 2500000.
  return clocks.fixed ? clocks.utc + int64_t(std::llround(clocks.real * 1e6)) : MachineUtc();
}

void Time::SetClockOn(double seconds) { clocks.utc += int64_t(std::llround(seconds * 1e6)); }

bool Time::IsFixed() { return clocks.fixed; }

double Time::Precise() {
  using namespace std::chrono;
  return duration<double>(steady_clock::now().time_since_epoch()).count();
}

void Time::Reset(bool fixed, int64_t utcMicroseconds) {
  clocks = {};
  clocks.fixed = fixed;
  clocks.utc = utcMicroseconds;
}

void Time::Advance(double seconds, bool paused) {
  clocks.real += seconds;
  if (paused) return;
  ++clocks.frames;
  clocks.unscaledDelta = float(seconds);
  clocks.unscaled += seconds;
  // The limit comes before the scale: 0.5 seconds at scale 0.5 and the default limit give 1/3 *
  // 0.5, about 0.167, while the unscaled delta is 0.5.
  clocks.delta = std::min(float(seconds), clocks.maximumDelta) * clocks.scale;
  clocks.scaled += double(clocks.delta);
}

void Time::AdvancePhysics() { clocks.physics += double(clocks.step); }

}  // namespace engine
