#pragma once
#include "core/Engine.h"
#include "engine/maths/Color.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class TextUniversal;

/// A name with a flag.
class CharacterCoutryUi : public Component {
  FIELDS(CharacterCoutryUi, Component, _name, _country)
 public:
  void Initialize(const std::string& name, Sprite* flag);

 protected:
  Ref<TextUniversal> _name;
  Ref<Image> _country;
};

/// In a colour of its own.
class LocalCharacterCountryUi : public CharacterCoutryUi {
  FIELDS(LocalCharacterCountryUi, CharacterCoutryUi)
 public:
  using CharacterCoutryUi::Initialize;
  void Initialize(const std::string& name, Sprite* flag, const Color& nameColor);
  void ChangeColor(const Color& nameColor);
};

}  // namespace game
