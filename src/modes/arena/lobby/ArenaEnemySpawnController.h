#pragma once
#include "characters/looks/CharacterVisual.h"
#include "engine/maths/Color.h"
#include "feedback/EffectSpawner.h"
#include "modes/arena/ArenaInfos.h"

namespace game {

class AudioSystemUnit;
class LocalCharacterCountryUi;
class LookAtCameraObject;

/// Name and flag over a figure in the lobby, turned to the camera.
class ArenaNameController : public Component {
  FIELDS(ArenaNameController, Component, _coutryUi, _lookAtCameraObject)
 public:
  void Setup(const std::string& name, Sprite* flag, const Color& color, Transform* camera);
  void Setup(const std::string& name, Sprite* flag, const CharacterColorArenaInfo& info, Transform* camera) {
    Setup(name, flag, info.CharacterColor, camera);
  }

 private:
  Ref<LocalCharacterCountryUi> _coutryUi;
  Ref<LookAtCameraObject> _lookAtCameraObject;
};

/// A place of the lobby where an opponent is revealed.
struct ArenaEnemySpawnInfo {
  VALUE(ArenaEnemySpawnInfo, SpawnPosition, EffectSpawner, Character, ArenaNameController, AnimationTrigger, SpawnSound)
  Ref<Transform> SpawnPosition;  // hidden until it is his turn
  Ref<game::EffectSpawner> EffectSpawner;
  Ref<CharacterVisual> Character;
  Ref<game::ArenaNameController> ArenaNameController;
  int32_t AnimationTrigger = 0;  // his pose
  Ref<AudioSystemUnit> SpawnSound;
};

/// Reveals the opponents of the coming fight, one by one.
class ArenaEnemySpawnController : public Component {
  FIELDS(ArenaEnemySpawnController, Component, _timeToStartSpawn, _spawnTime, _delayToStartLevel, _nameColor,
         _spawnInfos)
 public:
  Event<> OnSpawnEnd;
  Ref<Transform> ActiveCameraTransform;

  int CharactersCount() const { return int(_spawnInfos.size()); }

  void Initialize();
  void Spawn(std::vector<EnemyArenaLevelSettings> settings);
  void Dispose();

 private:
  Task<> SpawnRoutine(std::vector<EnemyArenaLevelSettings> settings);
  void Reveal(const ArenaEnemySpawnInfo& place, const EnemyArenaLevelSettings& settings);

  float _timeToStartSpawn = 0.5f;
  float _spawnTime = 3;  // for all places together
  float _delayToStartLevel = 0.5f;
  Color _nameColor{0, 0, 0, 1};
  std::vector<ArenaEnemySpawnInfo> _spawnInfos;

  Task<> _routine;
};

}  // namespace game
