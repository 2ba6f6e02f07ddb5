#include "modes/stealth/screens/StealthGameScreen.h"

#include "levels/fights/LevelBase.h"
#include "modes/stealth/StealthModeManager.h"
#include "modes/stealth/level/StealthCreateLevelInfo.h"
#include "ui/pointer/ButtonListener.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(StealthGameScreen)
REGISTER(VignetteView)

std::shared_ptr<StealthGameScreenShowInfo> StealthGameScreenShowInfo::Of(LevelBase& level) {
  auto info = std::make_shared<StealthGameScreenShowInfo>();
  info->Level = &level;
  if (const ItemEntity* item = StealthModeManager::Instance().CurrentEntity()) info->BossName = item->NameText();
  if (const auto request = std::dynamic_pointer_cast<StealthCreateLevelInfo>(level.CreateLevelInfo)) {
    info->IsRevive = request->IsRevive;
    info->IsTutorial = request->IsTutorial;
  }
  return info;
}

void StealthGameScreen::ShowImpl() {
  ScreenBase::ShowImpl();
  if (const auto info = std::dynamic_pointer_cast<StealthGameScreenShowInfo>(ShowData())) {
    _bossName->SetText(info->BossName);
    _tapToStartSwitcher.SwitchActivity(!info->IsRevive && !info->IsTutorial);
  }
  _shown.Hear(_anyUiListener->EventPointerDown, this, &StealthGameScreen::HideHint);
}

void VignetteView::Create() { _animmation->Create(); }

void VignetteView::Show() {
  _animmation->ForceSetTargetValue(AnimationTargetValueType::Start);
  if (const auto info = std::dynamic_pointer_cast<StealthGameScreenShowInfo>(VisualRoot()->ShowData()))
    _shown.Hear(info->Level->OnLevelFinished, this, &VignetteView::LevelFinished);
}
void VignetteView::Hide() { _animmation->Close(); }

void VignetteView::LevelFinished(const CommonLevelFinishInfo& info) {
  if (!info.IsWin) _animmation->AnimateShowSilent();
}

}  // namespace game
