#include "modes/arena/fight/LevelArena.h"

#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "core/save/CorvanelSave.h"
#include "core/time/DelayManager.h"
#include "core/time/TimeManager.h"
#include "levels/hud/ArenaPause.h"
#include "levels/map/LevelMap.h"
#include "modes/LevelGameScreen.h"
#include "modes/arena/ArenaModeManagerConfig.h"
#include "modes/arena/fight/ArenaLevelNotificationManager.h"
#include "modes/arena/fighters/EnemyArenaImplementation.h"
#include "modes/arena/fighters/PlayerArenaCharacterImplementation.h"
#include "modes/arena/lobby/ArenaGameStateEntity.h"
#include "modes/arena/screens/ArenaPopups.h"
#include "modes/arena/screens/ReviveScreen.h"
#include "profile/StatisticsData.h"
#include "screens/ScreensManager.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"

namespace game {

REGISTER(LevelArena)

void LevelArena::CreateImpl() {
  LevelBase::CreateImpl();
  for (const Transform* point : _spawnPoints) _spawnPlaces.push_back(point->Position());
  for (const Transform* point : _teleportPoints) _teleportPlaces.push_back(point->Position());
  if (const auto* map = Owner().GetInTree<LevelMap>()) {
    for (const glm::vec3& point : map->PointsOf('+')) _spawnPlaces.push_back(point);
    for (const glm::vec3& point : map->PointsOf('t')) _teleportPlaces.push_back(point);
  }
}

void LevelArena::OnFieldsSet() {
  if (!_levelCameraController) throw std::invalid_argument("levelCameraController is missing; who leads the camera?");
}

void LevelArena::InitializeImpl() {
  LevelBase::InitializeImpl();
  _hasRevive = true;
  _notificationManager->Initialize(*this);
  _levelCameraController->Initialize(*this);
}

void LevelArena::DisposeImpl() {
  _begin.Stop();
  _offer.Stop();
  if (TimeManager::IsCreated()) TimeManager::Instance().RemoveTimeScale(ReviveKey);
  // Whoever pauses and leaves at the start would see it in the lobby.
  if (ScreensManager::IsCreated()) ScreensManager::Instance().HidePopup<ArenaStartPopup>(ScreenBaseHideInfo::Force());
  LevelBase::DisposeImpl();
  _notificationManager->Dispose();
  _levelCameraController->Dispose();
}

void LevelArena::OnPhysicsStep() {
  if (_levelCameraController->IsInitialize()) _levelCameraController->OnPhysicsStep();
}

// ---- Who fights

void LevelArena::InitCharacters() {
  std::span settings(ArenaGameStateEntity::Instance().EnemyArenaLevelSettings());
  _currentSpawnPoints = _spawnPlaces;
  if (_spawnPlaces.size() < settings.size()) {
    // A developer may go to another arena than the one for which they were drawn.
    log::Warning("{} has {} places for {} opponents", Owner().Name(), _spawnPlaces.size(), settings.size());
    settings = settings.first(_spawnPlaces.size());
  }
  size_t index = 0;
  for (const auto& character : std::vector(Characters())) {
    _characterScores.push_back({character, 0});
    if (dynamic_cast<PlayerArenaCharacterImplementation*>(character->CharacterImplementation())) {
      InitPlayer(*character);
    } else if (index < settings.size()) {
      character->GetTransform().SetPosition(GetSpawnEnemyPosition());
      InitEnemy(*character, settings[index++]);
    } else {
      // Nobody waits for the death of one who takes no part.
      character->Dispose();
      CharactersLevelExt()->RemoveCharacter(*character);
      character->Owner().SetActive(false);
    }
  }
  for (; index < settings.size(); ++index) {
    Character& made = CharactersLevelExt()->CreateCharacter(*_enemyTemplate, GetSpawnEnemyPosition());
    _characterScores.push_back({&made, 0});
    InitEnemy(made, settings[index]);
  }
}

void LevelArena::InitPlayer(Character& character) {
  IArenaCharacterImplementation& arena = *IArenaCharacterImplementation::Of(character);
  const SkinRewardEntity* worn = CharacterSkinHandler::Instance().UsedSkinEntity();
  arena.SetArenaInfo(ArenaGameStateEntity::Instance().PlayerArenaLevelSettings(),
                     worn ? dynamic_cast<const CharacterSkinReward*>(&worn->Reward()) : nullptr);
  arena.ActiveArenaInfo();
}

void LevelArena::InitEnemy(Character& character, const EnemyArenaLevelSettings& settings) {
  auto& implementation = dynamic_cast<EnemyArenaImplementation&>(*character.CharacterImplementation());
  implementation.SetArenaInfo(settings, settings.Skin.Get());
  character.ComboSkinController()->SetSkin(*settings.Skin->SkinInfo(), true);
  character.ComboSkinController()->SetSkin(*settings.Weapon->SkinInfo(), true);
  character.ComboSkinController()->SetBodyColor(settings.ColorInfo.CharacterColor);
  implementation.ActiveArenaInfo();
  const auto* statistics = CorvanelSave::Instance().GetData<LocalStatisticsData>();
  const int fights = statistics ? statistics->CompletedArenaLevelsCount : 0;
  implementation.PauseFactor =
      _pauseFactor * ArenaGameStateEntity::Instance().Config().PauseFactorByFights(float(fights));
}

glm::vec3 LevelArena::GetSpawnEnemyPosition() {
  const auto at = _currentSpawnPoints.begin() + Random::Range(0, int(_currentSpawnPoints.size()));
  const glm::vec3 point = *at;
  _currentSpawnPoints.erase(at);
  return point;
}

// ---- The fight

void LevelArena::StartLevelImpl() {
  LevelBase::StartLevelImpl();
  ArenaStartPopup::ShowFor(_timeToHideStartPopup);
  _begin = BeginFight();
}

Task<> LevelArena::BeginFight() {
  co_await Seconds(double(_timerToFight));
  StartFight();
  _levelCameraController->StartFight();
}

void LevelArena::AddScore(const Character* character) {
  if (!character) return;
  for (PlayerScore& score : _characterScores)
    if (score.Character == character) {
      ++score.Score;
      OnCharacterScoresChanged(score);
    }
}

void LevelArena::CharacterOnKilled(Character& character) {
  const DamageInfo* damage = character.HealthComponent()->LastDamageInfo();
  Character* killer = damage ? damage->CharacterDamageBy.Get() : nullptr;
  AddScore(killer);
  if (CharactersLevelExt()->IsPlayer(character))
    PlayerKilled();
  else
    EnemyKilled(character, killer);
}

void LevelArena::EnemyKilled(Character& character, Character* killer) {
  character.CharacterWeaponController()->DisposeWeapons();
  if (auto* enemy = dynamic_cast<EnemyArenaImplementation*>(character.CharacterImplementation()))
    OnEnemyKill(*enemy, killer);
  TakeAway(&character);
  if (Characters().size() != 1 || !Player() || Characters().front() != Player()) return;
  WinWith(*Player(), &character);
}

Task<> LevelArena::TakeAway(Ref<Character> beaten) {
  co_await UnscaledSeconds(0.9);
  co_await Until([] { return Time::Scale() > 0; });  // nobody goes while the game is paused
  if (!beaten) co_return;
  if (auto* enemy = dynamic_cast<EnemyArenaImplementation*>(beaten->CharacterImplementation())) enemy->SpawnDieEffect();
  beaten->Owner().SetActive(false);
}

// ---- Once more

void LevelArena::SetEnemiesImmortal(bool isImmortal) {
  for (Character* enemy : Enemies()) enemy->SetImmortallyByLevel(isImmortal);
}

void LevelArena::PlayerKilled() {
  SetEnemiesImmortal(true);
  if (!_hasRevive) return EndLevel();
  _offer = OfferRevive();
}

Task<> LevelArena::OfferRevive() {
  TimeManager::Instance().SetTimeScaleTween(_reviveTimeInfo.ChangeInfo, ReviveKey);
  co_await RealSeconds(double(_reviveTimeInfo.Delay));
  co_await Until([] { return !ScreensManager::Instance().IsPopupShowed<ArenaPausePopup>(); });
  auto info = std::make_shared<ReviveScreenShowInfo>();
  info->Callback = {this, &LevelArena::ReviveAnswered};
  ScreensManager::Instance().ShowScreen<ReviveScreen>(info);
  TimeManager::Instance().RemoveTimeScale(ReviveKey);
}

void LevelArena::ReviveAnswered(bool isRevived) {
  if (!isRevived) return EndLevel();
  if (IsLevelFinished()) return;
  Revive();
  DelayManager::Instance().ExecuteInOneFrame({this, &LevelArena::ShowGameScreen});
}

void LevelArena::ShowGameScreen() { game::ShowGameScreen(*this); }

void LevelArena::Revive() {
  _hasRevive = false;
  SetEnemiesImmortal(false);
  const Ref<Character> old = Player();
  Character& made = CharactersLevelExt()->CreatePlayer(Random::Element(_spawnPlaces));
  for (PlayerScore& score : _characterScores)
    if (score.Character == old) score.Character = &made;
  InitPlayer(made);
  made.StartLevel();
  OnPlayerRevive(made);
}

// ---- The end

void LevelArena::PreFinishImpl(bool isWin) {
  LevelBase::PreFinishImpl(isWin);
  _offer.Stop();
  TimeManager::Instance().RemoveTimeScale(ReviveKey);
  if (FinishInfo().FinishType != CommonLevelFinishInfo::DefaultFinishType) return;
  if (auto* statistics = CorvanelSave::Instance().GetData<LocalStatisticsData>())
    ++statistics->CompletedArenaLevelsCount;
  if (!isWin)
    for (const auto& enemy : Enemies()) Celebrate(*enemy);
  const DamageInfo* damage = Player() ? Player()->HealthComponent()->LastDamageInfo() : nullptr;
  _winner = isWin ? Player() : damage ? damage->CharacterDamageBy.Get() : nullptr;
  if (!_winner && !Enemies().empty()) _winner = Random::Element(Enemies());
}

}  // namespace game
