#pragma once
#include "core/Engine.h"
#include "core/utils/MinMax.h"

namespace game {

/// Lets a figure that waits strike a pose now and then.
class IdlePoses : public Component {
  FIELDS(IdlePoses, Component, _poses, _pause, _length)
 public:
  void OnEnabled() override { Play(); }
  void OnDisabled() override;

 private:
  Task<> Play();

  std::vector<int32_t> _poses{1, 2, 3, 4, 5};  // numbers of the animator's lobby poses
  MinMaxFloat _pause{0.5f, 3};
  MinMaxFloat _length{4, 6};
};

}  // namespace game
