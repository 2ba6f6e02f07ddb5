/*
 * Carries out the switching for the concrete elements. Each SetActivity gets a state to which the
 * element's own inversion has already been applied, and passes it on to objects, components,
 * rectangles, materials, images or texts. Lists skip their empty references, and where BindOwn
 * yields nothing the method leaves without a change.
 */
#include "ui/switchables/Switchables.h"

#include "core/utils/EnumUtils.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "engine/text/Sprite.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "ui/GuiUtils.h"
#include "ui/buttons/Buttons.h"
#include "ui/pointer/DynamicScaleComponent.h"

namespace game {

REGISTER(SwitchableUiElementBase)
REGISTER(SwitchableUiGroupElement)
REGISTER(SwitchableUiObjectElement)
REGISTER(SwitchableComplexUiElement)
REGISTER(SwitchableUiBehaviourElement)
REGISTER(ColliderSwitchableUiElement)
REGISTER(RectSwitchableUiElement)
REGISTER(RefreshContentSwitchableUiElement)
REGISTER(SwitchableMaterialUiElement)
REGISTER(SwitchableUiAnimator)
REGISTER(SwitchableUiButtonElement)
REGISTER(SwitchableUiCanvasGroupElement)
REGISTER(SwitchableUiDynamicScaleButtonElement)
REGISTER(SwitchableUiImageElement)
REGISTER(SwitchableUiImpactButtonElement)
REGISTER(SwitchableUiImpactScriptableButtonElement)
REGISTER(SwitchableUiTextElement)

namespace {

// Shared by the elements that hold a list of components; an empty entry is passed over, so it
// doesn't keep the others from being switched.
template <class T>
void EnableAll(const std::vector<Ref<T>>& components, bool isEnabled) {
  for (const auto& component : components)
    if (component) component->SetEnabled(isEnabled);
}

}  // namespace

// Goes through the public SwitchActivity, so a child's own _isInverse still counts. An inverted
// group that is given true passes on false, and an inverted child in it then applies true.
void SwitchableUiGroupElement::SetActivity(bool isActive) {
  for (const auto& element : _switchableUiElements)
    if (element) element->SwitchActivity(isActive);
}

// One switch makes two calls under the same _key, with opposite values: true turns the first list
// on and the second off.
void SwitchableComplexUiElement::SetActivity(bool isActive) {
  GuiUtils::Switch(_enabledObjects, isActive, _key);
  GuiUtils::Switch(_disabledObjects, !isActive, _key);
}

void SwitchableUiBehaviourElement::SetActivity(bool isActive) { EnableAll(_behaviours, isActive); }
void ColliderSwitchableUiElement::SetActivity(bool isActive) { EnableAll(_colliders, isActive); }
void SwitchableUiDynamicScaleButtonElement::SetActivity(bool isActive) { EnableAll(_dynamicScaleComponents, isActive); }

// Each flag is tested on its own, so one switch may set several properties: a type of 3 sets the
// anchored position and the size delta, and None touches nothing.
void RectSwitchableUiElement::SetActivity(bool isActive) {
  RectTransform* rect = BindOwn(_rect);
  if (!rect) return;
  using enum RectSwitchType;
  if (EnumUtils::ContainsFlag(_type, AnchoredPosition))
    rect->SetAnchoredPosition(isActive ? _enableAnchoredPosition : _disableAnchoredPosition);
  if (EnumUtils::ContainsFlag(_type, SizeDelta)) rect->SetSizeDelta(isActive ? _enableSizeDelta : _disableSizeDelta);
  if (EnumUtils::ContainsFlag(_type, AnchorMin)) rect->SetAnchorMin(isActive ? _enableAnchorMin : _disableAnchorMin);
  if (EnumUtils::ContainsFlag(_type, AnchorMax)) rect->SetAnchorMax(isActive ? _enableAnchorMax : _disableAnchorMax);
  if (EnumUtils::ContainsFlag(_type, Pivot)) rect->SetPivot(isActive ? _enablePivot : _disablePivot);
}

// The state is ignored, since turning something off can change a layout as much as turning it on.
void RefreshContentSwitchableUiElement::SetActivity(bool) { GuiUtils::ForceRefresh(_rects); }

void SwitchableMaterialUiElement::SetActivity(bool isActive) {
  if (BindOwn(_renderer)) _renderer->SetMaterials(isActive ? _activeMaterials : _inactiveMaterials);
}

void SwitchableUiAnimator::SetActivity(bool isActive) {
  if (!BindOwn(_animator)) return;
  // Switching off ends after this. Switching on goes further: Rebind starts it anew, and
  // Evaluate(0) then applies that start without letting time pass. The animator has to be enabled
  // before both.
  _animator->SetEnabled(isActive);
  if (!isActive) return;
  _animator->Rebind();
  _animator->Evaluate(0);
}

void SwitchableUiButtonElement::SetActivity(bool isActive) {
  Button* button = BindOwn(_button);
  if (!button) return;
  // The type is compared by equality, so at most one of these runs. Enabling switches the
  // component alone, while Activity switches the whole object the button sits on.
  if (_switchType == ButtonSwitchType::Enabling) button->SetEnabled(isActive);
  if (_switchType == ButtonSwitchType::Interactable) button->SetInteractable(isActive);
  if (_switchType == ButtonSwitchType::Activity) button->Owner().SetActive(isActive);
}

void SwitchableUiCanvasGroupElement::SetActivity(bool isActive) {
  if (!BindOwn(_canvasGroup)) return;
  _canvasGroup->SetAlpha(isActive ? _enabledAlpha : _disabledAlpha);
  // Without the option only the alpha changes, and the group keeps whatever interactable state it
  // had.
  if (_withRaycastTarget) _canvasGroup->SetInteractable(isActive);
}

void SwitchableUiImageElement::SetActivity(bool isActive) {
  if (!BindOwn(_image)) return;
  // Colour and sprite are picked from stored pairs, while the raycast target takes the state
  // itself, so an image that is off lets pointers through if that flag is set.
  if (EnumUtils::ContainsFlag(_type, ImageSwitchType::Color)) _image->SetColor(isActive ? _enableColor : _disableColor);
  if (EnumUtils::ContainsFlag(_type, ImageSwitchType::Sprite))
    _image->SetSprite(isActive ? _enableSprite : _disableSprite);
  if (EnumUtils::ContainsFlag(_type, ImageSwitchType::RaycastTarget)) _image->SetRaycastTarget(isActive);
}

void SwitchableUiImageElement::SetupEnabledSprite(Sprite* sprite) { _enableSprite = sprite; }
void SwitchableUiImageElement::SetupDisabledSprite(Sprite* sprite) { _disableSprite = sprite; }

void SwitchableUiImpactButtonElement::SetActivity(bool isActive) {
  if (BindOwn(_impactButton)) _impactButton->SetImpactInfo(isActive ? _enableImpact : _disableImpact);
}
void SwitchableUiImpactScriptableButtonElement::SetActivity(bool isActive) {
  if (BindOwn(_impactButton)) _impactButton->SetImpactInfo(isActive ? _enableImpact : _disableImpact);
}

void SwitchableUiTextElement::SetActivity(bool isActive) {
  if (!BindOwn(_textUniversal)) return;
  using enum TextSwitchType;
  if (EnumUtils::ContainsFlag(_type, Color)) _textUniversal->SetColor(isActive ? _enableColor : _disableColor);
  if (EnumUtils::ContainsFlag(_type, Text)) _textUniversal->SetPlainText(isActive ? _enableText : _disableText, true);
  // The line is drawn when the state is off, hence the negation. Without this flag an existing
  // strike-through stays as it is.
  if (EnumUtils::ContainsFlag(_type, StrikeThrough)) _textUniversal->SetStrikeThrough(!isActive);
  if (EnumUtils::ContainsFlag(_type, ColorInfo))
    _textUniversal->SetColorInfo(isActive ? _enableColorInfo : _disableColorInfo);
}

}  // namespace game
