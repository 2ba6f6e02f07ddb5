#pragma once
#include "engine/objects/Class.h"

namespace engine {

/// The places of a frame where the engine's modules do their work, in order. Component callbacks run between them.
enum class Phase : uint8_t {
  Input,     // window events, touches
  Simulate,  // inside each physics step, after the components' OnPhysicsStep
  Tweens,    // after OnFrame and the tasks
  Animators,
  Layout,  // after OnLateFrame: rectangles, the flush before canvases render, UI meshes
  Draw,
  End,  // after the end-of-frame waits, before destroyed objects are freed
};

/// One frame after another; see docs/architecture.md for what happens in each.
class Frame {
 public:
  /// Modules add their work once, at the start of the program; lower `order` first.
  static void On(Phase phase, std::function<void()> work, int order = 0);

  /// Real seconds since the last frame.
  static void Run(double seconds);
  /// Tells all components. While paused no frame runs, but real time goes on: call `PassPaused`.
  static void SetPaused(bool paused);
  static bool IsPaused();
  static void PassPaused(double seconds);
  static void SetFocus(bool focused);
  static void Quit();

  /// Starts all clocks and the source of chance anew. Fixed: nothing in the game reads the machine's clock from here
  /// on, so it runs the same way each time.
  static void Start(bool fixed = false, int64_t utcMicroseconds = 0);
  /// Ends scenes and tasks.
  static void Clear();

 private:
  friend class Component;
  friend void Destroy(Object&, float);
  friend void DestroyNow(Object&);
  friend void End(std::unique_ptr<Object>);
  static void Join(Component& component);
  static void Leave(Component& component);
  static void Call(FrameCall call);
  static void RunFirstFrames();
  static void RunPhysics();
  static void RunPhase(Phase phase);
  static void EndFrame();
  static void DestroyLater(Object& object, float seconds);
  static void Bury(std::unique_ptr<Object> object);
};

}  // namespace engine
