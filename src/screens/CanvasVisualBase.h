#pragma once
#include "core/events/Listeners.h"
#include "core/lifecycle/ExtController.h"
#include "core/lifecycle/HostExt.h"
#include "core/scene/ComplexTransform.h"
#include "ui/ScreenComponentCaller.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/pointer/ButtonListeners.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class Canvas;
class GraphicRaycaster;
class RectTransform;
}  // namespace engine

namespace game {

class CanvasVisualBase;
class ScreensManager;

/// Gives one visual a behaviour of its own, from each show to the next hide.
class CanvasVisualExt : public HostExt<CanvasVisualBase> {
  FIELDS(CanvasVisualExt, Object)
};

/// Base of every screen and popup: made once, shown and hidden many times. While hidden only its canvas is off; its
/// objects stay active. Screens and popups are shown through the `ScreensManager`.
class CanvasVisualBase : public Component, public ICanvasVisual {
  FIELDS(CanvasVisualBase, Component, _canSendAnalytics, _analyticsId, _screenCanvas, _raycaster, _componentCaller,
         _showHideAnimation, _enabledWithCanvasObjects, _showObjectsSwitcher, _pointerListeners, _canvasVisualExts1,
         _canvasVisualExts2, _shouldTurnOffRaycasterBeforeAnimating, _shouldAlwaysHideWithoutAnimation,
         _hasUniversalScreen, _universalScreenOffset, _defaultSortingIndex)
 public:
  static constexpr const char* CanvasMainKey = "canvs_visual_root";

  CanvasVisualBase();
  ~CanvasVisualBase() override;

  // Without "Global" they lose their listeners when raised, and who listens again meanwhile waits for the next time.
  Event<> OnShown;
  Event<> OnShownGlobal;
  Event<> OnStartHide;
  Event<> OnHide;
  Event<> OnHideGlobal;
  Event<> OnStartHideGlobal;

  /// Once, right after it was made: invisible from here on.
  virtual void Create();
  void Show(ShowInfo data);
  void HideScreen(const ScreenBaseHideInfo& data);
  void Hide() { HideScreen(ScreenBaseHideInfo::Default()); }
  /// Ends a hide that is still being animated, with all that belongs to its end.
  void CompleteHide();
  virtual void SwitchVisibility(bool isActive);
  /// At once, without a show or a hide.
  void SwitchActivityCompletely(bool isActive);
  void SwitchInput(bool isActive);

  /// From a show until its hide has finished.
  bool IsActive() const { return _isActive; }
  bool IsHiding() const { return _isHiding; }
  const ShowInfo& ShowData() const override { return _showData; }
  const ScreenBaseHideInfo& HideData() const { return _hideData; }

  void OnFieldsSet() override;
  Canvas* ScreenCanvas() const { return _screenCanvas; }
  RectTransform* Rect() const;
  int SortingOrder() const;
  void SetSortingOrder(int order);
  /// The group in which it is sorted: higher ones lie above.
  int DefaultSortingIndex() const { return _defaultSortingIndex; }
  int NestingIndex() const { return _nestingIndex; }
  void SetNestingIndex(int index) { _nestingIndex = index; }
  bool HasUniversalScreen() const { return _hasUniversalScreen; }
  void SetHasUniversalScreen(bool has) { _hasUniversalScreen = has; }
  int UniversalScreenOffset() const { return _universalScreenOffset; }
  game::ScreensManager* ScreensManager() const;
  void SetScreensManager(game::ScreensManager* manager);

  bool CanSendAnalytics() const { return _canSendAnalytics; }
  void SetCanSendAnalytics(bool canSend) { _canSendAnalytics = canSend; }
  /// "menu_screen" for an object named MenuScreen.
  const std::string& VisualAnalyticsId() const;

  const CanvasVisualAnalyticsData& CanvasAnalyticsData() const override { return _canvasAnalyticsData; }
  Component& CanvasBehaviour() override { return *this; }
  ScreenComponentCaller* ComponentCaller() override { return &_componentCaller; }
  std::string Placement() const override { return VisualAnalyticsId(); }
  void SetPlacement(const std::string&) override {}

  ExtController<CanvasVisualExt>& CanvasExts() { return _canvasExts; }

 protected:
  // What visuals add of their own, in the order of a show and a hide.
  virtual void PreShowImpl() {}         // nothing is switched on yet
  virtual void ShowImpl() {}            // last of a show; its animation has just begun
  virtual void InvokeShowCallback() {}  // an animated show has ended
  virtual void HideStartImpl() {}       // first of a hide
  virtual void HideImpl() {}
  virtual void HideFinishImpl() {}  // the hide has ended; still active
  bool WasShowed() const { return _wasShowed; }

  Listeners _shown;  // heard from a show to the next hide

 private:
  void SwitchScreenActivity(bool isActive, bool withAnimation);
  void HideFinish();

  bool _canSendAnalytics = true;
  std::string _analyticsId;
  Ref<Canvas> _screenCanvas;  // both its own object's, when unset
  Ref<GraphicRaycaster> _raycaster;
  ScreenComponentCaller _componentCaller;
  DynamicShowHideUiElementsSequence _showHideAnimation;
  std::vector<Ref<ComplexTransform>> _enabledWithCanvasObjects;
  ObjectsSwitcher _showObjectsSwitcher;
  std::vector<Ref<ButtonPointerListener>> _pointerListeners;
  std::vector<std::unique_ptr<CanvasVisualExt>> _canvasVisualExts1;
  std::vector<std::unique_ptr<CanvasVisualExt>> _canvasVisualExts2;
  bool _shouldTurnOffRaycasterBeforeAnimating = true;
  bool _shouldAlwaysHideWithoutAnimation = false;
  bool _hasUniversalScreen = false;
  int _universalScreenOffset = 1;
  int _defaultSortingIndex = 0;

  ExtController<CanvasVisualExt> _canvasExts{this};
  CanvasVisualAnalyticsData _canvasAnalyticsData;
  mutable std::string _visualAnalyticsId;
  ShowInfo _showData;
  ScreenBaseHideInfo _hideData;
  Ref<game::ScreensManager> _screensManager;
  int _nestingIndex = -1;
  bool _wasShowed = false;
  bool _isCreated = false;
  bool _isActive = false;
  bool _isHiding = false;
};

}  // namespace game
