#include "ui/pointer/DynamicScaleComponent.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(VectorDynamicsSettings)
REGISTER(DynamicScaleComponent)

void DynamicScaleComponent::OnCreated() {
  OLDUiPointerComponentBase::OnCreated();
  if (!_targetTransform) _targetTransform = &GetTransform();
  if (!_scaleScriptableSettings) return;
  _upVectorInfo = _scaleScriptableSettings->UpDynamicVectorInfo;
  _downVectorInfo = _scaleScriptableSettings->DownDynamicVectorInfo;
}

void DynamicScaleComponent::OnEnabled() {
  OLDUiPointerComponentBase::OnEnabled();
  SetScale(_upVectorInfo.TargetVector);
}

void DynamicScaleComponent::OnDisabled() {
  OLDUiPointerComponentBase::OnDisabled();
  TryStopTweener();
  SetScale(_upVectorInfo.TargetVector);
}

void DynamicScaleComponent::Play(const DynamicVectorInfo& info) {
  TryStopTweener();
  _tweener = Tween::Between(this, _targetTransform->LocalScale().x, info.TargetVector, info.Duration,
                            [this](float scale) { SetScale(scale); })
                 .Ease(info.Curve)
                 .Unscaled();
}

void DynamicScaleComponent::SetScale(float scale) {
  _targetTransform->SetLocalScale(glm::vec3(scale));
  if (std::abs(scale) < 1e-3f) return;  // nothing is left to touch
  for (const auto& listener : Listeners()) {
    Graphic* graphic = listener ? listener->GetGraphics() : nullptr;
    if (!graphic) continue;
    const glm::vec2 half = (graphic->Rectangle().Size() - listener->StartSizeOffset()) * 0.5f;
    const glm::vec2 change = half - half / scale;
    Insets padding = listener->StartRaycastPaddings();
    padding.left += change.x;
    padding.right += change.x;
    padding.bottom += change.y;
    padding.top += change.y;
    graphic->SetRaycastPadding(padding);
  }
}

}  // namespace game
