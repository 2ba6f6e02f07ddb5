#include "skins/views/UnlockSkinViewExts.h"

#include "analytics/AnalyticsKeys.h"
#include "core/time/DelayManager.h"
#include "screens/ScreensManager.h"
#include "screens/actions/MultiButtonStateComponent.h"
#include "screens/toasts/ToastManager.h"
#include "services/NetworkManager.h"
#include "skins/unlocks/AdSkinGetExt.h"
#include "skins/unlocks/SkinGetSocialExt.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(LockedSkinUiElementExt)
REGISTER(AdTextSkinUiElementExt)
REGISTER(ComplexUnlockViewExt)
REGISTER(ComplexUnlockSkinView)
REGISTER(DefaultComplexUnlockViewExt)
REGISTER(ValidComponentsComplexUnlockExt)
REGISTER(AdProgressComplexUnlockExt)
REGISTER(SocialComplexUnlockExt)
REGISTER(LocalShopSkinViewExt)

// ---- While it is locked

void LockedSkinUiElementExt::SetNewEntity(SkinRewardEntity& entity) {
  _entity = &entity;
  _entityHeard.Hear(entity.CurrentSkinState.OnValueChangedEvent, this, &LockedSkinUiElementExt::StateChanged);
  StateChanged(entity.CurrentSkinState.Value());
}
void LockedSkinUiElementExt::ClearOldEntity(SkinRewardEntity&) { StateChanged(SkinState::Unlocked); }

void LockedSkinUiElementExt::StateChanged(SkinState state) {
  const bool isLocked = state == SkinState::Locked;
  if (std::exchange(_isLocked, isLocked) == isLocked) return;
  _lockedHeard.End();
  if (isLocked)
    InitLockedSkinImpl(*_entity);
  else
    DisposeLockedImpl();
}

void AdTextSkinUiElementExt::InitLockedSkinImpl(SkinRewardEntity& entity) {
  _adExt = entity.Exts().GetExt<AdSkinGetExt>();
  if (!_adExt || !_adExt->CurrentValue()) return;
  _lockedHeard.Hear(_adExt->CurrentValue()->OnValueChangedEvent, this, &AdTextSkinUiElementExt::ShowProgress);
  ShowProgress(_adExt->CurrentValue()->Value());
}
void AdTextSkinUiElementExt::ShowProgress(int32_t count) {
  _adProgressText->SetText(_adProgressTextFormat, count, _adExt->TargetCount);
}

// ---- Several ways with one button

void ComplexUnlockSkinView::CreateImpl() {
  _handlers.AddExts(_successHandlers);
  _handlers.Create();
}
void ComplexUnlockSkinView::InitLockedSkinImpl(SkinRewardEntity&) {
  _handlers.Initialize();
  _lockedHeard.Hear(_actionButton->OnSuccessEvent, this, &ComplexUnlockSkinView::ActionSuccess);
}
void ComplexUnlockSkinView::ActionSuccess() {
  for (const auto& handler : _successHandlers)
    if (handler->IsValid()) return handler->SuccessActionUnlock();
}

void DefaultComplexUnlockViewExt::SuccessActionUnlock() {
  View().SkinElement().Entity()->Collect(View().ActionButton().ChangeInfo());
  _openImpact.Impact();
}

bool ValidComponentsComplexUnlockExt::IsValid() const {
  const MultiButtonStateComponent* current = View().ActionButton().CurrentState();
  return std::ranges::any_of(_validComponents, [&](const auto& state) { return state.Get() == current; });
}

void AdProgressComplexUnlockExt::InitializeImpl() {
  _adExt = View().SkinElement().Entity()->Exts().GetExt<AdSkinGetExt>();
}
void AdProgressComplexUnlockExt::DisposeImpl() { _adExt = nullptr; }
bool AdProgressComplexUnlockExt::IsValid() const { return _adExt && ValidComponentsComplexUnlockExt::IsValid(); }
void AdProgressComplexUnlockExt::SuccessActionUnlock() {
  // The last one unlocks the skin, which lets go of all this.
  AdSkinGetExt& ad = *_adExt;
  ad.AddProgress(1, View().ActionButton().ChangeInfo());
  if (ad.IsCollected()) _openImpact.Impact();
}

void SocialComplexUnlockExt::InitializeImpl() {
  _socialExt = View().SkinElement().Entity()->Exts().GetExt<SkinGetSocialExt>();
}
void SocialComplexUnlockExt::DisposeImpl() { _socialExt = nullptr; }
bool SocialComplexUnlockExt::IsValid() const { return _socialExt && ValidComponentsComplexUnlockExt::IsValid(); }

void SocialComplexUnlockExt::SuccessActionUnlock() {
  ScreensManager::Instance().BlockUi(SocialKey);
  if (!NetworkManager::Instance().HasNetwork.Value()) {
    ToastManager::Instance().ShowNoNetwork();
    ScreensManager::Instance().UnBlockUi(SocialKey);
    return;
  }
  SocialManager::Instance().OpenUrl(_socialExt->UrlType);
  _pendingEntity = View().SkinElement().Entity();
  _pendingChangeInfo = View().ActionButton().ChangeInfo();
  _pendingRoutine.Stop();
  _pendingRoutine = DelayManager::Instance().ExecuteInTimeUnscaled(_getSocialSkinRewardDelay,
                                                                   {this, &SocialComplexUnlockExt::CollectPending});
}

void SocialComplexUnlockExt::CollectPending() {
  ScreensManager::Instance().UnBlockUi(SocialKey);
  SkinRewardEntity& entity = *_pendingEntity;
  entity.Collect(_pendingChangeInfo);
  entity.Use();
  _openImpact.Impact();
}

// ---- The button's state

void LocalShopSkinViewExt::Refresh() {
  SkinRewardEntity* entity = SkinElement().Entity();
  const bool isLocked = entity && SkinElement().CurrentState() == SkinState::Locked;
  if (isLocked) _lockedState->PurposeExt = WayTo(*entity);
  _lockedState->SetCurrentState(isLocked ? StateFor(*entity) : nullptr);
}
MultiButtonStateComponent* LocalShopSkinViewExt::StateFor(SkinRewardEntity& entity) const {
  if (entity.Exts().Contains<AdSkinGetExt>()) return _adState;
  if (const auto* social = entity.Exts().GetExt<SkinGetSocialExt>()) return _socialState.GetValue(social->UrlType);
  return _defaultLockState;
}
const char* LocalShopSkinViewExt::WayTo(SkinRewardEntity& entity) {
  using Ways = AnalyticsKeys::Skins::UnlockSkinTypes;
  if (entity.Exts().Contains<AdSkinGetExt>()) return Ways::SpecificAds;
  const auto* social = entity.Exts().GetExt<SkinGetSocialExt>();
  switch (social ? social->UrlType : SocialUrlType::None) {
    case SocialUrlType::Facebook:
      return Ways::FacebookFollow;
    case SocialUrlType::Instagram:
      return Ways::InstagramFollow;
    case SocialUrlType::Twitter:
      return Ways::TwitterFollow;
    case SocialUrlType::None:
      break;
  }
  return Ways::SpecificCurrency;
}

}  // namespace game
