#include "characters/looks/IdlePoses.h"

#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"

namespace game {

REGISTER(IdlePoses)

namespace {
constexpr NameId kPose = "ArenaState";
}

void IdlePoses::OnDisabled() {
  Tasks::StopAll(*this);
  if (auto* animator = Owner().Get<Animator>()) animator->SetInt(kPose, 0);
}

Task<> IdlePoses::Play() {
  const Ref<Animator> animator = Owner().Get<Animator>();
  while (animator && !_poses.empty()) {
    co_await Seconds(Random::Range(_pause.Min, _pause.Max));
    animator->SetInt(kPose, Random::Element(_poses));
    co_await Seconds(Random::Range(_length.Min, _length.Max));
    animator->SetInt(kPose, 0);
  }
}

}  // namespace game
