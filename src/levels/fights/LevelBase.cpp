#include "levels/fights/LevelBase.h"

#include "characters/Character.h"
#include "characters/markers/CharacterConnectors.h"
#include "core/config/GameContainer.h"
#include "core/save/CorvanelSave.h"
#include "levels/camera/CameraController.h"
#include "levels/objects/breakables/BreakableObject.h"
#include "profile/StatisticsData.h"

namespace game {

REGISTER(LevelBase)

Character* LevelBase::Player() const { return _charactersLevelExt->Player.Value(); }
const std::vector<Ref<Character>>& LevelBase::Characters() const { return _charactersLevelExt->Characters(); }
const std::vector<Ref<Character>>& LevelBase::Enemies() const { return _charactersLevelExt->Enemies(); }
int LevelBase::KilledEnemiesCount() const { return _charactersLevelExt->KilledEnemiesCount(); }

Transform* LevelBase::PlayableGameCenterPoint() const { return CameraController()->CurrentTarget(); }

Component* LevelBase::WorldObjectConnector(const std::string& type) const {
  if (type == WorldObjectConnectorTypes::Default) return _characterInfoConnector;
  if (type == WorldObjectConnectorTypes::Player) return _playerConnector;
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
  if (_localStatisticsData) _lastLevelInfo = _localStatisticsData->LastLevelInfos[Owner().Name()];
  SwitchBreakables(false);
  InitCharacters();
  _heard.Hear(_charactersLevelExt->OnCharacterKilled, this, &LevelBase::CharacterOnKilled);
  _heard.Hear(_charactersLevelExt->Player.OnOldValueRemovedEvent, this, &LevelBase::OnPlayerRemoved);
  _heard.Hear(_charactersLevelExt->Player.OnValueChangedEvent, this, &LevelBase::OnPlayerChanged);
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
  _finale.Lose(player);
  FinishLevel(false, finishType);
}

void LevelBase::WinWith(Character& winner, Character* beaten) {
  winner.SetImmortally(ImmortalReasons::Won, true);
  // Who cheers needs neither health bar nor name.
  if (_characterInfoConnector) _characterInfoConnector->RemoveTarget(winner);
  if (_playerConnector) _playerConnector->RemoveTarget(winner);
  _finale.Win(&winner, beaten);
  FinishLevel(true);
}

void LevelBase::Celebrate(Character& winner) { _finale.Celebrate(&winner); }

void LevelBase::SetKeyCollected(bool isCollected) {
  _lastLevelInfo = {isCollected};
  RefreshLastLevelInfo();
}
void LevelBase::RefreshLastLevelInfo(const game::LastLevelInfo& info) {
  if (_localStatisticsData) _localStatisticsData->LastLevelInfos[Owner().Name()] = info;
}

}  // namespace game
