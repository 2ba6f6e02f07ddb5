#include "screens/ScreensManager.h"

#include "core/scene/BehaviourUtils.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/EventSystem.h"
#include "resources/counters/ScreensCurrenciesController.h"
#include "screens/TransitionPopup.h"
#include "screens/UiBlocker.h"
#include "screens/UniversalScreen.h"
#include "ui/ScreenUtils.h"

namespace game {

REGISTER(ScreenManagerExt)
REGISTER(ScreensManager)

void ScreensManager::Initialize() {
  if (_universalScreenTemplate) {
    _universalShowInfo = std::make_shared<CommonUniversalScreenShowData>();
    _universalScreen = &SetupTemplate(*_universalScreenTemplate);
    UniversalScreenOrder.OnValueChangedEvent += {_universalScreen.Get(), &CanvasVisualBase::SetSortingOrder};
  }
  if (_uiBlockerTemplate) _uiBlocker = static_cast<UiBlocker*>(&SetupTemplate(*_uiBlockerTemplate));
  _exts.AddExts(_extsFramework);
  _exts.AddExts(_extsLocal1);
  _exts.AddExts(_extsLocal2);
  _exts.Create();
  _exts.Initialize();
  RecalculateScreen();
}

void ScreensManager::OnFrame() {
  if (Screen::Size() != ScreenUtils::ScreenSize()) RecalculateScreen();
}

void ScreensManager::RecalculateScreen() {
  ScreenUtils::Recalculate();
  OnScreenRefresh();
}

Rect ScreensManager::SafeArea(const glm::ivec2& screenSize) const {
  return BehaviourUtils::ApplyOffsets(Screen::SafeArea(), screenSize, _safeAreaData.TopOffset,
                                      _safeAreaData.BottomOffset);
}

Camera* ScreensManager::GuiCamera() const { return _guiCamera; }
Canvas* ScreensManager::MainCanvas() const { return _mainCanvas; }
RectTransform* ScreensManager::MainCanvasRect() const { return _mainCanvas ? &_mainCanvas->Rectangle() : nullptr; }
engine::CanvasScaler* ScreensManager::CanvasScaler() const { return _canvasScaler; }
ScreensCurrenciesController* ScreensManager::CurrenciesController() const {
  return _exts.GetExt<ScreensCurrenciesController>();
}
const ShowInfo& ScreensManager::ShowData() const {
  static const ShowInfo none;
  return none;
}

// ---- Finding

CanvasVisualBase* ScreensManager::GetExistedScreen(std::string_view screenName) const {
  for (const auto& screen : _loadedScreens)
    if (screen && screen->Owner().Name() == screenName) return screen;
  return nullptr;
}

ResourceAssetLink* ScreensManager::FindAsset(std::string_view name) const {
  for (ResourceAssetLink& link : _screensAssets)
    if (link.Name() == name) return &link;
  return nullptr;
}

CanvasVisualBase* ScreensManager::GetScreen(std::string_view screenName) {
  if (CanvasVisualBase* existing = GetExistedScreen(screenName)) return existing;
  if (ResourceAssetLink* link = FindAsset(screenName))
    if (auto* original = link->GetLoadedAssetAs<CanvasVisualBase>()) return &SetupTemplate(*original);
  log::Error("Can't find screen {}", screenName);
  return nullptr;
}

CanvasVisualBase* ScreensManager::GetScreen(CanvasVisualBase& original) {
  CanvasVisualBase* existing = GetExistedScreen(original.Owner().Name());
  return existing ? existing : &SetupTemplate(original);
}

CanvasVisualBase* ScreensManager::GetScreenByType(const ClassInfo& type) {
  if (type.IsA(CanvasVisualBase::StaticClass())) return GetScreen(type.name);
  log::Error("{} must derived from CanvasVisualBase. Or:\nit is no class of a visual", type.name);
  return nullptr;
}

CanvasVisualBase& ScreensManager::SetupTemplate(CanvasVisualBase& original) {
  CanvasVisualBase& made = Instantiate(original, _screensTransform);
  made.Owner().SetName(original.Owner().Name());
  _loadedScreens.push_back(&made);
  if (Canvas* canvas = made.ScreenCanvas()) {
    canvas->SetOverridesSorting(true);
    canvas->SetSorting({_mainCanvas ? _mainCanvas->GetSorting().layer : SortingLayer(),
                        CalculateSortingIndex(made.DefaultSortingIndex()) - _inGroupSortingStep});
  }
  made.SetScreensManager(this);
  made.Create();
  made.HideScreen({.IsCreationHide = true, .ShouldHideWithAnimation = false});
  return made;
}

std::vector<Ref<CanvasVisualBase>> ScreensManager::AllVisualsFromTop() const {
  std::vector<Ref<CanvasVisualBase>> visuals;
  for (const auto& popup : _showedPopups) {
    if (!popup) continue;
    // One that was shown later may lie below.
    const auto below = std::ranges::find_if(
        visuals, [&](const auto& other) { return other->SortingOrder() <= popup->SortingOrder(); });
    visuals.emplace(below, popup.Get());
  }
  if (CurrentScreen.Value()) visuals.emplace_back(CurrentScreen.Value());
  return visuals;
}

bool ScreensManager::IsPopupShowed(const ClassInfo& type) const {
  return std::any_of(_showedPopups.begin(), _showedPopups.end(),
                     [&](const auto& popup) { return popup && popup->Class().IsA(type); });
}

CanvasVisualBase* ScreensManager::TopVisual(int sorting) const {
  CanvasVisualBase* top = CurrentScreen.Value();
  for (const auto& popup : _showedPopups)
    if (popup && (sorting == -1 || popup->DefaultSortingIndex() == sorting) &&
        (!top || popup->SortingOrder() > top->SortingOrder()))
      top = popup;
  return top;
}

// ---- Screens

ScreenBase* ScreensManager::ShowScreen(ScreenBase* screen, std::shared_ptr<ScreenShowInfo> data) {
  if (!screen) return nullptr;
  if (!screen->Owner().Parent()) screen = static_cast<ScreenBase*>(&SetupTemplate(*screen));
  if (!data) data = std::make_shared<ScreenShowInfo>();
  if (screen == CurrentScreen.Value()) {
    HideCurrentScreen({this, [this, screen = Ref(screen), data] { ShowScreen(screen, data); }},
                      ScreenBaseHideInfo::Force());
    return screen;
  }
  screen->CompleteHide();
  HideCurrentScreen({this,
                     [this, screen = Ref(screen), data] {
                       if (!screen) return;
                       // Another one was faster while the old one left.
                       if (CurrentScreen.Value()) return void(ShowScreen(screen, data));
                       if (data->VisualShownCallback) screen->OnShown.Add(data->VisualShownCallback);
                       CurrentScreen.SetValue(screen);
                       FinishShowScreen(*screen, data);
                     }},
                    data->HideExistedScreenInfo);
  return screen;
}

void ScreensManager::HideScreen(ScreenBase* screen, const Callback<>& callback, const ScreenBaseHideInfo& data) {
  if (!screen || !screen->IsActive()) {
    if (screen && CurrentScreen.Value() == screen) CurrentScreen.SetValue(nullptr);
    return callback();
  }
  screen->OnHide.Add({this, [this, screen = Ref(screen), callback] {
                        if (CurrentScreen.Value() == screen.Get()) CurrentScreen.SetValue(nullptr);
                        callback();
                        RefreshUniversalOrder();
                      }});
  screen->HideScreen(data);
  CanvasVisualHide(*screen);
  if (data.ShouldUnBlockUiOnHide) UnBlockUi(DefaultKey);
}

void ScreensManager::FinishShowScreen(CanvasVisualBase& visual, const ShowInfo& data) {
  visual.Show(data);
  // A screen may have led on to another one while it was shown.
  if (const auto* screen = dynamic_cast<const ScreenBase*>(&visual); !screen || screen == CurrentScreen.Value())
    CanvasVisualShow(visual);
  RefreshUniversalOrder();
  OnAnyShowHide();
}

// ---- Popups

int ScreensManager::GetPopupSortingIndex(const CanvasVisualBase& popup) const {
  int order = CalculateSortingIndex(popup.DefaultSortingIndex());
  if (const ScreenBase* screen = CurrentScreen.Value()) order = std::max(order, screen->SortingOrder());
  for (const auto& other : _showedPopups)
    if (other && other.Get() != &popup && other->DefaultSortingIndex() == popup.DefaultSortingIndex() &&
        other->SortingOrder() >= order)
      order = other->SortingOrder() + _inGroupSortingStep;
  return order;
}

PopupBase* ScreensManager::ShowPopup(PopupBase* popup, std::shared_ptr<PopupShowInfo> data) {
  if (!popup) return nullptr;
  if (!popup->Owner().Parent()) popup = static_cast<PopupBase*>(&SetupTemplate(*popup));
  if (!data) data = std::make_shared<PopupShowInfo>();
  const auto toFront = [&] { popup->Owner().SetSiblingIndex(SIZE_MAX); };
  if (std::find(_showedPopups.begin(), _showedPopups.end(), popup) != _showedPopups.end()) {
    toFront();
    return popup;
  }
  // Shown again while it still leaves: that ends first, or the popup would be stacked and invisible.
  popup->CompleteHide();
  popup->SetSortingOrder(GetPopupSortingIndex(*popup));
  _showedPopups.emplace_back(popup);
  toFront();
  if (data->VisualShownCallback) popup->OnShown.Add(data->VisualShownCallback);
  FinishShowScreen(*popup, data);
  PopupsListener.Refresh();
  return popup;
}

void ScreensManager::HidePopup(PopupBase* popup, const ScreenBaseHideInfo& data) {
  const auto stacked = std::find(_showedPopups.begin(), _showedPopups.end(), popup);
  if (!popup || stacked == _showedPopups.end()) return;
  _showedPopups.erase(stacked);
  popup->HideScreen(data);
  CanvasVisualHide(*popup);
  if (data.ShouldUnBlockUiOnHide) UnBlockUi(DefaultKey);
  RefreshUniversalOrder();
  PopupsListener.Refresh();
}

void ScreensManager::ClosePopups(const ScreenBaseHideInfo& data, bool isForce) {
  const auto popups = _showedPopups;
  for (auto popup = popups.rbegin(); popup != popups.rend(); ++popup)
    if (*popup && (isForce || (*popup)->IsSkippable())) HidePopup(*popup, data);
}

void ScreensManager::CompleteHides(const CanvasVisualBase& cover) {
  for (size_t i = 0; i < _loadedScreens.size(); ++i)  // one that is gone may bring another
    if (CanvasVisualBase* one = _loadedScreens[i]; one && one != &cover) one->CompleteHide();
}

// ---- The universal screen

CanvasVisualBase* ScreensManager::UniversalScreenHost() const {
  for (auto popup = _showedPopups.rbegin(); popup != _showedPopups.rend(); ++popup)
    if (*popup && (*popup)->ShouldChangeNesting() && (*popup)->HasUniversalScreen()) return *popup;
  ScreenBase* screen = CurrentScreen.Value();
  return screen && screen->HasUniversalScreen() ? screen : nullptr;
}

void ScreensManager::RefreshUniversalOrder() {
  if (!_universalScreen) return;
  const CanvasVisualBase* host = UniversalScreenHost();
  if (!host) return _universalScreen->HideScreen(ScreenBaseHideInfo::Force());
  if (!_universalScreen->IsActive()) _universalScreen->Show(_universalShowInfo);
  const Canvas* canvas = _universalScreen->ScreenCanvas();
  if (canvas && canvas->OverridesSorting())
    UniversalScreenOrder.SetValue(host->SortingOrder() + host->UniversalScreenOffset());
  else
    _universalScreen->Owner().SetSiblingIndex(SIZE_MAX);
}

// ---- Nesting, input, visibility

void ScreensManager::CanvasVisualShow(CanvasVisualBase& visual) {
  int index = NestingIndex.Value();
  if (const auto* screen = dynamic_cast<ScreenBase*>(&visual)) {
    index = screen->DesiredNestingIndex() + _popupsNesting;
  } else if (const auto* popup = dynamic_cast<PopupBase*>(&visual); popup && popup->ShouldChangeNesting()) {
    ++_popupsNesting;
    ++index;
  }
  visual.SetNestingIndex(index);
  NestingIndex.SetValue(index);
}

void ScreensManager::CanvasVisualHide(CanvasVisualBase& visual) {
  // A screen that takes its own place is there again already.
  if (!visual.IsActive() || visual.IsHiding()) visual.SetNestingIndex(-1);
  if (const auto* popup = dynamic_cast<PopupBase*>(&visual); popup && popup->ShouldChangeNesting()) {
    --_popupsNesting;
    NestingIndex.SetValue(NestingIndex.Value() - 1);
  }
  OnAnyShowHide();
}

void ScreensManager::BlockUi(const std::string& blockName) {
  const bool wasBlocked = _isUiBlocked.Result();
  _isUiBlocked.SetValue(blockName, true);
  if (!wasBlocked) ShowPopup(_uiBlocker);
}

void ScreensManager::UnBlockUi(const std::string& blockName) {
  _isUiBlocked.RemoveValue(blockName);
  if (!_isUiBlocked.Result() && _uiBlocker && _uiBlocker->IsActive()) HidePopup(_uiBlocker);
}

void ScreensManager::SetUiActive(bool isActive) {
  _isUiActive = isActive;
  if (_mainCanvasGroup) _mainCanvasGroup->SetAlpha(isActive ? 1 : 0);
  OnUiActivityChanged(isActive);
}

void ScreensManager::SetActiveEventSystem(bool isActive) {
  if (_eventSystem) _eventSystem->Owner().SetActive(isActive);
}

bool ScreensManager::IsPlayerFree() const { return NestingIndex.Value() == 0 && !IsPopupShowed<TransitionPopup>(); }

}  // namespace game
