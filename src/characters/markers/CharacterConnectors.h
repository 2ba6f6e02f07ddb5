#pragma once
#include "core/Engine.h"

namespace game {

class Character;

/// A mark on the screen that belongs to one character.
class CharacterWorldObjectConnectorUiElement : public Component {
  FIELDS(CharacterWorldObjectConnectorUiElement, Component)
};

/// Brings each character of a level its mark.
class CharacterWorldObjectConnector : public Component {
  FIELDS(CharacterWorldObjectConnector, Component)
 public:
  void AddTarget(Character&) {}
  void RemoveTarget(Character&) {}
};

class PlayerConnector : public Component {
  FIELDS(PlayerConnector, Component)
 public:
  void AddTarget(Character&) {}
  void RemoveTarget(Character&) {}
};

}  // namespace game
