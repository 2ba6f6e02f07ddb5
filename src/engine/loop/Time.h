#pragma once
#include "engine/pch.h"

namespace engine {

/// The clocks of the game, in seconds. All stand still within a frame except `Precise`.
class Time {
 public:
  /// Game time: follows the time scale, stands while paused.
  static double Scaled();
  static float Delta();
  /// Game time without the time scale; stands while paused.
  static double Unscaled();
  static float UnscaledDelta();
  /// Since the start of the program, pauses included.
  static double Real();
  /// Start of the current physics step, in scaled time, and the step's length.
  static double PhysicsTime();
  static float PhysicsStep();
  static void SetPhysicsStep(float seconds);

  static float Scale();
  static void SetScale(float scale);
  /// A frame counts as no longer than this before the time scale, so slow motion keeps its pace at any frame rate.
  static float MaximumDelta();
  static void SetMaximumDelta(float seconds);
  static uint64_t FrameCount();

  /// Microseconds since 1970 in UTC. Follows the fixed clock of a scripted game.
  static int64_t UtcMicroseconds();
  /// What the player sets his machine's clock on by, or back. Only a fixed clock can be set.
  static void SetClockOn(double seconds);
  /// The clocks advance by fixed amounts, whatever the machine does.
  static bool IsFixed();
  /// For measuring, never for the game: seconds that run on within a frame.
  static double Precise();

 private:
  friend class Frame;
  static void Reset(bool fixed, int64_t utcMicroseconds);
  static void Advance(double seconds, bool paused);
  static void AdvancePhysics();
};

}  // namespace engine
