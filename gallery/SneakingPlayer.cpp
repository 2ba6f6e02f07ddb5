#include <deque>

#include "LevelStep.h"
#include "SimulatedPlayer.h"
#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/movement/MovementControllerBase.h"
#include "characters/sight/VisionBase.h"
#include "characters/weapons/WeaponBase.h"
#include "engine/physics/Physics.h"
#include "levels/damage/LayerNames.h"
#include "levels/fights/LevelBase.h"
#include "levels/objects/obstacles/ObstacleExts.h"
#include "levels/objects/obstacles/PatrolObstacle.h"
#include "levels/provider/LevelsManager.h"

namespace gallery {
namespace {

using namespace game;

constexpr double kOften = 0.1, kRemembered = 12;  // seconds of the game
constexpr double kStay = 1.1;                     // to aim there, and be away again
constexpr float kCareful = 0.5f;                  // how close a light may come

LayerMask Solid() { return {LayerNames::Wall().LayerMask.bits | LayerNames::Obstacles().LayerMask.bits}; }

struct Light {
  glm::vec3 eyes, forward;
  float slope, length;

  bool Reaches(const glm::vec3& place, float margin) const {
    const glm::vec3 way = glm::vec3(place.x, place.y, eyes.z) - eyes;
    const float distance = glm::length(way), along = glm::dot(way, forward);
    return distance < length + margin && along > 0 &&  // right behind his back one is safe
           glm::length(way - forward * along) < along * slope + margin &&
           !Physics::Ray(eyes, way / distance, distance, Solid());
  }
};

/// What he saw at one time.
struct Moment {
  double time;
  std::vector<Light> lights;

  bool IsLit(const std::vector<glm::vec3>& places, float margin) const {
    return std::ranges::any_of(lights, [&](const Light& light) {
      return std::ranges::any_of(places, [&](const glm::vec3& place) { return light.Reaches(place, margin); });
    });
  }

  /// If all go on as they moved since then.
  Moment After(double seconds, const Moment& before) const {
    Moment later = *this;
    later.time += seconds;
    if (before.lights.size() != lights.size() || time <= before.time) return later;
    const float share = float(seconds / (time - before.time));
    for (size_t i = 0; i < lights.size(); ++i) {
      if (glm::dot(lights[i].forward, before.lights[i].forward) < 0.9f) continue;  // has just turned round
      later.lights[i].eyes += (lights[i].eyes - before.lights[i].eyes) * share;
      later.lights[i].forward =
          glm::normalize(lights[i].forward + (lights[i].forward - before.lights[i].forward) * share);
    }
    return later;
  }
};

/// Follows his weapon only to where no light falls. He has watched how the lights come and go, and sets off when one
/// has just turned away.
class SneakingPlayer : public SimulatedPlayer {
 public:
  using SimulatedPlayer::SimulatedPlayer;

 protected:
  bool DaresToPress(const LevelBase& level) override {
    Watch(level);
    const WeaponBase* weapon = WeaponOf(level);
    if (!weapon) return false;
    const std::vector<glm::vec3> there = PlacesBelow(weapon->GetTransform().Position());
    const glm::vec3 body = level.Player()->CenterPoint()->Position();
    // Where the light comes to him, any dark place is better.
    return IsLitSoon({body}, kStay) ? !_watched.back().IsLit(there, 0.2f)
                                    : !IsLitSoon(there, kStay) && StaysDark(there);
  }

 private:
  /// One who lies stunned will look there again, where he looked before.
  static bool IsOver(const VisionBase& sight) {
    const auto* owner = sight.Owner().GetInParents<Character>();
    return owner ? !owner->HealthComponent()->IsAlive() : !sight.EnemyVisionState();
  }

  void Watch(const LevelBase& level) {
    const double now = Time::Scaled();
    if (!_watched.empty() && now < _watched.back().time + kOften) return;
    Moment moment{now, {}};
    for (const VisionBase* sight : level.Owner().GetAllInTree<VisionBase>())
      if (!IsOver(*sight))
        moment.lights.push_back({sight->GetTransform().Position(), sight->GetTransform().Forward(),
                                 std::tan(glm::radians(sight->FovAngle() / 2)), sight->VisionDistance()});
    for (PatrolObstacle* drone : level.Owner().GetAllInTree<PatrolObstacle>())
      if (drone->IsActive() && drone->Exts().Contains<ZoneCameraObstacleExt>())
        moment.lights.push_back({drone->MovementController()->ControlPoint->Position(), {0, -1, 0}, 0.4f, 3});
    _watched.push_back(std::move(moment));
    if (_watched.front().time < now - kRemembered) _watched.pop_front();
  }

  /// Where the body is that hangs by its hands, and then falls.
  static std::vector<glm::vec3> PlacesBelow(const glm::vec3& weapon) {
    constexpr float kStep = 0.6f, kHanging = 1.8f, kFalling = 4;
    const auto floor = Physics::Ray(weapon, {0, -1, 0}, kFalling, Solid());
    const float height = floor ? floor->distance : kFalling;
    std::vector<glm::vec3> places;
    for (float above = std::max(height, kHanging); above > 0; above -= kStep)
      places.push_back(weapon + glm::vec3(0, above - height, 0));
    return places;
  }

  bool IsLitSoon(const std::vector<glm::vec3>& places, double seconds) const {
    const Moment& before = _watched[_watched.size() - std::min<size_t>(_watched.size(), 3)];
    return std::ranges::any_of(std::array{0., seconds / 2, seconds}, [&](double ahead) {
      return _watched.back().After(ahead, before).IsLit(places, kCareful);
    });
  }

  /// For long enough, if the lights come and go as they did before.
  bool StaysDark(const std::vector<glm::vec3>& places) const {
    const Moment& now = _watched.back();
    double darkSince = -1, wasDark = 0;  // the last time, and how long it was the time before
    bool isLit = false;
    for (const Moment& moment : _watched) {
      if (moment.IsLit(places, kCareful) == isLit) continue;
      isLit = !isLit;
      if (!isLit) darkSince = moment.time;
      if (isLit && darkSince >= 0) wasDark = moment.time - darkSince;
    }
    return darkSince < 0 || now.time - darkSince < std::max(wasDark - kStay, 0.5);
  }

  std::deque<Moment> _watched;
};

/// As somebody does who knows the game: whoever is found tries again, and so does he who dares nothing any more.
Step SneakToTheBoss(std::span<const std::string> words, const ScriptHooks&) {
  const auto tries = ToNumber<int>(words[0]);
  if (!tries) throw std::invalid_argument(fmt::format("expected a number, found \"{}\"", words[0]));
  return [player = std::shared_ptr<SneakingPlayer>(), begin = 0., left = *tries]() mutable {
    constexpr float kRhythm = 1.2f, kDegreesOff = 8, kSeconds = 90;
    constexpr double kPatience = 70;
    if (!player) {
      player = std::make_shared<SneakingPlayer>(kRhythm, kDegreesOff, kSeconds);
      begin = Time::Unscaled();
    }
    if (!player->Play() && Time::Unscaled() - begin < kPatience) return false;
    CommonLevel& level = *LevelsManager::Instance().GetCurrentLevel<CommonLevel>();
    if (level.FinishInfo().IsWin) return true;
    if (--left <= 0) throw std::runtime_error("the boss was never reached unseen");
    player = nullptr;
    if (!level.IsLevelFinished()) level.FinishLevel(false);  // who leaves a level no longer plays for the event
    BeginLevel(level.CreateLevelInfo);
    return false;
  };
}

[[maybe_unused]] const bool kSneakToTheBoss =
    AddStepKind({"win-unseen", {"TRIES"}, "plays the level unseen, again when found", &SneakToTheBoss});
[[maybe_unused]] const bool kSneak =
    AddStepKind(PlayerStep<SneakingPlayer>("sneak", "plays the level unseen, aiming so far off"));

}  // namespace
}  // namespace gallery
