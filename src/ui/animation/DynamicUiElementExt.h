#pragma once
#include "core/Engine.h"

namespace game {

class DynamicUiElement;
class UiAnimationTweenBase;

/// Changes an element's settings before each play, by chance for instance.
class DynamicUiElementExt : public Object {
  FIELDS(DynamicUiElementExt, Object)
 public:
  virtual void Apply(DynamicUiElement& element) = 0;
};

/// Changes those of one tween; nothing when the element has none at this place.
class IndexDynamicUiElementExt : public DynamicUiElementExt {
  FIELDS(IndexDynamicUiElementExt, DynamicUiElementExt, _index)
 public:
  void Apply(DynamicUiElement& element) override;

 protected:
  virtual void SetupTween(UiAnimationTweenBase& tween) = 0;

 private:
  int _index = 0;
};

}  // namespace game
