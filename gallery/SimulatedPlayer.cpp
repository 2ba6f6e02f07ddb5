#include "SimulatedPlayer.h"

#include "characters/Character.h"
#include "engine/input/InputEvent.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBase.h"
#include "levels/provider/LevelsManager.h"

namespace gallery {

using namespace game;

namespace {

constexpr float kAiming = 0.5f;

float Distance(const Character& one, const Character& other) {
  return glm::distance(one.CenterPoint()->Position(), other.CenterPoint()->Position());
}

glm::vec2 Middle() { return glm::vec2(Screen::Size()) * glm::vec2(0.5f, 0.45f); }

[[maybe_unused]] const bool kFight =
    AddStepKind(PlayerStep<SimulatedPlayer>("fight", "plays the level, aiming so far off"));

}  // namespace

bool SimulatedPlayer::Play() {
  auto* level = LevelsManager::Instance().GetCurrentLevel<LevelBase>();
  if (!level || level->CurrentState.Value() < CommonLevelState::Started) return false;
  const float now = float(Time::Unscaled());
  if (_begin < 0) {
    _begin = _next = now;
    _gameBegin = Time::Scaled();
  }
  if (level->CurrentState.Value() >= CommonLevelState::Finished) return Finish(*level);
  if (now - _begin > _seconds) throw std::runtime_error("the level has no end");
  if (!_isPressed && now >= _next) {
    if (IsTimeToPress(*level)) Press();
  } else if (_isPressed) {
    Aim(*level);
    if (now >= _next + kAiming) Release();
  }
  return false;
}

bool SimulatedPlayer::Finish(LevelBase& level) {
  if (_isPressed) Release();
  log::Info("FIGHT {} {} after {:.1f} s ({:.1f} s of the game)", level.Owner().Name(),
            level.FinishInfo().IsWin ? "won" : "lost", Time::Unscaled() - double(_begin), Time::Scaled() - _gameBegin);
  return true;
}

void SimulatedPlayer::Press() {
  _isPressed = true;
  _next = float(Time::Unscaled());
  _place = Middle();
  _off = _degreesOff * std::normal_distribution<float>()(_chance);
  Feed({.kind = InputEvent::Kind::MousePressed, .position = _place});
}

std::optional<glm::vec3> SimulatedPlayer::ChooseTarget(const LevelBase& level) {
  const Character* target = nullptr;
  for (const Character* enemy : level.Enemies())
    if (enemy && !enemy->IsDamaged() &&
        (!target || Distance(*level.Player(), *enemy) < Distance(*level.Player(), *target)))
      target = enemy;
  if (!target) return {};
  return target->CenterPoint()->Position();
}

void SimulatedPlayer::Aim(const LevelBase& level) {
  const Camera* camera = level.CameraController() ? level.CameraController()->CurrentCamera() : nullptr;
  if (!camera || !level.Player()) return;
  const std::optional<glm::vec3> target = ChooseTarget(level);
  if (!target) return;
  const auto at = [&](const glm::vec3& place) { return glm::vec2(camera->WorldToScreen(place)); };
  const glm::vec2 way = at(*target) - at(level.Player()->CenterPoint()->Position());
  if (glm::length(way) < 1) return;
  const float angle = std::atan2(way.y, way.x) + glm::radians(_off);
  _place = Middle() + glm::vec2(std::cos(angle), std::sin(angle)) * float(Screen::Size().x) * 0.4f;
  Feed({.kind = InputEvent::Kind::MouseMoved, .position = _place});
}

void SimulatedPlayer::Release() {
  _isPressed = false;
  _next += _rhythm;
  Feed({.kind = InputEvent::Kind::MouseReleased, .position = _place});
}

}  // namespace gallery
