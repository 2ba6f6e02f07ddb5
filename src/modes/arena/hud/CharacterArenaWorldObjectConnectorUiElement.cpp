/*
 * Adds an arena fighter's name, flag and avatar to what the base connector sets up.
 */
#include "modes/arena/hud/CharacterArenaWorldObjectConnectorUiElement.h"

#include "engine/ui/graphics/Image.h"
#include "levels/hud/CharacterHealthBarUi.h"
#include "modes/arena/fighters/IArenaCharacterImplementation.h"
#include "modes/arena/hud/CharacterCoutryUi.h"

namespace game {

REGISTER(CharacterArenaWorldObjectConnectorUiElement)

void CharacterArenaWorldObjectConnectorUiElement::InitializeImpl() {
  CharacterWorldObjectConnectorUiElement::InitializeImpl();
  const auto* arena = IArenaCharacterImplementation::Of(TargetCharacter());
  // A target without the arena interface keeps just the base set-up. Either widget may also be
  // missing from the template.
  if (!arena) return;
  if (_coutryUi) _coutryUi->Initialize(arena->CountryInfo().Name, arena->CountryInfo().Country);
  if (_avatarImage) _avatarImage->SetSprite(arena->AvatarImage());
}

}  // namespace game
