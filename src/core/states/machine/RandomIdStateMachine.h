#pragma once
#include "engine/animation/StateBehaviour.h"

namespace game {

/// Lets an animator's state choose one of several variants each time that it is entered.
class RandomIdStateMachine : public engine::StateBehaviour {
  FIELDS(RandomIdStateMachine, StateBehaviour, _parameterName, _countAnimations)
 public:
  void OnStateEntered(engine::Animator& animator, const engine::AnimatorStateInfo& info) override;

 private:
  std::string _parameterName;
  int32_t _countAnimations = 1;
};

}  // namespace game
