#include "levels/fights/LevelBase.h"

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/behaviour/PlayerCharacterImplementation.h"
#include "characters/markers/CharacterConnectors.h"
#include "core/config/GameContainer.h"
#include "core/save/CorvanelSave.h"
#include "engine/physics/Physics.h"
#include "levels/camera/CameraController.h"
#include "levels/damage/LayerNames.h"
#include "levels/map/LevelMap.h"
#include "levels/objects/breakables/BreakableObject.h"
#include "profile/StatisticsData.h"
#include "skins/SkinRewardEntity.h"
#include "skins/kinds/CharacterSkins.h"

namespace game {

REGISTER(LevelBase)

Character* LevelBase::Player() const { return _charactersLevelExt->Player.Value(); }
const std::vector<Ref<Character>>& LevelBase::Characters() const { return _charactersLevelExt->Characters(); }
const std::vector<Ref<Character>>& LevelBase::Enemies() const { return _charactersLevelExt->Enemies(); }
int LevelBase::KilledEnemiesCount() const { return _charactersLevelExt->KilledEnemiesCount(); }

Transform* LevelBase::PlayableGameCenterPoint() const { return CameraController()->CurrentTarget(); }

Component* LevelBase::WorldObjectConnector(const std::string& type) const {
  if (type == "Default") return _characterInfoConnector;
  if (type == "Player") return _playerConnector;
  return CommonLevel::WorldObjectConnector(type);
}

void LevelBase::CreateImpl() {
  CommonLevel::CreateImpl();
  _charactersLevelExt = Exts().GetExt<game::CharactersLevelExt>();
  GameContainer::Instance().SetCameraController(CameraController());
}

void LevelBase::InitializeImpl() {
  CommonLevel::InitializeImpl();
  _localStatisticsData = CorvanelSave::Instance().GetData<LocalStatisticsData>();
  // The key of a lost level is not there again; those of all others are.
  if (_localStatisticsData && _localStatisticsData->LastLevelInfo.LevelName == Owner().Name())
    _lastLevelInfo = _localStatisticsData->LastLevelInfo;
  SwitchBreakables(false);
  InitCharacters();
  _charactersLevelExt->OnCharacterKilled.Add(this, &LevelBase::CharacterOnKilled);
  _charactersLevelExt->Player.OnOldValueRemovedEvent += {this, &LevelBase::OnPlayerRemoved};
  _charactersLevelExt->Player.OnValueChangedEvent += {this, &LevelBase::OnPlayerChanged};
  OnPlayerChanged(Player());
}

void LevelBase::OnPlayerRemoved(Character* player) {
  if (player && _playerConnector) _playerConnector->RemoveTarget(*player);
}
void LevelBase::OnPlayerChanged(Character* player) {
  if (player && _playerConnector) _playerConnector->AddTarget(*player);
}

void LevelBase::StartFight() {
  for (const auto& character : std::vector(Characters()))
    if (character) character->StartLevel();
  SwitchBreakables(true);
}

void LevelBase::SwitchBreakables(bool canBreak) {
  for (BreakableObject* breakable : Owner().GetAllInTree<BreakableObject>()) breakable->CanBreak = canBreak;
}

void LevelBase::BlockAfterFinish() {
  for (const auto& character : std::vector(Characters()))
    if (character) character->BlockAll();
}

void LevelBase::PreFinishImpl(bool isWin) {
  CommonLevel::PreFinishImpl(isWin);
  for (const auto& character : std::vector(Characters()))
    if (character) character->FinishLevel();
  if (FinishInfo().FinishType != CommonLevelFinishInfo::DefaultFinishType) return;
  BlockAfterFinish();
  if (isWin) RefreshLastLevelInfo(game::LastLevelInfo::Default());
}

void LevelBase::LoseWith(Character& player, const std::string& finishType) {
  CameraController()->SetCurrentTarget(player.CenterPoint());
  CameraController()->SetNewCameraInfo(CameraTypes::PlayerKilled);
  constexpr std::array kWays{4, 0, 5};
  size_t way = 0;
  for (const auto& other : Characters())
    if (other && other != &player && !other->IsDamaged())
      other->CharacterAnimator()->Cheer(kWays[way++ % kWays.size()]);
  FinishLevel(false, finishType);
}

void LevelBase::WinWith(Character& winner) {
  winner.SetImmortally(true);
  CameraController()->SetCurrentTarget(winner.CenterPoint());
  CameraController()->SetNewCameraInfo(CameraTypes::PlayerWon);
  FinishLevel(true);
  Celebrate(&winner);
}

namespace {

/// He would dance half in the air.
void StepFromEdge(Transform& figure) {
  constexpr float kStep = 0.3f, kDeepest = 30;
  const auto depth = [&figure](float side) {
    const glm::vec3 from = figure.Position() + glm::vec3(side, 0.5f, 0);
    const auto ground = Physics::Ray(from, {0, -1, 0}, kDeepest, LayerNames::AllGround());
    return ground ? ground->distance : kDeepest;
  };
  const float difference = depth(kStep) - depth(-kStep);
  if (std::abs(difference) < 0.2f) return;
  figure.SetPosition(figure.Position() + glm::vec3(difference > 0 ? -kStep : kStep, 0, 0));
}

int WayToCheer(const Character& winner) {
  if (!dynamic_cast<PlayerCharacterImplementation*>(winner.CharacterImplementation())) return 0;
  const SkinRewardEntity* worn = CharacterSkinHandler::Instance().UsedSkinEntity();
  const std::string rarity = worn ? worn->Reward().SkinRarity() : "";
  return rarity == "rare" ? 1 : rarity == "epic" ? 2 : rarity == "legendary" ? 3 : 0;
}

/// How far the camera keeps aside, so that a wall beside him does not fill half of the picture.
float FromWall(const Bounds& room, float place) {
  constexpr float kLeast = 1.05f;
  return std::clamp(place, room.min.x + kLeast, room.max.x - kLeast) - place;
}

}  // namespace

// Wherever the last throw has left him.
Task<> LevelBase::Celebrate(Ref<Character> winner) {
  co_await Seconds(0.5);
  // A blow of the last moment still holds him.
  co_await Until([winner] { return !winner || !winner->IsDamaged(); });
  if (!winner) co_return;
  winner->SetCharacterState(CharacterState::Idle);
  winner->SwitchConstraints(true);
  winner->GetTransform().SetAngles({0, 20, 0});
  StepFromEdge(winner->GetTransform());
  winner->CharacterAnimator()->Cheer(WayToCheer(*winner));
  const auto* map = Owner().GetInTree<LevelMap>();
  const Transform* place = winner->CenterPoint();
  if (map && CameraController()->CurrentTarget() == place)
    CameraController()->AdditionalPositionOffsetVector.x = FromWall(map->Room(), place->Position().x);
}

void LevelBase::DisposeImpl() {
  CommonLevel::DisposeImpl();
  _charactersLevelExt->OnCharacterKilled.Remove(this, &LevelBase::CharacterOnKilled);
  _charactersLevelExt->Player.OnOldValueRemovedEvent -= {this, &LevelBase::OnPlayerRemoved};
  _charactersLevelExt->Player.OnValueChangedEvent -= {this, &LevelBase::OnPlayerChanged};
}

void LevelBase::SetKeyCollected(bool isCollected) {
  _lastLevelInfo = {isCollected, Owner().Name()};
  RefreshLastLevelInfo();
}
void LevelBase::RefreshLastLevelInfo(const game::LastLevelInfo& info) {
  if (_localStatisticsData) _localStatisticsData->LastLevelInfo = info;
}

}  // namespace game
