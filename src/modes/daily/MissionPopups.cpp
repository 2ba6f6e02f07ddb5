#include "modes/daily/MissionPopups.h"

#include "core/pools/PoolUtils.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "modes/daily/DailyEventsPopup.h"
#include "resources/views/RewardView.h"
#include "screens/ScreensManager.h"
#include "skins/SkinRewardSO.h"
#include "skins/visuals/CharacterSkinControllerBase.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/ImageUniversal.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(MissionRewardPopup)
REGISTER(MissionSkinPopup)

namespace {

void Wear(const CommonRewardEntity& reward) {
  if (const auto* skin = dynamic_cast<const SkinRewardSO*>(reward.Reward())) skin->SkinHandler().Use(skin->Id(), -1);
}

}  // namespace

void MissionRewardPopup::ShowImpl() {
  PopupBase::ShowImpl();
  _isTaken = false;
  _shown.Hear(_nextButton->onClick, this, &MissionRewardPopup::Take);
  const auto info = std::dynamic_pointer_cast<MissionRewardPopupShowInfo>(ShowData());
  if (!info) return;
  for (CommonRewardEntity& reward : info->Rewards) {
    RewardView& view = PoolUtils::GetFromPool(*reward.UiInfo().UIElement(), &_root->Owner());
    view.GetTransform().SetLocalScale(glm::vec3(1));
    view.Initialize(reward, this);
    _spawnedRewards.emplace_back(&view);
  }
}
void MissionRewardPopup::HideFinishImpl() {
  PopupBase::HideFinishImpl();
  for (const auto& view : std::exchange(_spawnedRewards, {})) {
    if (!view) continue;
    view->Dispose();
    PoolUtils::ReturnObject(*view);
  }
}

void MissionRewardPopup::Take() {
  const auto info = std::dynamic_pointer_cast<MissionRewardPopupShowInfo>(ShowData());
  if (!info || std::exchange(_isTaken, true)) return;
  for (const auto& view : std::vector(_spawnedRewards)) {
    view->Collect(ResourceChangeInfo::At(Placement()));
    Wear(*view->RewardEntity());
  }
  info->CollectCallback();
  ClosePopup();
}

// The figure stands in a place of its own: whatever is still open would hide it.
void MissionSkinPopup::SwitchOthers(bool areShown) {
  game::ScreensManager& screens = game::ScreensManager::Instance();
  const std::initializer_list<CanvasVisualBase*> others{screens.CurrentScreen.Value(),
                                                        screens.GetExistedScreen(DailyEventsPopup::StaticClass().name),
                                                        screens.GetUniversalScreen<CanvasVisualBase>()};
  for (CanvasVisualBase* other : others)
    if (other && other->IsActive()) other->SwitchVisibility(areShown);
}

void MissionSkinPopup::ShowImpl() {
  PopupBase::ShowImpl();
  SwitchOthers(false);
  _shown.Hear(_getButton->onClick, this, &MissionSkinPopup::CloseScreen);
  const auto info = std::dynamic_pointer_cast<MissionSkinPopupInfo>(ShowData());
  if (!info) return;
  if (const auto* skin = dynamic_cast<const SkinRewardSO*>(info->Reward.Reward())) {
    for (const auto& figure : _characterSkinControllers) {
      figure->Owner().SetActive(true);
      figure->ClearSkin();
      figure->Initialize();
      figure->SetSkin(*skin->SkinInfo(), _shouldDisableOtherSkins);
    }
    if (_nameText) _nameText->SetText(skin->ValueText());
    _illustrationImage->SetSprite(skin->Sprite());
    for (const ProgressSkinInfo& words : _uiInfos) words.ApplyData(skin->SkinType(), _newSkinText, _illustrationImage);
    info->Reward.Collect(ResourceChangeInfo::At(Placement()));
    Wear(info->Reward);
  }
  info->CollectCallback();
}
void MissionSkinPopup::HideImpl() {
  PopupBase::HideImpl();
  SwitchOthers(true);
  for (const auto& figure : _characterSkinControllers) {
    figure->Dispose();
    figure->Owner().SetActive(false);
  }
}

Task<> MissionSkinPopup::CloseScreen() {
  co_await RealSeconds(double(_hideDelay));
  ClosePopup();
}

}  // namespace game
