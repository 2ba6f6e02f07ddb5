#pragma once
#include "core/Engine.h"

namespace game {

class Character;

/// Who is to be made where, for levels that make their characters themselves.
class CharacterCreationInfo : public Object {
  FIELDS(CharacterCreationInfo, Object, SpawnPoint, CharacterTemplate)
 public:
  Ref<Transform> SpawnPoint;
  Ref<Character> CharacterTemplate;
};

class EnemyCreationInfo : public CharacterCreationInfo {
  FIELDS(EnemyCreationInfo, CharacterCreationInfo)
};
class PlayerCreationInfo : public CharacterCreationInfo {
  FIELDS(PlayerCreationInfo, CharacterCreationInfo)
};

}  // namespace game
