#pragma once
#include "engine/pch.h"

namespace engine {

/// The date of a game with fixed clocks. Every new data folder begins on the same day; a used one goes on where it was,
/// also after a crash, so that time never runs backwards for what was saved.
class FixedDate {
 public:
  FixedDate();
  ~FixedDate();
  FixedDate(const FixedDate&) = delete;

  /// Microseconds since 1970.
  int64_t Start() const { return _start; }
  /// Once a frame.
  void Keep(int64_t now) const;

 private:
  int _file = -1;
  int64_t _start;
};

}  // namespace engine
