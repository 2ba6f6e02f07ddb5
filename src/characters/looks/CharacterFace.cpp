#include "characters/looks/CharacterFace.h"

#include "characters/Character.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/render/MeshRenderer.h"

namespace game {

REGISTER(CharacterFace)

void CharacterFace::OnFirstFrame() {
  _character = Owner().GetInParents<Character>();
  _animator = Owner().GetInParents<Animator>();
  _renderer = Owner().Get<MeshRenderer>();
  // Figures blink at different times, and none asks for the chance that decides fights.
  _blinkPhase = float(std::hash<std::string>()(Owner().PathName()) % 1000) / 1000;
  _untilBlink = 1 + 3 * _blinkPhase;
}

void CharacterFace::OnFrame() {
  if (!_renderer || !_renderer->GetMesh()) return;
  if (_renderer->GetMesh() != _shown.Get()) FindFaces(*_renderer->GetMesh());
  const bool isBlinking = Blink();
  _current = Feeling();
  if (_current == Expression::Usual && isBlinking) _current = Expression::Blink;
  _shown = _faces[size_t(_current)];
  _renderer->SetMesh(_shown);
}

Expression CharacterFace::Feeling() const {
  if (_character) switch (_character->CharacterState()) {
      case CharacterState::Damaged:
      case CharacterState::Killed:
        return Expression::Hurt;
      case CharacterState::Falling:
        return Expression::Scared;
      default:
        break;
    }
  if (!_animator || !_animator->IsRunning()) return Expression::Usual;
  const auto found = _ofStates.find(_animator->State().name);
  return found == _ofStates.end() ? Expression::Usual : found->second;
}

bool CharacterFace::Blink() {
  constexpr float kBlink = 0.1f, kShortest = 2, kLongest = 5;
  _untilBlink -= Time::Delta();
  if (_untilBlink > 0) return false;
  if (_untilBlink > -kBlink) return true;
  _blinkPhase = glm::fract(_blinkPhase + 0.618f);
  _untilBlink = glm::mix(kShortest, kLongest, _blinkPhase);
  return false;
}

void CharacterFace::FindFaces(Mesh& usual) {
  constexpr std::array kNames{"usual", "blink", "hurt", "happy", "scared"};
  const std::string folder = usual.Path().substr(0, usual.Path().find_last_of('/') + 1);
  for (size_t i = 0; i < _faces.size(); ++i) {
    Mesh* face = folder.ends_with("faces/") ? Assets::TryLoad<Mesh>(folder + kNames[i]) : nullptr;
    _faces[i] = face ? face : &usual;
  }
}

}  // namespace game
