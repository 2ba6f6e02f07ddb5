#include "SimulatedPlayer.h"
#include "characters/Character.h"
#include "characters/sight/VisionBase.h"
#include "characters/weapons/WeaponBase.h"
#include "engine/physics/Physics.h"
#include "levels/damage/LayerNames.h"
#include "levels/fights/LevelBase.h"

namespace gallery {
namespace {

using namespace game;

/// Follows his weapon only to where no light falls, unless it comes to where he is.
class SneakingPlayer : public SimulatedPlayer {
 public:
  using SimulatedPlayer::SimulatedPlayer;

 protected:
  bool DaresToPress(const LevelBase& level) override {
    const WeaponBase* weapon = WeaponOf(level);
    if (!weapon) return false;
    constexpr float kCareful = 0.5f, kAfraid = 0.9f;
    return !IsLit(level, weapon->GetTransform().Position(), kCareful) ||
           IsLit(level, level.Player()->CenterPoint()->Position(), kAfraid);
  }

 private:
  /// Whether one who hangs there by his hands is seen, or closer to it than he wants to be.
  static bool IsLit(const LevelBase& level, const glm::vec3& hands, float margin) {
    const LayerMask solid{LayerNames::Wall().LayerMask.bits | LayerNames::Obstacles().LayerMask.bits};
    for (const VisionBase* sight : level.Owner().GetAllInTree<VisionBase>()) {
      if (!sight->EnemyVisionState()) continue;
      const glm::vec3 eyes = sight->GetTransform().Position(), forward = sight->GetTransform().Forward();
      const float slope = std::tan(glm::radians(sight->FovAngle() / 2));
      for (const float below : {0.f, 0.8f, 1.6f}) {
        const glm::vec3 way = glm::vec3(hands.x, hands.y - below, eyes.z) - eyes;
        const float distance = glm::length(way), along = glm::dot(way, forward);
        const bool isInCone = distance < sight->VisionDistance() + margin && along > -margin &&
                              glm::length(way - forward * along) < std::max(along, 0.f) * slope + margin;
        if (isInCone && !Physics::Ray(eyes, way / distance, distance, solid)) return true;
      }
    }
    return false;
  }
};

[[maybe_unused]] const bool kSneak =
    AddStepKind(PlayerStep<SneakingPlayer>("sneak", "plays the level unseen, aiming so far off"));

}  // namespace
}  // namespace gallery
