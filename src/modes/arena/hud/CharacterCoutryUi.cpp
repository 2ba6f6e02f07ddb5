/*
 * Fills an optional name text and an optional flag image; the derived class fills them the same
 * way, then tints the name.
 */
#include "modes/arena/hud/CharacterCoutryUi.h"

#include "engine/ui/graphics/Image.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(CharacterCoutryUi)
REGISTER(LocalCharacterCountryUi)

void CharacterCoutryUi::Initialize(const std::string& name, Sprite* flag) {
  if (_name) _name->SetPlainText(name);
  if (!_country) return;
  _country->SetSprite(flag);
  // A null flag switches off the image's whole object, not just its picture.
  _country->Owner().SetActive(flag);
}

void LocalCharacterCountryUi::Initialize(const std::string& name, Sprite* flag, const Color& nameColor) {
  Initialize(name, flag);
  ChangeColor(nameColor);
}
void LocalCharacterCountryUi::ChangeColor(const Color& nameColor) {
  if (_name) _name->SetColor(nameColor);
}

}  // namespace game
