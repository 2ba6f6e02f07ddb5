#pragma once

namespace engine {

/// The motors of a game pad; without one nothing happens.
class Rumble {
 public:
  /// From 0 to 1: the heavy motor and the light one.
  static void Play(float heavy, float light, float seconds);
};

}  // namespace engine
