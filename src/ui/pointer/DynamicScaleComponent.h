#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Curve.h"
#include "engine/tween/Tween.h"
#include "ui/pointer/UiPointerComponents.h"

namespace game {

struct DynamicVectorInfo {
  VALUE(DynamicVectorInfo, Duration, TargetVector, Curve)
  float Duration = 0.1f;
  float TargetVector = 1;  // times the size
  engine::Curve Curve;
};

/// How things answer to a finger, for all buttons at once.
class VectorDynamicsSettings : public Asset {
  FIELDS(VectorDynamicsSettings, Asset, DownDynamicVectorInfo, UpDynamicVectorInfo)
 public:
  DynamicVectorInfo DownDynamicVectorInfo;
  DynamicVectorInfo UpDynamicVectorInfo;
};

/// Shrinks while it is held. What can be touched keeps its size.
class DynamicScaleComponent : public OLDUiPointerComponentBase {
  FIELDS(DynamicScaleComponent, OLDUiPointerComponentBase, _targetTransform, _scaleScriptableSettings)
 public:
  const DynamicVectorInfo& UpVectorInfo() const { return _upVectorInfo; }
  const DynamicVectorInfo& DownVectorInfo() const { return _downVectorInfo; }
  void SetScale(float scale);
  void TryStopTweener() { _tweener.Kill(); }

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  void OnPointerDown(PointerEvent&) override { Play(_downVectorInfo); }
  void OnPointerUp() override { Play(_upVectorInfo); }

 private:
  void Play(const DynamicVectorInfo& info);

  Ref<Transform> _targetTransform;  // its own, when unset
  Ref<VectorDynamicsSettings> _scaleScriptableSettings;
  Tween _tweener;
  DynamicVectorInfo _upVectorInfo, _downVectorInfo;
};

}  // namespace game
