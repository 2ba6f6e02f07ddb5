/*
 * Draws numbers from one shared generator, so each draw moves the sequence on for whoever draws
 * next, and Seed starts it anew.
 */
#include "engine/maths/Random.h"

#include <random>

namespace engine {
namespace {

std::mt19937_64 source;

/// A point whose coordinates lie in [-1, 1], drawn again until its length is at most 1.
template <class V>
V InUnit() {
  V point;
  // Throwing away the corners of the square or cube keeps the remaining points evenly spread.
  do
    for (int i = 0; i < V::length(); ++i) point[i] = Random::Range(-1.f, 1.f);
  while (glm::dot(point, point) > 1);
  return point;
}

}  // namespace

void Random::Seed(uint64_t seed) { source.seed(seed); }

int Random::Range(int from, int to) {
  if (to <= from) return from;
  // Counted in 64 bits, since the span from the least to the greatest int does not fit an int.
  const uint64_t count = uint64_t(int64_t(to) - from);
  return int(from + int64_t(source() % count));
}

double Random::Range(double from, double to) {
  constexpr double steps = double((uint64_t(1) << 53) - 1);
  return std::lerp(from, to, double(source() >> 11) / steps);
}

float Random::Range(float from, float to) { return float(Range(double(from), double(to))); }

glm::vec2 Random::InDisc() { return InUnit<glm::vec2>(); }
glm::vec3 Random::InSphere() { return InUnit<glm::vec3>(); }

}  // namespace engine
