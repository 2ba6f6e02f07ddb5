#include "levels/markers/WocView.h"

#include "core/config/GameContainer.h"
#include "core/scene/BehaviourUtils.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "levels/markers/WocUiControllerBase.h"

namespace game {

REGISTER(WocViewExt)
REGISTER(WocView)

void WocView::TryCreate() {
  if (std::exchange(_isCreated, true)) return;
  for (const auto* exts : {&_wocExts1, &_wocExts2, &_wocExts3}) _wocExts.AddExts(*exts);
  _wocExts.Create();
  CreateImpl();
}

void WocView::Initialize(IWocTarget& target, WocUiControllerBase& controller) {
  _caller.SetDefaultRoot(Owner());
  _caller.Show(controller.VisualRoot());
  TryCreate();
  _target = &target;
  TakeBounds(controller);
  _currentCamera = GameContainer::Instance().MainCamera();
  _wocExts.Initialize();
  InitializeImpl();
  ForceRefresh();
  MainGameBehaviour::Instance().AddUpdater(_updateType, _heard.Listener(this, &WocView::Follow));
}

void WocView::TakeBounds(const WocUiControllerBase& controller) {
  _positionBounds = controller.PositionBounds().CopyWithSizeOffset(2 * _borderSize);
  _offscreenBounds = controller.OffscreenBounds().Bounds;
}

void WocView::Dispose() {
  _heard.End();
  DisposeImpl();
  _wocExts.Dispose();
  _caller.Hide();
}

void WocView::ForceRefresh() {
  if (!_target) return;
  for (size_t i = 0; i < _wocExts.Count(); ++i) _wocExts[i].ForceRefresh();
  SetPosition(1);
}

void WocView::SetPosition(float factor) {
  if (!_target || !_currentCamera) return;
  glm::vec3 screen = _currentCamera->WorldToScreen(_target->WorldObjectPosition());
  screen.z = 0;
  _positionRefreshData = {screen, screen};
  for (size_t i = 0; i < _wocExts.Count(); ++i) _wocExts[i].RefreshPosition(_positionRefreshData);
  Transform& point = _targetPoint ? *_targetPoint : GetTransform();
  const glm::vec3 wanted = BehaviourUtils::ScreenPointToUi(glm::vec2(_positionRefreshData.ResultScreenPosition));
  point.SetPosition(glm::mix(point.Position(), wanted, std::clamp(factor, 0.f, 1.f)));
  const glm::vec3 local = point.LocalPosition();
  point.SetLocalPosition({local.x, local.y, 0});
}

}  // namespace game
