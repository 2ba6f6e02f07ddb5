#pragma once
#include "core/Engine.h"

namespace engine {
class MeshRenderer;
}

namespace game {

class Character;

/// Stars that circle over the head of who has been knocked out, whichever way he lies. Stands in the head with their
/// mesh.
class DizzyStars : public Component {
  FIELDS(DizzyStars, Component, _height, _delay)
 public:
  void OnCreated() override;
  void OnLateFrame() override;

 private:
  float _height = 0.62f;  // over the head's middle
  float _delay = 0.7f;    // after the blow

  Ref<Character> _character;
  Ref<MeshRenderer> _stars;
  float _sinceBlow = 0;
};

}  // namespace game
