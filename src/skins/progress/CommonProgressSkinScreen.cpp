#include "skins/progress/CommonProgressSkinScreen.h"

#include "core/time/DelayManager.h"
#include "engine/ui/controls/Button.h"
#include "screens/ScreensManager.h"
#include "screens/actions/MultiStateUiController.h"
#include "skins/ISkinReward.h"
#include "skins/visuals/CharacterSkinControllerBase.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(CommonProgressSkinScreen)
REGISTER(ProgressSkinScreen)

void CommonProgressSkinScreen::ShowImpl() {
  PopupBase::ShowImpl();
  _isFinishing = false;
  if (const auto info = std::dynamic_pointer_cast<CommonProgressSkinScreenInfo>(ShowData())) {
    _showInfo = info;
    _reward = info->Reward;
    for (const auto& controller : _characterSkinControllers) {
      controller->ClearSkin();
      controller->Initialize();
      controller->SetSkin(*_reward->SkinInfo(), _shouldDisableOtherSkins);
    }
    if (_nameText) _nameText->SetText(_reward->ValueText());
    if (_illustrationImage) _illustrationImage->SetSprite(_reward->Sprite());
    for (const ProgressSkinInfo& one : _uiInfos) one.ApplyData(_reward->SkinType(), _newSkinText, _illustrationImage);
  }
  _getButton->PurposeExt = _addSkinAdPlacement;
  _shown.Hear(_getButton->OnSuccessEvent, this, &CommonProgressSkinScreen::Get);
  _shown.Hear(_skipButton->onClick, this, &CommonProgressSkinScreen::Skip);
}

void CommonProgressSkinScreen::HideImpl() {
  PopupBase::HideImpl();
  for (const auto& controller : _characterSkinControllers) controller->Dispose();
  _reward = nullptr;
  _showInfo = nullptr;
}

void CommonProgressSkinScreen::CollectReward() {
  if (_showInfo) _showInfo->CollectCallback();
}

void CommonProgressSkinScreen::Get() {
  if (std::exchange(_isFinishing, true)) return;
  CollectReward();
  if (_hideDelay <= 0) return Finish();
  DelayManager::Instance().ExecuteInTimeUnscaled(_hideDelay, {this, &CommonProgressSkinScreen::Finish});
}

void CommonProgressSkinScreen::Skip() {
  if (std::exchange(_isFinishing, true)) return;
  ScreensManager::Instance().BlockUi(ScreensManager::DefaultKey);
  if (_showInfo) _showInfo->SkipCallback();
  Finish();
}

void CommonProgressSkinScreen::Finish() {
  const auto info = _showInfo;  // to close it forgets it
  PreFinishCallback();
  if (_invokeDelay <= 0) return FinishCallback(info.get());
  DelayManager::Instance().ExecuteInTimeUnscaled(_invokeDelay, {this, [this, info] { FinishCallback(info.get()); }});
}

void CommonProgressSkinScreen::PreFinishCallback() {
  if (_shouldHideAfterComplete) ClosePopup();
}

void CommonProgressSkinScreen::FinishCallback(const CommonProgressSkinScreenInfo* info) {
  ScreensManager::Instance().UnBlockUi(ScreensManager::DefaultKey);
  if (info) info->CompleteCallback();
}

void ProgressSkinScreen::ShowImpl() {
  CommonProgressSkinScreen::ShowImpl();
  if (Reward()) SwitchInfos(Reward()->SkinType(), Reward()->SkinRarity());
}
void ProgressSkinScreen::HideImpl() {
  CommonProgressSkinScreen::HideImpl();
  SwitchInfos("", "");
}
void ProgressSkinScreen::SwitchInfos(const std::string& type, const std::string& rarity) const {
  for (const ProgressInfo& one : _progressInfos) one.Switchable->SwitchActivity(one.Type == type || one.Type == rarity);
}

}  // namespace game
