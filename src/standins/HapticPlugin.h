#pragma once
#include "core/Engine.h"

namespace game {

/// The kinds of feedback that a device can give to the hand.
enum class ImpactFeedback : int32_t {
  Light = 0,
  Medium = 1,
  Heavy = 2,
  Selection = 3,
  Success = 4,
  Warning = 5,
  Failure = 6,
  None = 7,
};
ENUM(ImpactFeedback, Light, Medium, Heavy, Selection, Success, Warning, Failure, None)

/// Impacts at their times, in scaled seconds or real ones.
struct HapticSequence {
  struct Element {
    float time = 0;
    ImpactFeedback kind = ImpactFeedback::Light;
  };
  std::vector<Element> elements;
  bool isUnscaled = false;
};

/// Stands in for a phone's vibration: a game pad rumbles, and whoever wants to can see what was felt.
struct HapticPlugin {
  static bool IsSupported() { return true; }
  static void Impact(ImpactFeedback kind);
  static void CustomImpact(float amplitude, float seconds);
  static void Vibrate() { CustomImpact(0.6f, 0.4f); }
  /// Raised with everything that is played.
  static Event<ImpactFeedback>& Played();
};

}  // namespace game
