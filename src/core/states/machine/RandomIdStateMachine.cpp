/*
 * Puts a random number into the animator's parameter on entry; a count below 1 is taken as 1.
 */
#include "core/states/machine/RandomIdStateMachine.h"

#include "core/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"

namespace game {

REGISTER(RandomIdStateMachine)

void RandomIdStateMachine::OnStateEntered(Animator& animator, const AnimatorStateInfo&) {
  animator.SetInt(_parameterName, Random::Range(0, std::max(_countAnimations, 1)));
}

}  // namespace game
