#pragma once
#include "engine/objects/Callback.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/events/Handlers.h"

namespace engine {

/// Base of what the player operates: it can be locked, answers to the pointer, and the keys go from one to the next.
class Selectable : public Component,
                   public IPointerEnterHandler,
                   public IPointerExitHandler,
                   public IPointerDownHandler,
                   public IPointerUpHandler,
                   public ISelectHandler,
                   public IDeselectHandler,
                   public IMoveHandler,
                   public IGroupListener {
  FIELDS(Selectable, Component, _interactable, _isReachedByKeys, _isMain, _look, _isGrayWhenLocked)
 public:
  /// Groups above may lock it, too.
  void SetInteractable(bool interactable);
  bool IsInteractable() const { return _interactable && _areGroupsInteractable; }

  bool IsReachedByKeys() const { return _isReachedByKeys; }

  enum class State : uint8_t { Normal, Highlighted, Pressed, Selected, Disabled };
  State GetState() const;

  /// The player could touch it now: its canvas is shown, and nothing lies over its middle.
  bool IsWithinReach() const;
  /// The nearest one in a direction of the screen that the player could also touch; none when there is none.
  Selectable* FindNext(const glm::vec2& direction) const;
  /// Where the keys begin: the main one, or else the uppermost.
  static Selectable* FindFirst();
  static Selectable* FindMain();

  void OnPointerEnter(PointerEvent& event) override;
  void OnPointerExit(PointerEvent& event) override;
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnSelect(SelectionEvent& event) override;
  void OnDeselect(SelectionEvent& event) override;
  void OnMove(MoveEvent& event) override;
  void OnGroupChanged() override;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnParentChanged() override { OnGroupChanged(); }
  void OnFieldsSet() override { ShowState(); }

  /// Looks as its state asks for.
  void ShowState();

 private:
  bool _interactable = true;
  bool _isReachedByKeys = true;
  bool _isMain = false;           // what Enter presses while nothing is selected, and where the arrows begin
  Ref<CanvasGroup> _look;         // shows the state; the group of its own object when not set
  bool _isGrayWhenLocked = true;  // not where it is locked for a moment only, and would flash

  bool _areGroupsInteractable = true;
  bool _isHovered = false;
  bool _isPressed = false;
  bool _isSelected = false;
};

}  // namespace engine
