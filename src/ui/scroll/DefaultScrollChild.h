#pragma once
#include "ui/scroll/ScrollContentController.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace engine {
class Canvas;
}

namespace game {

class SwitchableUiElementBase;

enum class SwitchFocusType : int32_t {
  None = 0,
  CanvasOverrideSorting = 1,
  CanvasSortingOrder = 2,
  ObjectSwitcher = 4,
  UiElementSwitcher = 8,
};
ENUM(SwitchFocusType, None, CanvasOverrideSorting, CanvasSortingOrder, ObjectSwitcher, UiElementSwitcher)

/// Shows by its place above the others, by objects or by an element that it is in the middle.
class DefaultScrollChild : public Component, public IScrollChild {
  FIELDS(DefaultScrollChild, Component, _rect, _switchFocusType, _objectsSwitcher, _switchableUiElement, _canvas)
 public:
  Event<bool> OnSwitchFocusEvent;
  bool IsFocused = false;

  RectTransform& Rect() const override;
  void ScrollFocus() override { SwitchFocus(true); }
  void ScrollUnFocus() override { SwitchFocus(false); }
  void RefreshFocused() { SwitchFocus(IsFocused); }
  virtual void SwitchFocus(bool isFocused);

 private:
  Ref<RectTransform> _rect;  // its own when unset
  SwitchFocusType _switchFocusType = SwitchFocusType::None;
  ObjectsSwitcher _objectsSwitcher;
  Ref<SwitchableUiElementBase> _switchableUiElement;
  Ref<Canvas> _canvas;
};

}  // namespace game
