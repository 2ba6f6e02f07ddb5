#pragma once
#include "core/lifecycle/HostExt.h"

namespace game {

class Character;

/// Gives one character a behaviour of its own.
class CharacterExtensionBase : public HostExt<Character> {
  FIELDS(CharacterExtensionBase, Object)
 public:
  virtual void Refresh(float /*deltaTime*/) {}

 protected:
  game::Character& Character() const { return *Host(); }
};

}  // namespace game
