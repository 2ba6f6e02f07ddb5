/*
 * Turns an ease and a time into progress. Eased splits the number of the ease into a family and a
 * way, so kFamilies must keep the order of the enum, with three eases to a family. Run builds all
 * three ways from the one function that speeds up. Flashes go up and back, over a time that may be
 * eased first; whatever has no family gives the time as it is.
 */
#include "engine/maths/Ease.h"

#include <numbers>

namespace engine {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kOvershoot = 1.70158f;  // a tenth beyond the end

float Sine(float t) { return 1 - std::cos(t * kPi / 2); }
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
// At 0 the power would still be 2^-10, about 0.001, so the start is set by hand.
float Expo(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(std::max(0.f, 1 - t * t)); }
float Back(float t) { return t * t * ((kOvershoot + 1) * t - kOvershoot); }
float Elastic(float t) {
  constexpr float period = 0.3f;
  if (t <= 0 || t >= 1) return t <= 0 ? 0 : 1;
  return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * kPi / period);
}
float Bounce(float t) {
  float rest = 1 - t;
  constexpr float height = 7.5625f, width = 2.75f;
  // 7.5625 is 2.75 squared, so this first arc comes down to 0 just at 1 / width.
  if (rest < 1 / width) return 1 - height * rest * rest;
  if (rest < 2 / width) return rest -= 1.5f / width, 1 - (height * rest * rest + 0.75f);
  if (rest < 2.5f / width) return rest -= 2.25f / width, 1 - (height * rest * rest + 0.9375f);
  return rest -= 2.625f / width, 1 - (height * rest * rest + 0.984375f);
}

// Each family is one function that speeds up; the other two mirror it.
using Family = float (*)(float);
constexpr Family kFamilies[] = {Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Elastic, Back, Bounce};
enum Way { In, Out, InOut };

float Run(Family family, Way way, float t) {
  if (way == In) return family(t);
  if (way == Out) return 1 - family(1 - t);
  return t < 0.5f ? family(2 * t) / 2 : 1 - family(2 - 2 * t) / 2;
}

}  // namespace

float Eased(Ease ease, float time) {
  const int code = int(ease);
  if (ease >= Ease::InSine && ease <= Ease::InOutBounce) {
    // InOutCubic lies 8 after InSine: 8 / 3 is 2, Cubic, and 8 % 3 is 2, InOut.
    const int place = code - int(Ease::InSine);
    return Run(kFamilies[place / 3], Way(place % 3), time);
  }
  if (ease >= Ease::Flash && ease <= Ease::InOutFlash) {
    if (ease != Ease::Flash) time = Run(Quad, Way(code - int(Ease::InFlash)), time);
    return 1 - std::abs(1 - 2 * time);
  }
  return time;
}

}  // namespace engine
