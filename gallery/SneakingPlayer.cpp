#include "SimulatedPlayer.h"
#include "characters/Character.h"
#include "characters/sight/VisionBase.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/physics/Physics.h"
#include "levels/damage/LayerNames.h"
#include "levels/fights/LevelBase.h"

namespace gallery {
namespace {

using namespace game;

/// Follows his weapon only to where no light falls, throws at whom he can reach, and else to where he comes closer to
/// the boss.
class SneakingPlayer : public SimulatedPlayer {
 public:
  using SimulatedPlayer::SimulatedPlayer;

 protected:
  bool IsTimeToPress(const LevelBase& level) override {
    _target.reset();
    const WeaponBase* weapon = WeaponOf(level);
    return weapon && !IsLit(level, weapon->GetTransform().Position());
  }

  std::optional<glm::vec3> ChooseTarget(const LevelBase& level) override {
    if (!_target) _target = Look(level);
    return _target;
  }

 private:
  static constexpr float kSpeed = 15;  // of a full throw
  static constexpr float kStep = 0.05f;
  static constexpr float kFlight = 0.9f;

  static WeaponBase* WeaponOf(const LevelBase& level) {
    return level.Player() ? level.Player()->CharacterWeaponController()->MainWeapon() : nullptr;
  }

  /// Whether one who hangs there is seen, or all but seen.
  static bool IsLit(const LevelBase& level, const glm::vec3& hands) {
    constexpr float kMargin = 0.7f, kDegrees = 8;
    for (const VisionBase* sight : level.Owner().GetAllInTree<VisionBase>()) {
      if (!sight->Owner().IsActive()) continue;
      const Transform& eyes = sight->GetTransform();
      for (const float below : {0.f, 0.8f, 1.6f}) {
        const glm::vec3 way = glm::vec3(hands.x, hands.y - below, eyes.Position().z) - eyes.Position();
        const float distance = glm::length(way);
        if (distance > sight->VisionDistance() + kMargin) continue;
        const float angle = glm::degrees(std::acos(std::clamp(glm::dot(way / distance, eyes.Forward()), -1.f, 1.f)));
        if (angle > sight->FovAngle() / 2 + kDegrees) continue;
        if (!Physics::Ray(eyes.Position(), way / distance, distance, Solid())) return true;
      }
    }
    return false;
  }
  static LayerMask Solid() { return {LayerNames::Wall().LayerMask.bits | LayerNames::Obstacles().LayerMask.bits}; }

  /// The best of some directions to throw in, by what is known of how an axe flies.
  static std::optional<glm::vec3> Look(const LevelBase& level) {
    const WeaponBase* weapon = WeaponOf(level);
    if (!weapon) return {};
    glm::vec3 from = weapon->GetTransform().Position();
    from.z = 0;
    float best = -1000;
    std::optional<glm::vec3> target;
    for (int degrees = 0; degrees < 360; degrees += 6) {
      const glm::vec3 direction(std::cos(glm::radians(float(degrees))), std::sin(glm::radians(float(degrees))), 0);
      const float worth = Worth(level, from, direction * kSpeed);
      if (worth <= best) continue;
      best = worth;
      target = level.Player()->CenterPoint()->Position() + direction * 5.f;
    }
    return target;
  }

  static float Worth(const LevelBase& level, glm::vec3 place, glm::vec3 speed) {
    for (float time = 0; time < kFlight; time += kStep) {
      const glm::vec3 step = speed * kStep;
      if (const auto hit = Physics::Ray(place, glm::normalize(step), glm::length(step), Solid())) {
        place = hit->point + hit->normal * 0.3f;
        break;
      }
      place += step;
      speed += Physics::Gravity() * kStep;
      for (const Character* enemy : level.Enemies())
        if (enemy && glm::distance(glm::vec2(enemy->CenterPoint()->Position()), glm::vec2(place)) < 0.5f)
          return 100 - time;
    }
    return place.y - (IsLit(level, place) ? 5.f : 0.f) + (SeesSomebody(level, place) ? 4.f : 0.f);
  }

  static bool SeesSomebody(const LevelBase& level, const glm::vec3& place) {
    return std::ranges::any_of(level.Enemies(), [&](const Character* enemy) {
      if (!enemy) return false;
      glm::vec3 way = enemy->CenterPoint()->Position() - place;
      way.z = 0;
      return !Physics::Ray(place, glm::normalize(way), glm::length(way), Solid());
    });
  }

  std::optional<glm::vec3> _target;
};

[[maybe_unused]] const bool kSneak =
    AddStepKind(PlayerStep<SneakingPlayer>("sneak", "plays the level unseen, aiming so far off"));

}  // namespace
}  // namespace gallery
