#pragma once
#include "core/Engine.h"

namespace engine {
class Animator;
class Mesh;
class MeshRenderer;
}  // namespace engine

namespace game {

class Character;

enum class Expression : uint8_t { Usual, Blink, Hurt, Happy, Scared };
ENUM(Expression, Usual, Blink, Hurt, Happy, Scared)

/// Lets a figure look as it feels, and blink. Stands with the mesh of the usual face; its other faces lie in the same
/// folder under their names ("hurt"), so a skin that gives another usual face brings them all.
class CharacterFace : public Component {
  FIELDS(CharacterFace, Component, _ofStates)
 public:
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  Expression Feeling() const;
  /// Lets the time to the next one pass. Whether the eyes are closed now.
  bool Blink();
  void FindFaces(Mesh& usual);

  std::map<std::string, Expression, std::less<>> _ofStates;  // of the figure's animator

  Ref<Character> _character;
  Ref<Animator> _animator;
  Ref<MeshRenderer> _renderer;
  std::array<Ref<Mesh>, 5> _faces;
  Ref<Mesh> _shown;
  Expression _current = Expression::Usual;
  float _untilBlink = 0;
  float _blinkPhase = 0;
};

}  // namespace game
