#include "ui/scroll/DefaultScrollChild.h"

#include "core/utils/EnumUtils.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(DefaultScrollChild)

RectTransform& DefaultScrollChild::Rect() const { return _rect ? *_rect : OwnRect(*this); }

void DefaultScrollChild::SwitchFocus(bool isFocused) {
  IsFocused = isFocused;
  using enum SwitchFocusType;
  if (_canvas && EnumUtils::ContainsFlag(_switchFocusType, CanvasOverrideSorting))
    _canvas->SetOverridesSorting(isFocused);
  if (_canvas && EnumUtils::ContainsFlag(_switchFocusType, CanvasSortingOrder)) _canvas->SetSortingOrder(isFocused);
  if (EnumUtils::ContainsFlag(_switchFocusType, ObjectSwitcher)) _objectsSwitcher.SwitchActivity(isFocused);
  if (_switchableUiElement && EnumUtils::ContainsFlag(_switchFocusType, UiElementSwitcher))
    _switchableUiElement->SwitchActivity(isFocused);
  OnSwitchFocusEvent(isFocused);
}

}  // namespace game
