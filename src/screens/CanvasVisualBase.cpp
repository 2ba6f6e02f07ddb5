#include "screens/CanvasVisualBase.h"

#include "core/utils/StringUtils.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/RectTransform.h"
#include "screens/CanvasVisualUtils.h"
#include "screens/ScreensManager.h"
#include "ui/GuiUtils.h"

namespace game {

REGISTER(CanvasVisualExt)
REGISTER(CanvasVisualBase)

void CanvasVisualBase::OnFieldsSet() {
  BindOwn(_screenCanvas);
  BindOwn(_raycaster);
  _showHideAnimation.SetDefault(Owner().Get<DynamicUiElementsSequence>());
}

CanvasVisualBase::CanvasVisualBase() = default;
CanvasVisualBase::~CanvasVisualBase() = default;

void CanvasVisualBase::Create() {
  _componentCaller.SetDefaultRoot(Owner());
  _canvasExts.AddExts(_canvasVisualExts1);
  _canvasExts.AddExts(_canvasVisualExts2);
  _componentCaller.CheckState(ScreenComponentCaller::State::ChildRequest, this);
  _canvasExts.Create();
  _showHideAnimation.Create();
  // A canvas that was off when its template was made has no size.
  if (RectTransform* rect = Rect();
      rect && std::abs(rect->LocalScale().x) < 0.001f && std::abs(rect->Pivot().x) < 0.001f) {
    rect->SetLocalScale(glm::vec3(1));
    rect->SetPivot(glm::vec2(0.5f));
    rect->SetAnchors(glm::vec2(0), glm::vec2(1));
  }
  SwitchVisibility(false);
}

void CanvasVisualBase::Show(ShowInfo data) {
  SwitchVisibility(true);
  if (!std::exchange(_isCreated, true)) _componentCaller.CheckState(ScreenComponentCaller::State::Created, this);
  if (_isActive) return;
  _showData = data;
  // The components measure the layout as it will be in the end.
  if (data->ShouldShowWithAnimation && _showHideAnimation.IsValid())
    _showHideAnimation.ShowAnimation()->ForceSetTargetValue(AnimationTargetValueType::Target);
  _wasShowed = true;
  PreShowImpl();
  _isActive = true;
  _canvasExts.Initialize();
  _componentCaller.Show(this);
  SwitchScreenActivity(true, data->ShouldShowWithAnimation);
  _canvasAnalyticsData = {VisualAnalyticsId(), data->OpenReason};
  if (_canSendAnalytics) CanvasVisualUtils::SendOpen(*this);
  ShowImpl();
  OnShown.RaiseOnce();
  OnShownGlobal();
}

void CanvasVisualBase::HideScreen(const ScreenBaseHideInfo& data) {
  if (!_isActive && !data.IsCreationHide) return;
  if (_isHiding) {  // it has been told already
    if (!data.ShouldHideWithAnimation) CompleteHide();
    return;
  }
  _hideData = data;
  _isHiding = true;
  if (!data.IsCreationHide) {
    HideStartImpl();
    _componentCaller.StartHide();
    _canvasExts.Dispose();
    for (const auto& listener : _pointerListeners)
      if (listener) listener->ForcePointerUp();
  }
  OnStartHide.RaiseOnce();
  OnStartHideGlobal();
  if (!data.IsCreationHide) {
    if (_canSendAnalytics) CanvasVisualUtils::SendClose(*this);
    HideImpl();
    _shown.End();
  }
  SwitchScreenActivity(false, data.ShouldHideWithAnimation && !_shouldAlwaysHideWithoutAnimation);
}

void CanvasVisualBase::CompleteHide() {
  if (_isHiding) HideFinish();
}

void CanvasVisualBase::SwitchScreenActivity(bool isActive, bool withAnimation) {
  if (isActive || _shouldTurnOffRaycasterBeforeAnimating) SwitchInput(isActive);
  if (withAnimation && _showHideAnimation.IsValid()) {
    if (isActive)
      _showHideAnimation.Show({this, &CanvasVisualBase::InvokeShowCallback});
    else
      _showHideAnimation.Hide({this, &CanvasVisualBase::HideFinish});
  } else if (isActive) {
    _showHideAnimation.ForceShow();
  } else {
    HideFinish();
  }
}

void CanvasVisualBase::HideFinish() {
  SwitchInput(false);
  _showHideAnimation.Close();
  HideFinishImpl();
  _showData = nullptr;
  if (!std::exchange(_isHiding, false)) return;
  _isActive = false;
  SwitchVisibility(false);
  _componentCaller.LeaveSight();
  OnHide.RaiseOnce();
  OnHideGlobal();
}

void CanvasVisualBase::SwitchVisibility(bool isActive) {
  if (_screenCanvas) _screenCanvas->SetEnabled(isActive);
  GuiUtils::Switch(_enabledWithCanvasObjects, isActive, CanvasMainKey);
  _showObjectsSwitcher.SwitchActivity(isActive);
}

void CanvasVisualBase::SwitchActivityCompletely(bool isActive) {
  SwitchScreenActivity(isActive, false);
  SwitchVisibility(isActive);
}

void CanvasVisualBase::SwitchInput(bool isActive) {
  if (_raycaster) _raycaster->SetEnabled(isActive);
}

RectTransform* CanvasVisualBase::Rect() const { return RectOf(Owner()); }
int CanvasVisualBase::SortingOrder() const { return _screenCanvas ? _screenCanvas->SortingOrder() : 0; }
void CanvasVisualBase::SetSortingOrder(int order) {
  if (_screenCanvas) _screenCanvas->SetSortingOrder(order);
}

game::ScreensManager* CanvasVisualBase::ScreensManager() const { return _screensManager; }
void CanvasVisualBase::SetScreensManager(game::ScreensManager* manager) { _screensManager = manager; }

const std::string& CanvasVisualBase::VisualAnalyticsId() const {
  if (!_analyticsId.empty()) return _analyticsId;
  if (_visualAnalyticsId.empty()) _visualAnalyticsId = StringUtils::ToSnakeCase(Owner().Name());
  return _visualAnalyticsId;
}

}  // namespace game
