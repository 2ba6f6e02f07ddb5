#include "engine/animation/Animator.h"
#include "engine/objects/Method.h"

namespace gallery {

using namespace engine;

/// Lets the player choose what a figure does.
class AnimatorBoard : public Component {
  FIELDS(AnimatorBoard, Component, _animator)
 public:
  void OnAttack() {}

 private:
  Ref<Animator> _animator;
};
REGISTER(AnimatorBoard)
METHOD(AnimatorBoard, OnAttack)

}  // namespace gallery
