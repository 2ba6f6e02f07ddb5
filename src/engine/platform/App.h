#pragma once
#include "engine/objects/Event.h"

namespace engine {

/// The running program, as the game sees it.
class App {
 public:
  /// Ends the program after this frame, without a pause: what is not saved yet is not saved.
  static void Quit();
  static bool IsQuitting();
  /// Ends it as the window's cross does: after a pause, in which everything is saved.
  static void Close();

  /// Frames a second; 0 for as many as the display shows. Where its refreshes do not divide by them, it is a few more.
  static void SetTargetFrameRate(int framesPerSecond);
  /// How many refreshes of the display each picture stays; 0 does not wait for it.
  static void SetVerticalSync(int refreshes);

  /// The program was started with its test tools.
  static bool IsDeveloper();
  static void SetDeveloper(bool isDeveloper);
  /// Gives back to the system what is free.
  static void FreeMemory();
  /// The system runs short of it; raised once until there is enough again.
  static Event<>& OnLowMemory();

  static const std::string& Version();
  /// The program says it once, at its start.
  static void SetVersion(std::string version);

 private:
  friend class Program;
  static int TargetFrameRate();
  static bool IsClosing();
};

}  // namespace engine
