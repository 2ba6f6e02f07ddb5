#pragma once
#include "core/Engine.h"

namespace game {

/// Waits for what may never end. True when it has ended by then; otherwise it goes on without the one who waited.
template <class T>
Task<bool> AtMost(double realSeconds, Task<T> task) {
  const double end = Time::Real() + realSeconds;
  co_await Until([&] { return task.IsDone() || Time::Real() >= end; });
  co_return task.IsDone();
}

}  // namespace game
