#pragma once
#include "engine/pch.h"

namespace engine {

/// Finds the frames in which the game works long, and what in them does, for the option `--long-frames`. Only the main
/// thread's own work counts, so a busy machine changes little.
class LongFrames {
 public:
  /// From now on, those that take longer.
  static void Begin(double seconds);
  static bool IsOn() { return _isOn; }
  /// `moment` tells the reader where in the game it was.
  static void EndFrame(std::string_view moment);
  /// What one picture took of all processors.
  static void AddPicture(std::string_view moment, double seconds);
  /// The longest first, each with what took most of it; then what pictures take, from the first moment to the last.
  static std::string Report();

  // What makes no frame stand out: each picture is drawn, without a graphics card by the processor. And what other
  // threads would do if the clocks were not fixed.
  static constexpr std::string_view kDrawing = "drawing", kElsewhere = "other threads";

  /// Counts something from here to the end of the block, without what others inside it count for themselves. `which`
  /// has to live as long.
  class Watch {
   public:
    explicit Watch(std::string_view what, std::string_view which = {}) {
      if (_isOn) Start(what, which);
    }
    ~Watch() {
      if (_isStarted) Stop();
    }
    Watch(const Watch&) = delete;
    Watch& operator=(const Watch&) = delete;

   private:
    void Start(std::string_view what, std::string_view which);
    void Stop();

    bool _isStarted = false;
    std::string_view _what, _which;
    Watch* _outer = nullptr;
    double _begin = 0, _inner = 0;
  };

 private:
  inline static bool _isOn = false;
};

}  // namespace engine
