#pragma once
#include "core/config/ClassReference.h"
#include "core/config/ResourceAssetLink.h"
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/lifecycle/SingletonBehaviour.h"
#include "core/values/BoolValuesList.h"
#include "core/values/ChangeableValueObject.h"
#include "engine/maths/Rect.h"
#include "screens/PopupBase.h"
#include "screens/ScreenBase.h"
#include "screens/ScreensListeners.h"

namespace engine {
class Camera;
class CanvasGroup;
class CanvasScaler;
class EventSystem;
}  // namespace engine

namespace game {

/// Adds a behaviour to the screens manager, for as long as it lives.
class ScreenManagerExt : public HostExt<ScreensManager> {
  FIELDS(ScreenManagerExt, Object)
};

class ScreensCurrenciesController;
class CommonUniversalScreen;
class UiBlocker;

/// Corrects what the device says is free of notches and rounded corners.
struct SafeAreaData {
  VALUE(SafeAreaData, HasDebugSafeArea, TopOffset, BottomOffset)
  bool HasDebugSafeArea = false;
  float TopOffset = 0;
  float BottomOffset = 0;
};

/// Owns all screens and popups. Each is made from its template when first asked for, and kept.
///
///   ScreensManager::Instance().ShowPopup<SettingsPopup>();
///
/// One screen is current; popups are stacked above it. Where no show or hide info is given, the class's defaults hold.
class ScreensManager : public SingletonBehaviour<ScreensManager>, public ICanvasVisual {
  FIELDS(ScreensManager, SingletonBehaviour<ScreensManager>, _universalScreenTemplate, _uiBlockerTemplate,
         _groupSortingStep, _inGroupSortingStep, _screensAssets, _screensTransform, _guiCamera, _mainCanvas,
         _mainCanvasGroup, _canvasScaler, _eventSystem, _safeAreaData, _extsFramework, _extsLocal1, _extsLocal2)
 public:
  /// The manager's own key of the input block.
  static constexpr const char* DefaultKey = "screens_manager";

  Event<bool> OnUiActivityChanged;
  /// The screen has another size, and `ScreenUtils` knows it.
  Event<> OnScreenRefresh;
  Event<> OnAnyShowHide;

  /// The one instance, made when needed; none, with an error in the log, when there is no such template.
  template <class T>
  T* GetScreen() {
    return dynamic_cast<T*>(GetScreen(T::StaticClass().name));
  }
  CanvasVisualBase* GetScreen(std::string_view screenName);
  CanvasVisualBase* GetScreen(CanvasVisualBase& original);
  template <class T = CanvasVisualBase>
  T* GetScreen(ResourceAssetLink& link) {
    T* original = link.GetLoadedAssetAs<T>();
    if (!original && link.IsLoaded()) log::Error("\"{}\" is no {}", link.ResourcePath(), T::StaticClass().name);
    return original ? dynamic_cast<T*>(GetScreen(*original)) : nullptr;
  }
  CanvasVisualBase* GetScreenByType(const ClassInfo& type);
  /// Never makes one.
  CanvasVisualBase* GetExistedScreen(std::string_view screenName) const;
  template <class T>
  T* GetCurrentScreen() const {
    return dynamic_cast<T*>(CurrentScreen.Value());
  }
  /// What lies above the visuals that ask for it; none without a template.
  template <class T>
  T* GetUniversalScreen() const {
    return dynamic_cast<T*>(_universalScreen.Get());
  }
  template <class T>
  bool HasAsset() const {
    return FindAsset(T::StaticClass().name);
  }
  template <class T>
  bool IsPopupShowed() const {
    return IsPopupShowed(T::StaticClass());
  }
  bool IsPopupShowed(const ClassInfo& type) const;
  int ShowedPopupsCount() const { return int(_showedPopups.size()); }
  /// No window is open and no picture covers the screen; lessons that only invite do not count.
  bool IsPlayerFree() const;
  /// The stacked popups from the top down, then the current screen.
  std::vector<Ref<CanvasVisualBase>> AllVisualsFromTop() const;
  /// The highest of the current screen and the popups of this sorting group; -1 for all groups.
  CanvasVisualBase* TopVisual(int sorting = -1) const;
  /// Always a new one, hidden and ready.
  CanvasVisualBase& SetupTemplate(CanvasVisualBase& original);

  template <class T>
  T* ShowScreen(const std::shared_ptr<ScreenShowInfo>& data = nullptr) {
    T* screen = GetScreen<T>();
    if (screen) ShowScreen(screen, data);
    return screen;
  }
  /// The current screen goes first; with the defaults it is gone before this returns.
  ScreenBase* ShowScreen(ScreenBase* screen, std::shared_ptr<ScreenShowInfo> data = nullptr);
  void HideCurrentScreen(const Callback<>& callback = {}, const ScreenBaseHideInfo& data = {}) {
    HideScreen(CurrentScreen.Value(), callback, data);
  }
  /// Calls back when the screen is gone; at once when it was not there.
  void HideScreen(ScreenBase* screen, const Callback<>& callback = {}, const ScreenBaseHideInfo& data = {});

  template <class T>
  T* ShowPopup(const std::shared_ptr<PopupShowInfo>& data = nullptr) {
    T* popup = GetScreen<T>();
    if (popup) ShowPopup(popup, data);
    return popup;
  }
  PopupBase* ShowPopup(PopupBase* popup, std::shared_ptr<PopupShowInfo> data = nullptr);
  PopupBase* ShowPopup(ResourceAssetLink& link, const std::shared_ptr<PopupShowInfo>& data = nullptr) {
    return ShowPopup(GetScreen<PopupBase>(link), data);
  }
  PopupBase* ShowPopup(const ClassReference& type, const std::shared_ptr<PopupShowInfo>& data = nullptr) {
    return type.Info() ? ShowPopup(dynamic_cast<PopupBase*>(GetScreenByType(*type.Info())), data) : nullptr;
  }
  /// It leaves the stack at once, whatever its animation takes.
  void HidePopup(PopupBase* popup, const ScreenBaseHideInfo& data = {});
  template <class T>
  void HidePopup(const ScreenBaseHideInfo& data = {}) {
    HidePopup(dynamic_cast<PopupBase*>(GetExistedScreen(T::StaticClass().name)), data);
  }
  /// All others that still leave are gone at once, since nobody sees them under this one.
  void CompleteHides(const CanvasVisualBase& cover);
  void CloseAllPopups(const ScreenBaseHideInfo& data = {}) { ClosePopups(data, false); }
  void CloseAllPopupsForce(const ScreenBaseHideInfo& data = {}) { ClosePopups(data, true); }

  /// No touch gets through while any key is held.
  void BlockUi(const std::string& blockName);
  void UnBlockUi(const std::string& blockName);
  bool IsUiBlockedBy(const std::string& blockName) const { return _isUiBlocked.GetValue(blockName); }
  bool IsUiActive() const { return _isUiActive; }
  /// Makes the whole UI visible or not; it stays as usable as it was.
  void SetUiActive(bool isActive);
  void SetActiveEventSystem(bool isActive);

  int CalculateSortingIndex(int defaultIndex) const { return _inGroupSortingStep + defaultIndex * _groupSortingStep; }
  /// Above the current screen and the other popups of its group.
  int GetPopupSortingIndex(const CanvasVisualBase& popup) const;

  /// Shows the universal screen right above the visual that asks for it, or hides it when none does.
  void RefreshUniversalOrder();

  engine::Rect SafeArea(const glm::ivec2& screenSize) const;
  void RecalculateScreen();

  Camera* GuiCamera() const;
  Canvas* MainCanvas() const;
  RectTransform* MainCanvasRect() const;
  engine::CanvasScaler* CanvasScaler() const;
  ExtController<ScreenManagerExt>& Exts() { return _exts; }
  /// None where screens have no counters, as in some galleries.
  ScreensCurrenciesController* CurrenciesController() const;

  ChangeableValue<int> NestingIndex;
  ChangeableValueObject<ScreenBase> CurrentScreen;
  ChangeableValue<int> UniversalScreenOrder;
  // For conditions that look at the screen.
  ScreensManagerNestingListener NestingListener{*this};
  ScreensManagerScreenListener ScreenListener{*this};
  ScreensManagerPopupsListener PopupsListener;

  const CanvasVisualAnalyticsData& CanvasAnalyticsData() const override { return _canvasAnalyticsData; }
  Component& CanvasBehaviour() override { return *this; }
  ScreenComponentCaller* ComponentCaller() override { return nullptr; }
  const ShowInfo& ShowData() const override;
  std::string Placement() const override { return _placement; }
  void SetPlacement(const std::string& placement) override { _placement = placement; }

  void Initialize() override;
  void OnFrame() override;

 private:
  ResourceAssetLink* FindAsset(std::string_view name) const;
  void FinishShowScreen(CanvasVisualBase& visual, const ShowInfo& data);
  void CanvasVisualShow(CanvasVisualBase& visual);
  void CanvasVisualHide(CanvasVisualBase& visual);
  void ClosePopups(const ScreenBaseHideInfo& data, bool isForce);
  CanvasVisualBase* UniversalScreenHost() const;

  Ref<CommonUniversalScreen> _universalScreenTemplate;
  Ref<UiBlocker> _uiBlockerTemplate;
  int _groupSortingStep = 1000;
  int _inGroupSortingStep = 10;
  mutable std::vector<ResourceAssetLink> _screensAssets;
  Ref<SceneObject> _screensTransform;
  Ref<Camera> _guiCamera;
  Ref<Canvas> _mainCanvas;
  Ref<CanvasGroup> _mainCanvasGroup;
  Ref<engine::CanvasScaler> _canvasScaler;
  Ref<EventSystem> _eventSystem;
  SafeAreaData _safeAreaData;
  std::vector<std::unique_ptr<ScreenManagerExt>> _extsFramework;
  std::vector<std::unique_ptr<ScreenManagerExt>> _extsLocal1;
  std::vector<std::unique_ptr<ScreenManagerExt>> _extsLocal2;

  ExtController<ScreenManagerExt> _exts{this};
  std::vector<Ref<CanvasVisualBase>> _loadedScreens;
  std::vector<Ref<PopupBase>> _showedPopups;  // the top one last
  Ref<CanvasVisualBase> _universalScreen;
  ShowInfo _universalShowInfo;
  Ref<UiBlocker> _uiBlocker;
  OrBoolValuesList _isUiBlocked;
  int _popupsNesting = 0;
  bool _isUiActive = true;
  std::string _placement = DefaultKey;
  CanvasVisualAnalyticsData _canvasAnalyticsData{DefaultKey, DefaultKey};
};

}  // namespace game
