#include "skins/views/SkinView.h"

#include "engine/ui/RectTransform.h"
#include "skins/views/SkinViewExts.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(SkinViewExt)
REGISTER(SkinView)
REGISTER(HorizontalSkinUiElement)
REGISTER(CharacterSkinShopButton)
REGISTER(WeaponSkinShopButton)

RectTransform& SkinView::Root() const { return _root ? *_root : OwnRect(*this); }

void SkinView::TryCreate() {
  if (!std::exchange(_shouldCreate, false)) return;
  for (const Exts* exts : {&_exts, &_override1Exts, &_override2Exts, &_override3Exts})
    for (const auto& ext : *exts) _currentExts.push_back(ext.get());
  for (const auto& ext : _currentExts) ext->Create(*this);
}

void SkinView::Initialize(SkinRewardEntity& entity, const SkinUiInfo& uiInfo, ICanvasVisual* visualRoot) {
  _visualRoot = visualRoot;
  TryCreate();
  _caller.SetDefaultRoot(Owner());
  _caller.Show(visualRoot);
  SetEntity(&entity);
  ApplyUiInfo(&uiInfo);
  InitializeImpl();
  for (const auto& ext : _currentExts) ext->Initialize();
  RefreshButtonSilent();
}

void SkinView::SetEntity(SkinRewardEntity* entity) {
  _heard.End();
  if (_entity)
    for (const auto& ext : _currentExts) ext->ForgetEntity(*_entity);
  _entity = entity;
  if (!entity) return;
  _heard.Hear(entity->OnEntityRefreshed, this, &SkinView::RefreshButton);
  for (const auto& ext : _currentExts) ext->SetNewEntity(*entity);
  RefreshButtonSilent();
}

void SkinView::ApplyUiInfo(const SkinUiInfo* uiInfo) {
  _uiInfo = uiInfo;
  if (!uiInfo) return;
  if (glm::length(uiInfo->Size()) > 0.01f) Root().SetSize(uiInfo->Size());
  for (const auto& ext : _currentExts) ext->SetNewUiInfo(*uiInfo);
}

void SkinView::Dispose() {
  SetEntity(nullptr);
  for (const auto& ext : _currentExts) ext->DisposeAndEndListening();
  _caller.Hide();
}

bool SkinView::CanNotify() const {
  return std::ranges::any_of(_currentExts, [](const auto& ext) { return ext->CanNotify(); });
}

void SkinView::RefreshButtonSilent() {
  if (_entity) {
    switch (CurrentState()) {
      case SkinState::Locked:
        UpdateButtonLocked();
        break;
      case SkinState::Unlocked:
        UpdateButtonUnlocked();
        break;
      case SkinState::Used:
        UpdateButtonUsed();
        break;
    }
    _stateSwitcher.ApplyState(CurrentState());
  }
  for (const auto& ext : _currentExts) ext->Refresh();
}

void SkinView::RefreshButton() {
  RefreshButtonSilent();
  OnRefreshEvent();
}

void SkinView::UpdateButtonLocked() {
  for (const auto& ext : _currentExts) ext->UpdateButtonLocked();
}

void SkinView::UnlockUse() {
  _entity->Use();
  if (const auto* open = TryGetExt<OpenImpactSkinUiElementExt>()) open->Impact().Impact();
}

}  // namespace game
