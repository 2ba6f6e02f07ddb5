/*
 * Plays the timed presentation of the opponents in the lobby. Initialize hides the places, Spawn
 * starts a coroutine that reveals one place per opponent, and OnSpawnEnd follows after a last
 * pause. Dispose stops the coroutine and undresses the figures. ActiveCameraTransform is read at
 * each reveal, so it has to be set before Spawn's first pause is over.
 */
#include "modes/arena/lobby/ArenaEnemySpawnController.h"

#include "audio/AudioUtils.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/weapons/CharacterWeaponControllerBase.h"
#include "levels/camera/CameraHelpers.h"
#include "modes/arena/hud/CharacterCoutryUi.h"
#include "skins/kinds/WeaponSkins.h"

namespace game {

REGISTER(ArenaNameController)
REGISTER(ArenaEnemySpawnController)

void ArenaNameController::Setup(const std::string& name, Sprite* flag, const Color& color, Transform* camera) {
  _lookAtCameraObject->SetLookTarget(camera);
  _coutryUi->Initialize(name, flag, color);
}

void ArenaEnemySpawnController::Initialize() {
  for (const ArenaEnemySpawnInfo& place : _spawnInfos) place.SpawnPosition->Owner().SetActive(false);
}

void ArenaEnemySpawnController::Spawn(std::vector<EnemyArenaLevelSettings> settings) {
  // Opponents are matched to places by index, so a longer list would run past _spawnInfos. A
  // shorter one leaves the last places hidden.
  if (int(settings.size()) > CharactersCount())
    throw std::runtime_error(
        fmt::format("the lobby has {} places for {} opponents", CharactersCount(), settings.size()));
  _routine.Stop();
  _routine = SpawnRoutine(std::move(settings));
}

Task<> ArenaEnemySpawnController::SpawnRoutine(std::vector<EnemyArenaLevelSettings> settings) {
  co_await Seconds(double(_timeToStartSpawn));
  for (size_t i = 0; i < settings.size(); ++i) {
    Reveal(_spawnInfos[i], settings[i]);
    // The time is shared among the places, not the opponents: with 3 seconds and 6 places each
    // pause is 0.5, so two opponents take 1 second. The last opponent is followed by a pause too.
    co_await Seconds(double(_spawnTime / float(CharactersCount())));
  }
  co_await Seconds(double(_delayToStartLevel));
  OnSpawnEnd();
}

void ArenaEnemySpawnController::Reveal(const ArenaEnemySpawnInfo& place, const EnemyArenaLevelSettings& settings) {
  place.SpawnPosition->Owner().SetActive(true);
  CharacterVisual& figure = *place.Character;
  figure.Initialize();
  figure.ComboSkinController().SetSkin(*settings.Skin->SkinInfo(), true);
  figure.ComboSkinController().SetSkin(*settings.Weapon->SkinInfo(), true);
  figure.ComboSkinController().SetBodyColor(settings.ColorInfo.CharacterColor);
  figure.CharacterAnimator().SetArenaTrigger(place.AnimationTrigger);
  AudioUtils::Play(place.SpawnSound);
  place.ArenaNameController->Setup(settings.CountryInfo.Name, settings.CountryInfo.Country, _nameColor,
                                   ActiveCameraTransform);
  if (place.EffectSpawner) place.EffectSpawner->Spawn();
}

void ArenaEnemySpawnController::Dispose() {
  // Stopped first, so that no figure is dressed again after it has been cleared.
  _routine.Stop();
  for (const ArenaEnemySpawnInfo& place : _spawnInfos) {
    place.Character->ComboSkinController().ClearSkin();
    place.Character->WeaponControllerVisual().DisposeWeapons();
    place.Character->Dispose();
  }
}

}  // namespace game
