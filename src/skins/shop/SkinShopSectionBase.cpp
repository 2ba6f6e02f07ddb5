#include "skins/shop/SkinShopSectionBase.h"

#include "core/pools/PoolUtils.h"
#include "core/time/DelayManager.h"
#include "core/utils/EnumUtils.h"
#include "engine/ui/RectTransform.h"
#include "ui/scroll/CustomScrollRect.h"
#include "ui/scroll/ScrollViewFocusFunctions.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(SkinShopSectionBase)
REGISTER(SkinsSectionExt)
REGISTER(BottomButtonsSkinsSectionExt)
REGISTER(SkinsShopScreenBase)

void SkinShopSectionBase::CreateImpl() {
  SectionBase::CreateImpl();
  _skinHandler = dynamic_cast<ISkinHandler*>(_defaultReward->BaseHandler());
}

void SkinShopSectionBase::InitializeImpl() {
  SectionBase::InitializeImpl();
  InitializeShopButtons();
  _hasFocused = false;
  if (!_scrollContentController) return;
  _scrollContentController->CustomDefaultFocusIndex = UsedIndex();
  DelayManager::Instance().ExecuteBeforeLateUpdate(
      {_scrollContentController.Get(), &ScrollContentController::FullRefresh});
}

int SkinShopSectionBase::UsedIndex() const {
  const auto used =
      std::ranges::find_if(_createdButtons, [](const auto& button) { return button->Entity()->IsUsed(); });
  return used == _createdButtons.end() ? -1 : int(used - _createdButtons.begin());
}

void SkinShopSectionBase::FocusOnUsed() {
  auto* scroll = Owner().GetInTree<CustomScrollRect>();
  if (const int used = UsedIndex(); scroll && used >= 0)
    ScrollViewFocusFunctions::FocusOnItem(*scroll, *_createdButtons[size_t(used)]->Owner().Get<RectTransform>());
}

void SkinShopSectionBase::DisposeImpl() {
  SectionBase::DisposeImpl();
  DisposeAllCreated();
}

void SkinShopSectionBase::SwitchSectionActivity(bool isActive, bool withPartial, bool isForce) {
  SectionBase::SwitchSectionActivity(isActive, withPartial, isForce);
  if (!isActive) return;
  RefreshSectionElements();
  // A page that nobody sees has no layout yet.
  if (!_scrollContentController && !std::exchange(_hasFocused, true))
    DelayManager::Instance().ExecuteBeforeLateUpdate({this, &SkinShopSectionBase::FocusOnUsed});
}

// ---- Buttons

void SkinShopSectionBase::InitializeShopButtons() {
  DisposeAllCreated();
  InitializeShopButtonsImpl();
  RefreshSection();
  RefreshSize();
}

SkinView* SkinShopSectionBase::CreateSkinButton(SkinRewardEntity& entity, RectTransform& createRoot,
                                                const std::string& infoTag) {
  const SkinUiInfo& info = entity.Reward().SkinUiInfo(infoTag);
  info.Validate(entity.Id());
  if (!info.UIElement()) return nullptr;
  SkinView& button = PoolUtils::GetFromPool(*info.UIElement(), &createRoot.Owner());
  button.Owner().SetSiblingIndex(SIZE_MAX);
  button.Owner().SetName(entity.Reward().FileName());
  button.Initialize(entity, info, VisualRoot());
  button.OnRefreshEvent.Add(this, &SkinShopSectionBase::TryRefreshSection);
  _createdButtons.push_back(&button);
  return &button;
}

void SkinShopSectionBase::DisposeSkinButton(SkinView& button) {
  button.Owner().SetName(button.UiInfo()->UIElement()->Owner().Name());  // by which the pool knows its copies
  button.Dispose();
  button.OnRefreshEvent.Remove(this, &SkinShopSectionBase::TryRefreshSection);
  DisposeSkinButtonImpl(button);
  PoolUtils::ReturnObject(button);
}

void SkinShopSectionBase::DisposeAllButtons(std::vector<Ref<SkinView>>& buttons) {
  for (const auto& button : buttons)
    if (button) DisposeSkinButton(*button);
  buttons.clear();
}

// ---- Refreshes

void SkinShopSectionBase::RefreshSectionElements() {
  // What the buttons tell of it meanwhile is known.
  RemoveRefreshType(SectionRefreshType::Refresh);
  for (const auto& button : _createdButtons) button->RefreshButtonSilent();
  AddRefreshType(SectionRefreshType::Refresh);
}

void SkinShopSectionBase::TryRefreshSection() {
  TryRefresh(SectionRefreshType::Refresh, &SkinShopSectionBase::RefreshNow);
}
void SkinShopSectionBase::TryInitializeShopButtons() {
  TryRefresh(SectionRefreshType::Initialize, &SkinShopSectionBase::InitializeShopButtons);
}
void SkinShopSectionBase::TryRefresh(SectionRefreshType type, void (SkinShopSectionBase::*action)()) {
  if (!HasRefreshType(type)) return;
  RemoveRefreshType(type);
  DelayManager::Instance().ExecuteInEndOnFrame({this, [this, type, action] {
                                                  AddRefreshType(type);
                                                  (this->*action)();
                                                }});
}

void SkinShopSectionBase::AddRefreshType(SectionRefreshType type) {
  _availableSectionRefreshType = SectionRefreshType(int32_t(_availableSectionRefreshType) | int32_t(type));
}
void SkinShopSectionBase::RemoveRefreshType(SectionRefreshType type) {
  _availableSectionRefreshType = SectionRefreshType(int32_t(_availableSectionRefreshType) & ~int32_t(type));
}
bool SkinShopSectionBase::HasRefreshType(SectionRefreshType type) const {
  return EnumUtils::ContainsFlag(_availableSectionRefreshType, type);
}

// ---- What is below them

void BottomButtonsSkinsSectionExt::InitializeImpl() {
  SkinsSectionExt::InitializeImpl();
  _heard.Hear(Section()->OnSectionRefreshEvent, this, &BottomButtonsSkinsSectionExt::SectionRefreshed);
  Refresh();
}

void BottomButtonsSkinsSectionExt::Refresh() {
  if (!_bottomButtonsRoot || !SkinsSection()) return;
  if (std::ranges::any_of(SkinsSection()->CreatedButtons(),
                          [](const auto& button) { return button->CurrentState() == SkinState::Locked; }))
    _bottomButtonsRoot->SwitchActivity(true);
  else if (_disableButtonsAtSkinsUnlocked)
    _bottomButtonsRoot->SwitchActivity(false);
}

// ---- The screen

void SkinsShopScreenBase::Create() {
  SectionsScreenBase::Create();
  for (const auto& section : Sections()) _skinSections.emplace_back(dynamic_cast<SkinShopSectionBase*>(section.Get()));
}

int SkinsShopScreenBase::GetSectionIndexForType(const ISkinReward& skinReward, SkinShopSectionBase*& section) const {
  for (size_t i = 0; i < _skinSections.size(); ++i)
    if (_skinSections[i] && _skinSections[i]->FirstSkinType() == skinReward.SkinType()) {
      section = _skinSections[i];
      return int(i);
    }
  section = nullptr;
  return -1;
}

int SkinsShopScreenBase::GetSectionIndex(const ISkinReward& skinReward, SkinShopSectionBase*& section,
                                         SkinView*& button) const {
  for (size_t i = 0; i < _skinSections.size(); ++i) {
    if (!_skinSections[i]) continue;
    for (const auto& one : _skinSections[i]->CreatedButtons())
      if (one->Entity() && &one->Entity()->Reward() == &skinReward) {
        section = _skinSections[i];
        button = one;
        return int(i);
      }
  }
  section = nullptr;
  button = nullptr;
  return -1;
}

}  // namespace game
