#include "levels/objects/pickups/PlayerDamagedTrigger.h"

#include "characters/Character.h"
#include "characters/behaviour/PlayerCharacterImplementation.h"
#include "feedback/EffectSpawner.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(MagnetConfig)
REGISTER(PlayerDamagedTrigger)

void PlayerDamagedTrigger::CharacterTrigger(Character& character) {
  if (dynamic_cast<PlayerCharacterImplementation*>(character.CharacterImplementation())) TryCollect();
}

void PlayerDamagedTrigger::TryCollect() {
  if (!std::exchange(_isCollected, true)) Collect();
}

void PlayerDamagedTrigger::Collect() {
  if (_impact.Impact() && _effect) _effect->Spawn();
  Owner().SetActive(false);
}

void PlayerDamagedTrigger::Scatter() {
  SwitchAvailability(false);
  const glm::vec3 place = GetTransform().Position() + glm::vec3(Random::InDisc() * _magnetConfig->ScatterRadius, 0);
  _currentTween = Sequence(this)
                      .Append(Tween::Move(GetTransform(), place, double(_magnetConfig->ScatterDuration))
                                  .Ease(_magnetConfig->ScatterCurve))
                      .Wait(double(_magnetConfig->DelayToMagnet))
                      .Call({this, &PlayerDamagedTrigger::StartMagnet});
  _currentTween.Unscaled();
}

void PlayerDamagedTrigger::StartMagnet() {
  _currentTween = {};
  _isMagneting = true;
  _collectDistance = _magnetConfig->MagnetCollectDistance * _magnetConfig->MagnetCollectDistance;
}

void PlayerDamagedTrigger::OnFrame() {
  Character* player = _isMagneting && Level() ? Level()->Player() : nullptr;
  if (!player) return;
  const glm::vec3 way = player->CenterPoint()->Position() - GetTransform().Position();
  if (glm::dot(way, way) < _collectDistance) {
    _isMagneting = false;
    return CharacterTrigger(*player);
  }
  const float step = std::min(_magnetConfig->MagnetSpeed * Time::UnscaledDelta(), glm::length(way));
  GetTransform().SetPosition(GetTransform().Position() + glm::normalize(way) * step);
}

}  // namespace game
