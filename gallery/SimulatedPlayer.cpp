#include "SimulatedPlayer.h"

#include "WayThroughLevel.h"
#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "engine/input/InputEvent.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBonus.h"
#include "levels/map/LevelMap.h"
#include "levels/objects/BonusFinishTrigger.h"
#include "levels/objects/obstacles/SwitcherObstacles.h"
#include "levels/objects/pickups/CurrencyTriggers.h"
#include "levels/provider/LevelsManager.h"
#include "modes/arena/fight/LevelArena.h"

namespace gallery {

using namespace game;

namespace {

constexpr float kLook = 0.2f, kAiming = 0.5f;  // after the press
constexpr float kReaction = 0.3f;

glm::vec2 Middle() { return glm::vec2(Screen::Size()) * glm::vec2(0.5f, 0.45f); }

std::optional<glm::vec2> Nearest(const std::vector<glm::vec2>& places, const glm::vec2& from) {
  const auto nearest =
      std::ranges::min_element(places, {}, [&](const glm::vec2& place) { return glm::distance(place, from); });
  return nearest == places.end() ? std::nullopt : std::optional(*nearest);
}

[[maybe_unused]] const bool kFight =
    AddStepKind(PlayerStep<SimulatedPlayer>("fight", "plays the level, aiming so far off"));

}  // namespace

WeaponBase* SimulatedPlayer::WeaponOf(const LevelBase& level) {
  return level.Player() ? level.Player()->CharacterWeaponController()->MainWeapon() : nullptr;
}

bool SimulatedPlayer::Play() {
  auto* level = LevelsManager::Instance().GetCurrentLevel<LevelBase>();
  const float now = float(Time::Unscaled());
  if (!level || level->CurrentState.Value() < CommonLevelState::Started) {
    if (_asked < 0) _asked = now;
    if (now - _asked > _seconds) throw std::runtime_error("no level begins");
    return false;
  }
  if (_begin < 0) {
    _begin = _next = now;
    _gameBegin = Time::Scaled();
    _opponents = level->Enemies().size();
  }
  if (level->CurrentState.Value() >= CommonLevelState::Finished) return Finish(*level);
  if (level->Player() && level->Player()->HealthComponent()->IsAlive()) _alive = now;
  if (now - _begin > _seconds) throw std::runtime_error("the level has no end");
  if (!_isPressed && DaresToPress(*level) && (now >= _next || HasArrived(*level, now))) {
    Press(now);
  } else if (_isPressed) {
    if (now >= _pressed + kLook) Aim(*level);
    if (now >= _pressed + kAiming) Release();
  }
  return false;
}

bool SimulatedPlayer::Finish(LevelBase& level) {
  if (_isPressed) Release();
  log::Info("FIGHT {} {} against {} after {:.1f} s ({:.1f} s of the game)", level.Owner().Name(),
            level.FinishInfo().IsWin ? "won" : "lost", _opponents, _alive - _begin, Time::Scaled() - _gameBegin);
  return true;
}

void SimulatedPlayer::Press(float now) {
  _isPressed = true;
  _pressed = now;
  _place = Middle();
  _off = _degreesOff * std::normal_distribution<float>()(_chance);
  _target.reset();
  Feed({.kind = InputEvent::Kind::MousePressed, .position = _place});
}

void SimulatedPlayer::Aim(LevelBase& level) {
  const Camera* camera = level.CameraController() ? level.CameraController()->CurrentCamera() : nullptr;
  const Character* player = level.Player();
  if (!camera || !player) return;
  const glm::vec2 from = player->CenterPoint()->Position();
  if (!_target) _target = Target(level, from);
  if (!_target) return;
  const auto at = [&](const glm::vec2& place) { return glm::vec2(camera->WorldToScreen({place, 0})); };
  const glm::vec2 way = at(*_target) - at(from);
  if (glm::length(way) < 1) return;
  const float angle = std::atan2(way.y, way.x) + glm::radians(_off);
  _place = Middle() + glm::vec2(std::cos(angle), std::sin(angle)) * float(Screen::Size().x) * 0.4f;
  Feed({.kind = InputEvent::Kind::MouseMoved, .position = _place});
}

/// Whom he can hit, or else the next place on the way; to a key or a switch when all are behind doors.
std::optional<glm::vec2> SimulatedPlayer::Target(LevelBase& level, const glm::vec2& from) {
  std::vector<glm::vec2> wanted, openers;
  if (const auto* bonus = dynamic_cast<LevelBonus*>(&level))
    wanted.emplace_back(bonus->BonusFinishTrigger()->FinishPoint().Position());
  for (const Character* enemy : level.Enemies())
    if (enemy && !enemy->IsDamaged()) wanted.emplace_back(enemy->CenterPoint()->Position());
  for (const auto* key : level.Owner().GetAllInTree<LockKeyTrigger>())
    if (!key->IsCollected()) openers.emplace_back(key->GetTransform().Position());
  for (const auto* lever : level.Owner().GetAllInTree<SwitcherObstacles>())
    if (lever->CanSwitch()) openers.emplace_back(lever->GetTransform().Position() + glm::vec3(0, 0.5f, 0));

  // In an arena they come to him.
  const LevelMap* map = dynamic_cast<LevelArena*>(&level) ? nullptr : level.Owner().GetInTree<LevelMap>();
  if (!map) return Nearest(wanted, from);
  const WayThroughLevel way(*map);
  for (const std::vector<glm::vec2>& goals : {wanted, openers}) {
    std::vector<glm::vec2> seen, steps;
    for (const glm::vec2& goal : goals)
      if (const auto step = way.NextPlace(from, goal)) (*step == goal ? seen : steps).push_back(*step);
    _isOnTheWay = seen.empty();
    if (!seen.empty() || !steps.empty()) return Nearest(seen.empty() ? steps : seen, from);
  }
  return {};
}

/// The weapon is where he wants to go, or no longer comes nearer.
bool SimulatedPlayer::HasArrived(const LevelBase& level, float now) {
  const WeaponBase* weapon = WeaponOf(level);
  if (!weapon || !_target || !_isOnTheWay) return false;
  const float left = glm::distance(glm::vec2(weapon->GetTransform().Position()), *_target);
  const bool isFurther = left > std::exchange(_left, left);
  return now > _released + kReaction && (left < 1 || isFurther);
}

void SimulatedPlayer::Release() {
  _isPressed = false;
  _released = float(Time::Unscaled());
  _next = _pressed + _rhythm;
  _left = INFINITY;
  Feed({.kind = InputEvent::Kind::MouseReleased, .position = _place});
}

}  // namespace gallery
