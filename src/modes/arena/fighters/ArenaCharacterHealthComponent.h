#pragma once
#include "characters/CharacterHealthComponent.h"

namespace game {

class IArenaCharacterImplementation;

/// Numbers in the fighter's colour instead of his skin's.
class ArenaCharacterHealthComponent : public CharacterHealthComponent {
  FIELDS(ArenaCharacterHealthComponent, CharacterHealthComponent)
 public:
  Color CharacterColor() const override;
  void Initialize(Character& character) override;

 private:
  IArenaCharacterImplementation* _arenaCharacterImplementation = nullptr;  // on the same object
};

}  // namespace game
