#pragma once
#include "characters/markers/CharacterMarkers.h"

namespace engine {
class Image;
}

namespace game {

class LocalCharacterCountryUi;

/// Over a fighter of an arena: his name, flag and face as well.
class CharacterArenaWorldObjectConnectorUiElement : public CharacterWorldObjectConnectorUiElement {
  FIELDS(CharacterArenaWorldObjectConnectorUiElement, CharacterWorldObjectConnectorUiElement, _coutryUi, _avatarImage)
 protected:
  void InitializeImpl() override;

 private:
  Ref<LocalCharacterCountryUi> _coutryUi;
  Ref<Image> _avatarImage;
};

}  // namespace game
