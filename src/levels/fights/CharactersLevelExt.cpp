#include "levels/fights/CharactersLevelExt.h"

#include "characters/Character.h"
#include "characters/markers/CharacterConnectors.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/loop/MainGameBehaviour.h"
#include "levels/fights/LevelBase.h"
#include "levels/model/LevelEntityId.h"

namespace game {

REGISTER(CharactersLevelExt)

bool CharactersLevelExt::IsPlayer(const Character& character) const { return character.Id() == _playerId; }
bool CharactersLevelExt::IsBoss(const Character& character) const { return character.Id() == _bossId; }
bool CharactersLevelExt::IsEnemy(const Character& character) const {
  return character.Id() == _enemyId || IsBoss(character);
}

void CharactersLevelExt::CreateImpl() {
  for (Character* character : Level()->Owner().GetAllInTree<Character>()) _characters.emplace_back(character);
  _levelBase = dynamic_cast<LevelBase*>(Level());
}

void CharactersLevelExt::InitializeImpl() {
  _killedEnemiesCount = _killedBossesCount = 0;
  // All of them know whom they have to do with before the first one acts.
  for (const auto& character : _characters) {
    if (IsPlayer(*character)) Player.SetValue(character);
    if (IsBoss(*character)) _boss = character;
  }
  for (const auto& character : std::vector(_characters)) InitCharacter(*character);
  MainGameBehaviour::Instance().AddUpdater(LoopUpdateType::Default,
                                           _heard.Listener(this, &CharactersLevelExt::RefreshCharacters));
}

void CharactersLevelExt::InitCharacter(Character& character) {
  if (IsPlayer(character))
    Player.SetValue(&character);
  else
    _enemies.emplace_back(&character);
  character.Initialize(*_levelBase);
  _heard.Hear(character.OnKilled, this, &CharactersLevelExt::CharacterOnKilled);
  if (character.HasCharacterInfo() && _characterInfoConnector) _characterInfoConnector->AddTarget(character);
}

void CharactersLevelExt::RefreshCharacters() {
  const float seconds = Time::Delta();
  for (size_t i = 0; i < _characters.size(); ++i)
    if (Character* character = _characters[i]) character->Refresh(seconds);
}

Character& CharactersLevelExt::CreateCharacter(const Character& original, const glm::vec3& position) {
  Transform* root = Level()->SpawnObjectsRoot();
  Character& made =
      *Instantiate(original.Owner(), position, glm::quat(1, 0, 0, 0), root ? &root->Owner() : nullptr).Get<Character>();
  InitCharacter(made);
  _characters.emplace_back(&made);
  return made;
}

Character& CharactersLevelExt::CreatePlayer(const glm::vec3& position) {
  Character& old = *Player.Value();
  SceneObject* parent = old.Owner().Parent();
  if (WeaponBase* weapon = old.CharacterWeaponController()->MainWeapon()) weapon->Owner().SetActive(false);
  old.Owner().SetActive(false);
  Character& made = CreateCharacter(*_playerTemplate, position);
  made.Owner().SetParent(parent);
  Player.SetValue(&made);
  return made;
}

void CharactersLevelExt::CharacterOnKilled(Character& character) {
  character.Dispose();
  if (!IsPlayer(character)) ++(IsBoss(character) ? _killedBossesCount : _killedEnemiesCount);
  RemoveCharacter(character);
  OnCharacterKilled(character);
}

void CharactersLevelExt::RemoveCharacter(Character& character) {
  if (character.HasCharacterInfo() && _characterInfoConnector) _characterInfoConnector->RemoveTarget(character);
  std::erase(_enemies, &character);
  std::erase(_characters, &character);
}

void CharactersLevelExt::DisposeImpl() {
  for (size_t i = 0; i < _characters.size(); ++i) {
    Character* character = _characters[i];
    if (!character) continue;
    if (character->HasCharacterInfo() && _characterInfoConnector) _characterInfoConnector->RemoveTarget(*character);
    character->Dispose();
  }
  _enemies.clear();
  Player.SetValue(nullptr);
}

}  // namespace game
