#include "levels/fights/FightFinale.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/behaviour/CharacterImplementation.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/ragdoll/CollisionEntity.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "levels/camera/CameraController.h"
#include "levels/damage/LayerNames.h"
#include "levels/fights/LevelBase.h"
#include "levels/map/LevelMap.h"

namespace game {

namespace {

float DepthBelow(const glm::vec3& place) {
  constexpr float kDeepest = 30;
  const auto ground = Physics::Ray(place + glm::vec3(0, 0.5f, 0), {0, -1, 0}, kDeepest, LayerNames::AllGround());
  return ground ? ground->distance : kDeepest;
}

/// He would dance half in the air.
void StepFromEdge(Transform& figure) {
  constexpr glm::vec3 kFoot(0.3f, 0, 0);
  for (int steps = 0; steps < 4; ++steps) {
    const glm::vec3 place = figure.Position();
    const float difference = DepthBelow(place + kFoot) - DepthBelow(place - kFoot);
    if (std::abs(difference) < 0.4f) return;
    figure.SetPosition(place - std::copysign(0.5f, difference) * kFoot);
  }
}

/// In front of the beaten, who would lie across him; but not off a crate.
void StepForward(Transform& figure) {
  const glm::vec3 place = figure.Position(), inFront(place.x, place.y, 0.95f);
  if (DepthBelow(inFront) < DepthBelow(place) + 0.2f) figure.SetPosition(inFront);
}

bool StandsOnGround(const Character& character) {
  constexpr float kFeet = 0.3f;
  return Physics::Ray(character.GetTransform().Position() + glm::vec3(0, kFeet / 2, 0), {0, -1, 0}, kFeet,
                      LayerNames::AllGround())
      .has_value();
}

/// How far the camera keeps aside, so that a wall beside him does not fill half of the picture.
float FromWall(const Bounds& room, float place) {
  constexpr float kLeast = 1.05f;
  return std::clamp(place, room.min.x + kLeast, room.max.x - kLeast) - place;
}

}  // namespace

void FightFinale::LookAt(const Character& character, const char* cameraType) const {
  _level->CameraController()->SetCurrentTarget(character.CenterPoint());
  _level->CameraController()->SetNewCameraInfo(cameraType);
}

Task<> FightFinale::Win(Ref<Character> winner, Ref<Character> beaten) {
  constexpr double kFlight = 0.75;
  if (beaten) {
    LookAt(*beaten, CameraTypes::LastBlow);
    co_await UnscaledSeconds(kFlight);
    if (!winner) co_return;
  }
  LookAt(*winner, CameraTypes::PlayerWon);
  Celebrate(winner);
}

void FightFinale::Lose(Character& player) {
  LookAt(player, CameraTypes::PlayerKilled);
  constexpr std::array kWays{CheerType::Laughs, CheerType::Leaps, CheerType::Bows};
  const glm::vec3 place = player.CenterPoint()->Position();
  glm::vec3 toNearest(1000);
  size_t others = 0;
  for (const auto& other : _level->Characters()) {
    if (!other || other == &player || other->IsDamaged()) continue;
    other->CharacterWeaponController()->FinishAttack();  // or else his arms would go on aiming
    if (StandsOnGround(*other))
      other->CharacterAnimator()->Cheer(kWays[others++ % kWays.size()]);
    else
      Celebrate(other);  // who aims in the air would hang there for good
    const glm::vec3 way = other->CenterPoint()->Position() - place;
    if (glm::length(way) < glm::length(toNearest)) toNearest = way;
  }
  // One of them belongs into the picture if he is near enough.
  constexpr glm::vec2 kNear(3.4f, 2.6f);
  if (std::abs(toNearest.x) < kNear.x && std::abs(toNearest.y) < kNear.y)
    _level->CameraController()->AdditionalPositionOffsetVector = toNearest / 2.f;
}

Task<> FightFinale::Celebrate(Ref<Character> winner) {
  co_await Seconds(0.5);
  // A blow of the last moment still holds him.
  co_await Until([winner] { return !winner || !winner->IsDamaged(); });
  if (!winner) co_return;
  winner->SetCharacterState(CharacterState::Idle);
  winner->SwitchConstraints(true);
  winner->GetTransform().SetAngles({0, 20, 0});
  StepFromEdge(winner->GetTransform());
  StepForward(winner->GetTransform());
  const double latest = Time::Scaled() + 1.5;
  co_await Until([winner, latest] { return !winner || StandsOnGround(*winner) || Time::Scaled() > latest; });
  if (winner) Cheer(*winner);
  // A spring would throw him up for as long as he cheers.
  for (; winner; co_await NextFrame()) {
    Body& body = winner->CharacterRagdollController()->MainEntity().Rigidbody();
    const glm::vec3 velocity = body.Velocity();
    if (velocity.y > 0) body.SetVelocity({velocity.x, 0, velocity.z});
  }
}

void FightFinale::Cheer(Character& winner) {
  winner.CharacterAnimator()->Cheer(winner.CharacterImplementation()->Cheer());
  CameraController& camera = *_level->CameraController();
  const auto* map = _level->Owner().GetInTree<LevelMap>();
  if (map && camera.CurrentTarget() == winner.CenterPoint())
    camera.AdditionalPositionOffsetVector.x = FromWall(map->Room(), winner.CenterPoint()->Position().x);
}

}  // namespace game
