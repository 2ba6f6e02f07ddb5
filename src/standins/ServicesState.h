#pragma once
#include "core/Engine.h"
#include "engine/platform/StartOptions.h"

namespace game {

/// How all outside services do at the moment. The game is to go on the same whatever they do.
class ServicesState {
 public:
  enum class Kind : int32_t { Good, Slow, Failing, Silent };
  static inline Kind Now = Kind::Good;
  static constexpr double Delay = 8;  // seconds more on a slow day

  static bool AreFailing() { return Now == Kind::Failing; }
  /// What a service waits for before it answers: so many seconds, far more on a slow day, or for ever.
  static tasks::WaitFor Answer(double seconds);
  static engine::StartOption Option();
};

}  // namespace game
