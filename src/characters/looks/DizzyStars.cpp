#include "characters/looks/DizzyStars.h"

#include "characters/Character.h"
#include "engine/render/MeshRenderer.h"

namespace game {

REGISTER(DizzyStars)

void DizzyStars::OnCreated() {
  _character = Owner().GetInParents<Character>();
  _stars = Owner().Get<MeshRenderer>();
  if (_stars) _stars->SetEnabled(false);
}

void DizzyStars::OnLateFrame() {
  constexpr float kTurnsPerSecond = 0.6f, kArrival = 0.25f;
  if (!_character || !_stars) return;
  const bool isOut = _character->CharacterState() == CharacterState::Killed;
  _sinceBlow = isOut ? _sinceBlow + Time::Delta() : 0;
  _stars->SetEnabled(_sinceBlow > _delay);
  if (!_stars->IsEnabled()) return;
  const float turn = glm::two_pi<float>() * kTurnsPerSecond * _sinceBlow;
  Transform& place = GetTransform();
  const glm::vec3 middleOfHead(0, 0.28f, 0);
  place.SetPosition(Owner().Parent()->GetTransform().PointToWorld(middleOfHead) + glm::vec3(0, _height, 0));
  place.SetRotation(glm::angleAxis(turn, glm::vec3(0, 1, 0)));
  place.SetLocalScale(glm::vec3(std::min((_sinceBlow - _delay) / kArrival, 1.f)));
}

}  // namespace game
