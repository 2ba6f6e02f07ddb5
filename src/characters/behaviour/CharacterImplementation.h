#pragma once
#include "characters/CharacterAnimatorController.h"

namespace game {

class Character;

/// What decides for a character: a finger, or the logic of an opponent. It is asked at the moments of his life.
class CharacterImplementation : public Component {
  FIELDS(CharacterImplementation, Component)
 public:
  game::Character& Character() const { return *_character; }
  void SetCharacter(game::Character& character) { _character = &character; }

  virtual bool IsImmortally() const { return false; }
  virtual CheerType Cheer() const { return CheerType::Leaps; }
  virtual void Initialize() {}
  virtual void Dispose() {}
  virtual void StartLevel() {}  // the fight begins
  virtual void Refresh() {}     // each frame
  virtual void OnKilled() {}
  virtual void Damaged() {}  // stunned from now on
  virtual void FinishDamaged() {}
  virtual void BlockAll() {}  // the level is over
  virtual void FinishLevel() {}

 private:
  Ref<game::Character> _character;
};

}  // namespace game
