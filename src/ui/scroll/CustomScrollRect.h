#pragma once
#include "core/Engine.h"
#include "engine/maths/Rect.h"
#include "engine/ui/events/Handlers.h"
#include "engine/ui/layout/Layout.h"

namespace engine {
class RectTransform;
class Scrollbar;
}  // namespace engine

namespace game {

/// Moves a content that is larger than what is seen of it: by finger, mouse wheel, scrollbars or code. It goes on for a
/// while when it is let go. A normalized position is 0 at the lower or left end and 1 at the upper or right one.
class CustomScrollRect : public Component,
                         public IPotentialDragHandler,
                         public IBeginDragHandler,
                         public IDragHandler,
                         public IEndDragHandler,
                         public IScrollHandler,
                         public IRebuildable,
                         public ILayoutElement,
                         public ILayoutGroup {
  FIELDS(CustomScrollRect, Component, _content, _horizontal, _vertical, _movementType, _stretchingMultiplier,
         _elasticity, _inertia, _decelerationRate, _scrollSensitivity, _viewport, _horizontalScrollbar,
         _verticalScrollbar, _horizontalScrollbarVisibility, _verticalScrollbarVisibility, _horizontalScrollbarSpacing,
         _verticalScrollbarSpacing, _fullScreenScroll, _flexibleWidth)
 public:
  enum class MovementType : int32_t {
    Unrestricted = 0,
    Elastic = 1,  // gives way at the ends and comes back
    Clamped = 2,
  };
  enum class ScrollbarVisibility : int32_t {
    Permanent = 0,
    AutoHide = 1,  // only there while there is something to scroll
    AutoHideAndExpandViewport = 2,
  };
  static constexpr int AxisX = 0, AxisY = 1;
  /// The part of the screen, from its left, where a drag over the whole screen may begin.
  static constexpr float HackHorizontalArea = 0.33f;

  Event<> OnBeginDragEvent;
  Event<> OnEndDragEvent;
  Event<> OnDragEvent;
  Event<> OnPositionChangeEvent;
  Event<> OnForcePositionChangeEvent;
  Event<bool> OnDragStateChangedEvent;
  /// With the normalized position, once a frame while anything changes.
  Event<const glm::vec2&> OnValueChanged;

  RectTransform* Content() const { return _content; }
  void SetContent(RectTransform* content) { _content = content; }
  bool IsHorizontal() const { return _horizontal; }
  bool IsVertical() const { return _vertical; }
  /// What is seen of the content.
  RectTransform& ViewRect() const;
  const Rect& ViewBounds() const { return _viewBounds; }
  void SetViewport(RectTransform* viewport);
  void SetScrollbar(int axis, Scrollbar* bar);
  void SetScrollbarVisibility(int axis, ScrollbarVisibility visibility);

  /// Units a second.
  const glm::vec2& Velocity() const { return _velocity; }
  void SetVelocity(const glm::vec2& velocity) { _velocity = velocity; }
  void StopMovement() { _velocity = _wheelWay = {0, 0}; }
  bool IsDragging() const { return _dragging; }
  void SetDragging(bool isDragging);

  glm::vec2 NormalizedPosition() const { return {NormalizedPosition(AxisX), NormalizedPosition(AxisY)}; }
  float HorizontalNormalizedPosition() const { return NormalizedPosition(AxisX); }
  float VerticalNormalizedPosition() const { return NormalizedPosition(AxisY); }
  void SetHorizontalNormalizedPosition(float value) { SetNormalizedPosition(value, AxisX); }
  void SetVerticalNormalizedPosition(float value) { SetNormalizedPosition(value, AxisY); }
  void SetNormalizedPosition(const glm::vec2& position);
  void ForceFocus(const glm::vec2& normalizedPosition);
  void SetContentAnchoredPosition(glm::vec2 position);

  // Between the content's own coordinate on an axis and the normalized one.
  float GetNormalizeFromLocal(float localPosition, int axis) const;
  float GetLocalFromNormalize(float normalizedPosition, int axis) const;
  /// The nearest horizontal one that does not lead past an end.
  float ClampLocalPosition(float localPosition) const;
  /// -1, 0 or 1: where the content's last change went.
  int GetScrollHorizontalDirection() const;

  void OnInitializePotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

  float FlexibleWidth() const override { return _flexibleWidth; }
  void Rebuild(RebuildStage stage) override;
  void SetLayoutHorizontal() override;
  void SetLayoutVertical() override;

  void OnFieldsSet() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;
  void OnLateFrame() override;
  void OnRectChanged() override;

 private:
  bool IsActive() const { return IsRunning() && _content; }
  bool IsEnabledOn(int axis) const { return axis == AxisX ? _horizontal : _vertical; }
  bool IsScrollingNeeded(int axis) const { return _contentBounds.Size()[axis] > _viewBounds.Size()[axis] + 0.01f; }
  Ref<Scrollbar>& BarOf(int axis) { return axis == AxisX ? _horizontalScrollbar : _verticalScrollbar; }
  ScrollbarVisibility& VisibilityOf(int axis) {
    return axis == AxisX ? _horizontalScrollbarVisibility : _verticalScrollbarVisibility;
  }
  float& SpacingOf(int axis) { return axis == AxisX ? _horizontalScrollbarSpacing : _verticalScrollbarSpacing; }

  /// In the space of what is seen; none when that is seen from its edge.
  std::optional<glm::vec2> LocalPoint(const PointerEvent& event) const;
  float NormalizedPosition(int axis) const;
  void SetNormalizedPosition(float value, int axis);
  void ProcessScroll(glm::vec2 delta);
  void ScrollFullScreen();
  void ScrollByWheel(float seconds);
  void Glide(const glm::vec2& offset, float seconds);

  void EnsureLayoutHasRebuilt();
  void MarkForRebuild();
  void UpdateBounds() const;
  /// Brings the content back to its ends when it is moved so.
  glm::vec2 CalculateOffset(const glm::vec2& delta) const;
  void ListenToBar(int axis, bool listen);
  void OnHorizontalBar(float value) { MoveByBar(AxisX, value); }
  void OnVerticalBar(float value) { MoveByBar(AxisY, value); }
  void MoveByBar(int axis, float value);
  void UpdateScrollbars(const glm::vec2& offset);
  void UpdateScrollbarVisibility();
  void UpdatePrevData();
  void UpdateCachedData();
  /// What a bar takes of the viewport, or of the other bar.
  float RoomFor(int axis) { return IsScrollingNeeded(axis) ? _barThickness[size_t(axis)] + SpacingOf(axis) : 0; }
  void FitViewport();

  Ref<RectTransform> _content;
  bool _horizontal = true;
  bool _vertical = true;
  MovementType _movementType = MovementType::Elastic;
  float _stretchingMultiplier = 0.55f;  // how far the ends give way
  float _elasticity = 0.1f;             // seconds that they take to come back
  bool _inertia = true;
  float _decelerationRate = 0.135f;  // of the velocity, what is left after a second
  float _scrollSensitivity = 1;
  Ref<RectTransform> _viewport;  // its own rectangle when unset
  Ref<Scrollbar> _horizontalScrollbar;
  Ref<Scrollbar> _verticalScrollbar;
  ScrollbarVisibility _horizontalScrollbarVisibility = ScrollbarVisibility::Permanent;
  ScrollbarVisibility _verticalScrollbarVisibility = ScrollbarVisibility::Permanent;
  float _horizontalScrollbarSpacing = 0;
  float _verticalScrollbarSpacing = 0;
  bool _fullScreenScroll = false;  // dragged from the left third of the screen, whatever lies there
  float _flexibleWidth = -1;

  // In the space of what is seen.
  mutable Rect _contentBounds, _viewBounds;
  Rect _prevContentBounds, _prevViewBounds;
  glm::vec2 _pointerStartLocalCursor{0};
  glm::vec2 _contentStartPosition{0};
  int _currentPointerId = std::numeric_limits<int>::max();  // the one that drags
  bool _dragging = false;
  glm::vec2 _velocity{0};
  glm::vec2 _wheelWay{0};  // asked for by the wheel and still to go
  glm::vec2 _prevPosition{0};
  glm::vec2 _prevChangedHorizontalPosition{0};
  glm::vec2 _oldMousePos{0};
  bool _hasRebuiltLayout = false;
  bool _isShowingBars = false;            // they tell of a move, and ask for none
  std::array<bool, 2> _isBarExpanding{};  // takes room of the viewport
  std::array<float, 2> _barThickness{};
};
ENUM(CustomScrollRect::MovementType, Unrestricted, Elastic, Clamped)
ENUM(CustomScrollRect::ScrollbarVisibility, Permanent, AutoHide, AutoHideAndExpandViewport)

}  // namespace game
