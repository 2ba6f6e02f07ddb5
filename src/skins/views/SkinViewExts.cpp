#include "skins/views/SkinViewExts.h"

#include "engine/text/Sprite.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "resources/spends/SpendMultiButtonStateComponent.h"
#include "screens/actions/MultiStateUiController.h"
#include "skins/SkinRewardSO.h"
#include "ui/switchables/Switchables.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(ImageSkinUiElementExt)
REGISTER(SkinUiNameElementExt)
REGISTER(SkinFilenameViewExt)
REGISTER(NewSkinUiElementExt)
REGISTER(UnlockedSkinUiElementExt)
REGISTER(SelectionSkinUiElementExt)
REGISTER(OpenImpactSkinUiElementExt)
REGISTER(PurchaseSpendSkinUiElementImpl)
REGISTER(ActionSkinUiElementExt)
REGISTER(UnlockSkinUiElementExt)
REGISTER(AnimationSkinUiExt)
REGISTER(FindAnimationSkinUiElementExt)

void ImageSkinUiElementExt::SetNewEntity(SkinRewardEntity& entity) {
  const auto* reward = dynamic_cast<const RewardSO*>(&entity.Reward());
  Sprite* sprite = reward ? reward->UiInfo(_infoTag).Sprite() : entity.Reward().Sprite();
  _skinImage->SetSprite(sprite);
  if (_skinImageActivitySwitcher)
    _skinImageActivitySwitcher->SetupCustomSprites(sprite, entity.Reward().InactiveSprite());
}

void SkinUiNameElementExt::SetNewEntity(SkinRewardEntity& entity) { _nameText->SetText(entity.Reward().ValueText()); }
void SkinFilenameViewExt::SetNewEntity(SkinRewardEntity& entity) { _nameText->SetText(entity.Reward().FileName()); }

void NewSkinUiElementExt::SetNewEntity(SkinRewardEntity& entity) {
  _entityHeard.Hear(entity.SaveData().IsNewSkin.OnValueChangedEvent, this, &NewSkinUiElementExt::Changed);
}
void NewSkinUiElementExt::Refresh() {
  if (SkinElement().Entity()) _newSwitcher->SwitchActivity(SkinElement().Entity()->IsNewSkin());
}

void UnlockedSkinUiElementExt::Refresh() {
  if (SkinElement().Entity()) _unlockedSwitcher->SwitchActivity(SkinElement().CurrentState() != SkinState::Locked);
}

void SelectionSkinUiElementExt::Initialize() {
  _heard.Hear(_selectButton->onClick, this, &SelectionSkinUiElementExt::Select);
}
void SelectionSkinUiElementExt::Select() {
  SkinRewardEntity* entity = SkinElement().Entity();
  if (!entity || SkinElement().CurrentState() == SkinState::Locked) return;
  entity->Use();
  entity->SetNew(false);
}

bool PurchaseSpendSkinUiElementImpl::CanNotify() const {
  const SkinRewardEntity* entity = SkinElement().Entity();
  return entity && SkinElement().CurrentState() == SkinState::Locked && entity->Reward().PurchaseSpendInfo().CanSpend();
}
void PurchaseSpendSkinUiElementImpl::SetNewEntity(SkinRewardEntity& entity) {
  if (auto* spend = _purchaseButton->SpendImpl()) spend->SetSpendInfo(entity.Reward().PurchaseSpendInfo(), false);
}
void PurchaseSpendSkinUiElementImpl::Initialize() {
  if (auto* spend = _purchaseButton->SpendImpl())
    _heard.Hear(spend->OnStateRefreshed, this, &PurchaseSpendSkinUiElementImpl::PriceRefreshed);
  _heard.Hear(_purchaseButton->OnSuccessEvent, this, &PurchaseSpendSkinUiElementImpl::Bought);
}

// A refresh of the view sets the button's state again, which refreshes the price.
void PurchaseSpendSkinUiElementImpl::PriceRefreshed() {
  if (std::exchange(_isRefreshing, true)) return;
  SkinElement().RefreshButton();
  _isRefreshing = false;
}

void PurchaseSpendSkinUiElementImpl::Bought() {
  SkinRewardEntity& entity = *SkinElement().Entity();
  // Another part of the same button may have handed it over.
  if (!entity.Handler().HasResource(entity.Reward())) entity.Collect(_purchaseButton->ChangeInfo());
  SkinElement().UnlockUse();
}

void ActionSkinUiElementExt::Initialize() {
  if (_actionButton) _heard.Hear(_actionButton->onClick, this, &ActionSkinUiElementExt::OnActionButtonClicked);
}

}  // namespace game
