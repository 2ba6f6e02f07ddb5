#pragma once
#include "core/events/Listeners.h"

namespace game {

/// Keeps a rectangle at a fixed ratio of width to height.
class LayoutAspectRatioFitter : public Component {
  FIELDS(LayoutAspectRatioFitter, Component, _aspectRatio, _sizingMode)
 public:
  enum class SizingMode : int32_t {
    Auto = 0,  // follows the side that was changed last
    KeepWidth = 1,
    KeepHeight = 2,
    FitInside = 3,
  };

  void OnFieldsSet() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnRectChanged() override;

 private:
  void OnCanvasesWillRender();
  glm::vec2 TargetSize(const glm::vec2& size) const;

  glm::vec2 _aspectRatio{1, 1};
  SizingMode _sizingMode = SizingMode::Auto;

  bool _isHeightLeading = false;
  glm::vec2 _lastSizeDelta{0};
  bool _isApplying = false;
  bool _isDirty = false;
  Listeners _heard;
};
ENUM(LayoutAspectRatioFitter::SizingMode, Auto, KeepWidth, KeepHeight, FitInside)

/// One thing to change on a screen of a certain shape.
class AspectRatioAdjustableImplementation : public Object {
  FIELDS(AspectRatioAdjustableImplementation, Object)
 public:
  virtual void Apply() {}
};

class ScaleAspectRatioAdjustableImpl : public AspectRatioAdjustableImplementation {
  FIELDS(ScaleAspectRatioAdjustableImpl, AspectRatioAdjustableImplementation, _transform, _scale)
 public:
  void Apply() override { _transform->SetLocalScale(_scale); }

 private:
  Ref<Transform> _transform;
  glm::vec3 _scale{1};
};

struct AspectRatioSettings {
  VALUE(AspectRatioSettings, AspectRatio, Accuracy, Implementations)
  float AspectRatio = 1;  // long side by short side
  float Accuracy = 0.1f;
  std::vector<std::unique_ptr<AspectRatioAdjustableImplementation>> Implementations;
};

/// When made, applies the first settings that suit the screen.
class AspectRatioAdjustableUiComponent : public Component {
  FIELDS(AspectRatioAdjustableUiComponent, Component, _settings)
 public:
  void OnCreated() override;

 private:
  std::vector<AspectRatioSettings> _settings;
};

}  // namespace game
