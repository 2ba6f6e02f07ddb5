#pragma once
#include "engine/objects/Class.h"

namespace engine {

class Animator;

/// What an animator plays on one layer.
struct AnimatorStateInfo {
  std::string_view name;
  float progress = 0;  // 1 at the end of the clip; a loop counts on
  float length = 0;    // seconds, without any speed
  bool loops = false;
  int layer = 0;
};

/// Something to do when an animator enters or leaves the state that lists it. Each animator has its own copy.
class StateBehaviour : public Object {
  FIELDS(StateBehaviour, Object)
 public:
  virtual void OnStateEntered(Animator&, const AnimatorStateInfo&) {}
  virtual void OnStateLeft(Animator&, const AnimatorStateInfo&) {}
};

}  // namespace engine
