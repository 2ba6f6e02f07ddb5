#pragma once
#include "engine/loop/Task.h"

namespace engine {

/// What happens outside of the game and goes on while it is paused, such as the answer of a server.
class Outside {
 public:
  /// Like `RealSeconds`, but who waits goes on during a pause, too.
  static Task<> Seconds(double seconds);

  /// For the frame loop: before the tasks of a frame.
  static void Advance();
  /// While no frame runs.
  static void AdvancePaused();
};

namespace tasks {

/// Lets those go on whose awaited task has ended.
void RunReady();

}  // namespace tasks
}  // namespace engine
