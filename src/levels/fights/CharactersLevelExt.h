#pragma once
#include "core/values/ChangeableValueObject.h"
#include "levels/model/CommonLevelExt.h"

namespace game {

class Character;
class CharacterWorldObjectConnector;
class LevelBase;
class LevelEntityId;

/// Who lives in a level. It finds the characters in the level's template, takes them through the level's life, and
/// books each death before it tells of it.
class CharactersLevelExt : public CommonLevelExt {
  FIELDS(CharactersLevelExt, CommonLevelExt, _playerId, _enemyId, _bossId, _playerTemplate, _characterInfoConnector)
 public:
  /// The dead one is in none of the lists any more.
  Event<Character&> OnCharacterKilled;
  ChangeableValueObject<Character> Player;

  const std::vector<Ref<Character>>& Characters() const { return _characters; }  // the living, the player included
  const std::vector<Ref<Character>>& Enemies() const { return _enemies; }        // the living, the boss included
  Character* Boss() const { return _boss; }
  int KilledEnemiesCount() const { return _killedEnemiesCount; }  // without bosses
  int KilledBossesCount() const { return _killedBossesCount; }

  // By the tags of the characters.
  bool IsPlayer(const Character& character) const;
  bool IsBoss(const Character& character) const;
  bool IsEnemy(const Character& character) const;

  /// A new one, initialized and part of the level.
  Character& CreateCharacter(const Character& original, const glm::vec3& position);
  /// Takes the place of the player, who is hidden with his weapon.
  Character& CreatePlayer(const glm::vec3& position);
  /// One who was in the level's template takes no part: he is in no list, and nobody waits for his death.
  void RemoveCharacter(Character& character);

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;
  virtual void CharacterOnKilled(Character& character);

 private:
  void InitCharacter(Character& character);
  void RefreshCharacters();

  Ref<LevelEntityId> _playerId, _enemyId, _bossId;
  Ref<Character> _playerTemplate;
  Ref<CharacterWorldObjectConnector> _characterInfoConnector;

  std::vector<Ref<Character>> _characters;
  std::vector<Ref<Character>> _enemies;
  Ref<LevelBase> _levelBase;
  Ref<Character> _boss;
  int _killedEnemiesCount = 0;
  int _killedBossesCount = 0;
};

}  // namespace game
