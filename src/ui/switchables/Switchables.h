/*
 * Holds the concrete kinds of switchable, each turning one bool into a change of its target.
 * Callers use SwitchActivity of the base, which applies _isInverse before SetActivity runs, so the
 * overrides here see the final state. Where a look has two versions, they are kept as a pair of
 * fields for on and off, and in some kinds an enum chooses which pairs are used.
 */
#pragma once
#include "core/scene/ComplexTransform.h"
#include "feedback/GameImpactInfo.h"
#include "ui/layout/CustomResizableRect.h"
#include "ui/switchables/ObjectsSwitcher.h"
#include "ui/switchables/SwitchableUiElementBase.h"
#include "ui/texts/TextUniversal.h"

namespace engine {
// These types are only held by Ref or passed by pointer here, so a forward declaration is enough.
class Animator;
class Button;
class CanvasGroup;
class Collider;
class Image;
class Material;
class Renderer;
class Sprite;
}  // namespace engine

namespace game {

class DynamicScaleComponent;
class ImpactButton;
class ImpactScriptableButton;

/// Several at once; each applies its own inversion as well.
class SwitchableUiGroupElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiGroupElement, SwitchableUiElementBase, _switchableUiElements)
 protected:
  void SetActivity(bool isActive) override;

 private:
  // Switched in the order of the list, so an element that refreshes layouts belongs after those
  // that change them.
  std::vector<Ref<SwitchableUiElementBase>> _switchableUiElements;
};

// Switches whole objects: the enabled list gets the state and the disabled list its opposite.
class SwitchableUiObjectElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiObjectElement, SwitchableUiElementBase, _objectsSwitcher)
 protected:
  void SetActivity(bool isActive) override { _objectsSwitcher.SwitchActivity(isActive); }

 private:
  ObjectsSwitcher _objectsSwitcher;
};

/// Has its say in whether objects are active.
class SwitchableComplexUiElement : public SwitchableUiElementBase {
  FIELDS(SwitchableComplexUiElement, SwitchableUiElementBase, _key, _enabledObjects, _disabledObjects)
 protected:
  void SetActivity(bool isActive) override;

 private:
  // Goes with both lists, so every call this element makes carries the same key.
  std::string _key;
  // These get the state as it is, and _disabledObjects the opposite.
  std::vector<Ref<ComplexTransform>> _enabledObjects;
  std::vector<Ref<ComplexTransform>> _disabledObjects;
};

// Switches the enabled flag of single components and leaves the activity of their objects alone,
// unlike SwitchableUiObjectElement.
class SwitchableUiBehaviourElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiBehaviourElement, SwitchableUiElementBase, _behaviours)
 protected:
  void SetActivity(bool isActive) override;

 private:
  std::vector<Ref<Component>> _behaviours;
};

// Does for colliders what SwitchableUiBehaviourElement does for components.
class ColliderSwitchableUiElement : public SwitchableUiElementBase {
  FIELDS(ColliderSwitchableUiElement, SwitchableUiElementBase, _colliders)
 protected:
  void SetActivity(bool isActive) override;

 private:
  std::vector<Ref<Collider>> _colliders;
};

// Flags, each with a bit of its own, so that they can be combined: 1 + 2 = 3 means position and
// size delta. Another member would take the next free bit, 32, and need its own test in
// SetActivity.
enum class RectSwitchType : int32_t {
  None = 0,
  AnchoredPosition = 1,
  SizeDelta = 2,
  AnchorMin = 4,
  AnchorMax = 8,
  Pivot = 16,
};
ENUM(RectSwitchType, None, AnchoredPosition, SizeDelta, AnchorMin, AnchorMax, Pivot)

/// Gives a rectangle another place or size.
class RectSwitchableUiElement : public SwitchableUiElementBase {
  FIELDS(RectSwitchableUiElement, SwitchableUiElementBase, _rect, _type, _enableAnchoredPosition,
         _disableAnchoredPosition, _enableSizeDelta, _disableSizeDelta, _enableAnchorMin, _disableAnchorMin,
         _enableAnchorMax, _disableAnchorMax, _enablePivot, _disablePivot)
 protected:
  void SetActivity(bool isActive) override;

 private:
  Ref<RectTransform> _rect;
  // With None a new element changes nothing until flags are chosen.
  RectSwitchType _type = RectSwitchType::None;
  // Each of these pairs is used only if its flag is set in _type; otherwise its zeros never reach
  // the rectangle.
  glm::vec2 _enableAnchoredPosition{0}, _disableAnchoredPosition{0};
  glm::vec2 _enableSizeDelta{0}, _disableSizeDelta{0};
  glm::vec2 _enableAnchorMin{0}, _disableAnchorMin{0};
  glm::vec2 _enableAnchorMax{0}, _disableAnchorMax{0};
  glm::vec2 _enablePivot{0}, _disablePivot{0};
};

/// Lets layouts adapt to what has just been switched.
class RefreshContentSwitchableUiElement : public SwitchableUiElementBase {
  FIELDS(RefreshContentSwitchableUiElement, SwitchableUiElementBase, _rects)
 protected:
  void SetActivity(bool isActive) override;

 private:
  std::vector<Ref<CustomResizableRect>> _rects;
};

// Hands the renderer one of two complete lists of materials; a single slot can't be switched by
// itself.
class SwitchableMaterialUiElement : public SwitchableUiElementBase {
  FIELDS(SwitchableMaterialUiElement, SwitchableUiElementBase, _renderer, _activeMaterials, _inactiveMaterials)
 protected:
  void SetActivity(bool isActive) override;

 private:
  Ref<Renderer> _renderer;
  // An empty list is handed over as it is, with no fallback to the other one.
  std::vector<Ref<Material>> _activeMaterials;
  std::vector<Ref<Material>> _inactiveMaterials;
};

/// Switched on, the animator starts anew.
class SwitchableUiAnimator : public SwitchableUiElementBase {
  FIELDS(SwitchableUiAnimator, SwitchableUiElementBase, _animator)
 protected:
  void SetActivity(bool isActive) override;

 private:
  Ref<Animator> _animator;
};

// Alternatives and not flags: 3 means Activity, not Enabling together with Interactable.
enum class ButtonSwitchType : int32_t { None = 0, Enabling = 1, Interactable = 2, Activity = 3 };
ENUM(ButtonSwitchType, None, Enabling, Interactable, Activity)

class SwitchableUiButtonElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiButtonElement, SwitchableUiElementBase, _button, _switchType)
 protected:
  void SetActivity(bool isActive) override;

 private:
  Ref<Button> _button;
  // By default the button stays enabled and its object active; only its interactable state follows
  // the switch.
  ButtonSwitchType _switchType = ButtonSwitchType::Interactable;
};

// Gives a group one of two alphas, set at once without a fade, and can make it interactable or not
// along with that.
class SwitchableUiCanvasGroupElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiCanvasGroupElement, SwitchableUiElementBase, _canvasGroup, _enabledAlpha, _disabledAlpha,
         _withRaycastTarget)
 protected:
  void SetActivity(bool isActive) override;

 private:
  Ref<CanvasGroup> _canvasGroup;
  float _enabledAlpha = 1;
  // By default what is off stays half visible; 0 would make it vanish while its object remains
  // active.
  float _disabledAlpha = 0.5f;
  // Decides whether the state also goes to the group's SetInteractable.
  bool _withRaycastTarget = false;
};

/// Without it a press gives no feedback.
class SwitchableUiDynamicScaleButtonElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiDynamicScaleButtonElement, SwitchableUiElementBase, _dynamicScaleComponents)
 protected:
  void SetActivity(bool isActive) override;

 private:
  std::vector<Ref<DynamicScaleComponent>> _dynamicScaleComponents;
};

// Flags: 1 + 4 = 5 changes the colour and the raycast target but leaves the sprite.
enum class ImageSwitchType : int32_t { None = 0, Color = 1, Sprite = 2, RaycastTarget = 4 };
ENUM(ImageSwitchType, None, Color, Sprite, RaycastTarget)

class SwitchableUiImageElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiImageElement, SwitchableUiElementBase, _image, _type, _enableColor, _disableColor, _enableSprite,
         _disableSprite)
 public:
  // This and the setters below only store a value. It is seen at the next switch, so call them
  // before SwitchActivity, or switch again afterwards.
  void SetupEnabledSprite(Sprite* sprite);
  void SetupDisabledSprite(Sprite* sprite);
  void SetupEnabledColor(const Color& color) { _enableColor = color; }
  void SetupDisabledColor(const Color& color) { _disableColor = color; }
  void SetupCustomSprites(Sprite* enableSprite, Sprite* disableSprite) {
    SetupEnabledSprite(enableSprite);
    SetupDisabledSprite(disableSprite);
  }

 protected:
  void SetActivity(bool isActive) override;

 private:
  Ref<Image> _image;
  // By default only the sprite is switched, so colours given to the setters have no effect until
  // the Color flag is set.
  ImageSwitchType _type = ImageSwitchType::Sprite;
  Color _enableColor, _disableColor;
  Ref<Sprite> _enableSprite;
  Ref<Sprite> _disableSprite;
};

// Swaps the impact info of a button between two that are held by value in this element.
class SwitchableUiImpactButtonElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiImpactButtonElement, SwitchableUiElementBase, _impactButton, _enableImpact, _disableImpact)
 protected:
  void SetActivity(bool isActive) override;

 private:
  Ref<ImpactButton> _impactButton;
  GameImpactInfo _enableImpact, _disableImpact;
};

// The counterpart for buttons whose impact comes from an asset: it refers to the two infos instead
// of holding them.
class SwitchableUiImpactScriptableButtonElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiImpactScriptableButtonElement, SwitchableUiElementBase, _impactButton, _enableImpact,
         _disableImpact)
 protected:
  void SetActivity(bool isActive) override;

 private:
  Ref<ImpactScriptableButton> _impactButton;
  Ref<ImpactInfoAsset> _enableImpact;
  Ref<ImpactInfoAsset> _disableImpact;
};

// Flags: 2 + 4 = 6 swaps the text and strikes it through when off. If Color and ColorInfo are both
// set, ColorInfo is applied last.
enum class TextSwitchType : int32_t { None = 0, Color = 1, Text = 2, StrikeThrough = 4, ColorInfo = 8 };
ENUM(TextSwitchType, None, Color, Text, StrikeThrough, ColorInfo)

class SwitchableUiTextElement : public SwitchableUiElementBase {
  FIELDS(SwitchableUiTextElement, SwitchableUiElementBase, _textUniversal, _type, _enableColor, _disableColor,
         _enableColorInfo, _disableColorInfo, _enableText, _disableText)
 public:
  // Tells whether the reference is set, not whether there are any characters to show.
  bool HasText() const { return _textUniversal; }

 protected:
  /// What is off may be struck through.
  void SetActivity(bool isActive) override;

 private:
  Ref<TextUniversal> _textUniversal;
  // The default swaps the text alone; colours, strike-through and colour info each need their
  // flag.
  TextSwitchType _type = TextSwitchType::Text;
  Color _enableColor, _disableColor;
  TextColorInfo _enableColorInfo, _disableColorInfo;
  std::string _enableText, _disableText;
};

}  // namespace game
