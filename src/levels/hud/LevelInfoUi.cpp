#include "levels/hud/LevelInfoUi.h"

#include "levels/locations/CommonLevelInfo.h"
#include "levels/provider/LevelsManager.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(LevelInfoUiInfoBase)
REGISTER(LevelTypeUiInfo)
REGISTER(LevelGameModeUiInfo)
REGISTER(LevelTutorialInfoUiInfo)
REGISTER(CommonLevelInfoUiController)
REGISTER(CommonTutorualUiComponentBase)
REGISTER(CommonLevelTutorualUiComponent)

namespace {

const CommonLevel* Level() { return LevelsManager::Instance().GetCurrentLevel(); }

}  // namespace

void LevelInfoUiInfoBase::Refresh() { SwitchableUiElement->SwitchActivity(IsTrue() != IsInvert); }

bool LevelTypeUiInfo::IsTrue() const {
  const CommonLevelInfo* info = LevelsManager::Instance().Provider().CurrentLevelInfo();
  return info && info->Type == LevelType;
}
bool LevelGameModeUiInfo::IsTrue() const { return Level() && Level()->LevelGameMode() == GameMode; }
bool LevelTutorialInfoUiInfo::IsTrue() const { return Level() && Level()->TutorialType() == TutorialType; }

void CommonLevelInfoUiController::Show() {
  for (const auto& info : _infos) info->Refresh();
}

void CommonLevelTutorualUiComponent::Show() {
  const std::string type = Level() ? Level()->TutorialType() : LevelTutorialTypes::None;
  for (const LevelTutorialInfo& info : _levelTutorialInfos) info.Tutorial->SetActive(info.Type == type);
}

}  // namespace game
