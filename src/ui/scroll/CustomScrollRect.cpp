#include "ui/scroll/CustomScrollRect.h"

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Placement.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Slider.h"
#include "ui/ScreenUtils.h"

namespace game {
namespace {

constexpr float kWheelStep = 160;    // units for one step of the wheel
constexpr float kWheelSpeed = 14;    // how fast it gets there
constexpr float kCatchSpeed = 150;   // a touch that stops a faster content is no tap
constexpr float kLeastMove = 0.01f;  // units, or units a second

bool IsMove(const glm::vec2& way) { return std::abs(way.x) >= kLeastMove || std::abs(way.y) >= kLeastMove; }
bool IsSame(const glm::vec2& a, const glm::vec2& b) { return glm::distance(a, b) < 1e-5f; }
bool IsSame(const Rect& a, const Rect& b) { return IsSame(a.Min(), b.Min()) && IsSame(a.Size(), b.Size()); }

/// A critically damped spring: comes to its target without swinging, but a fast one is carried past it first.
float Spring(float position, float target, float& velocity, float smoothTime, float seconds) {
  const float pace = 2 / std::max(smoothTime, 0.0001f);
  const float decay = std::exp(-pace * seconds);
  const float away = position - target;
  const float push = (velocity + pace * away) * seconds;
  velocity = (velocity - pace * push) * decay;
  return target + (away + push) * decay;
}

}  // namespace

REGISTER(CustomScrollRect)

void CustomScrollRect::OnFieldsSet() { OwnRect(*this); }

RectTransform& CustomScrollRect::ViewRect() const { return _viewport ? *_viewport : OwnRect(*this); }

// ---- Bounds

void CustomScrollRect::UpdateBounds() const {
  const RectTransform& view = ViewRect();
  _viewBounds = view.LocalRect();
  if (!_content) {
    _contentBounds = {};
    return;
  }
  const Rect own = Placement(view.ToLocal() * _content->ToWorld()).Around(_content->LocalRect());
  // A content that is smaller than the view counts as one of its size, hung up by its pivot.
  const glm::vec2 excess = glm::max(_viewBounds.Size() - own.Size(), glm::vec2(0));
  _contentBounds =
      Rect::Between(own.Min() - excess * _content->Pivot(), own.Max() + excess * (1.f - _content->Pivot()));
}

glm::vec2 CustomScrollRect::CalculateOffset(const glm::vec2& delta) const {
  glm::vec2 offset(0);
  if (_movementType == MovementType::Unrestricted) return offset;
  const glm::vec2 min = _contentBounds.Min() + delta, max = _contentBounds.Max() + delta;
  if (_horizontal) {
    if (min.x > _viewBounds.Min().x)
      offset.x = _viewBounds.Min().x - min.x;
    else if (max.x < _viewBounds.Max().x)
      offset.x = _viewBounds.Max().x - max.x;
  }
  if (_vertical) {
    if (max.y < _viewBounds.Max().y)
      offset.y = _viewBounds.Max().y - max.y;
    else if (min.y > _viewBounds.Min().y)
      offset.y = _viewBounds.Min().y - min.y;
  }
  return offset;
}

// ---- Positions

void CustomScrollRect::SetContentAnchoredPosition(glm::vec2 position) {
  const glm::vec2 current = _content->AnchoredPosition();
  if (std::abs(position.y) < 1 && std::abs(current.y) < 1) position.y = 0;
  if (!_horizontal) position.x = current.x;
  if (!_vertical) position.y = current.y;
  if (IsSame(position, current)) return;
  _content->SetAnchoredPosition(position);
  UpdateBounds();
}

float CustomScrollRect::NormalizedPosition(int axis) const {
  UpdateBounds();
  const float way = _contentBounds.Size()[axis] - _viewBounds.Size()[axis];
  const float begin = _viewBounds.Min()[axis] - _contentBounds.Min()[axis];
  return way <= 0 || !IsScrollingNeeded(axis) ? float(begin > 0) : begin / way;
}

float CustomScrollRect::GetLocalFromNormalize(float normalizedPosition, int axis) const {
  const float local = _content->LocalPosition()[axis];
  if (!IsEnabledOn(axis)) return local;
  const float way = _contentBounds.Size()[axis] - _viewBounds.Size()[axis];
  return _viewBounds.Min()[axis] - normalizedPosition * way + local - _contentBounds.Min()[axis];
}

float CustomScrollRect::GetNormalizeFromLocal(float localPosition, int axis) const {
  const float way = _contentBounds.Size()[axis] - _viewBounds.Size()[axis];
  if (std::abs(way) < kLeastMove) return 0;
  return (_viewBounds.Min()[axis] + _content->LocalPosition()[axis] - _contentBounds.Min()[axis] - localPosition) / way;
}

float CustomScrollRect::ClampLocalPosition(float localPosition) const {
  if (_content->Size().x < ViewRect().Size().x + kLeastMove) return 0;
  return GetLocalFromNormalize(std::clamp(GetNormalizeFromLocal(localPosition, AxisX), 0.f, 1.f), AxisX);
}

void CustomScrollRect::SetNormalizedPosition(float value, int axis) {
  if (!_content) return;
  EnsureLayoutHasRebuilt();
  UpdateBounds();
  glm::vec3 local = _content->LocalPosition();
  const float target = GetLocalFromNormalize(value, axis);
  if (std::abs(local[axis] - target) > kLeastMove) {
    local[axis] = target;
    _content->SetLocalPosition(local);
    _velocity[axis] = _wheelWay[axis] = 0;
    UpdateBounds();
  }
  OnPositionChangeEvent();
}

void CustomScrollRect::SetNormalizedPosition(const glm::vec2& position) {
  SetNormalizedPosition(position.x, AxisX);
  SetNormalizedPosition(position.y, AxisY);
}

void CustomScrollRect::ForceFocus(const glm::vec2& normalizedPosition) {
  SetNormalizedPosition(normalizedPosition);
  OnForcePositionChangeEvent();
}

int CustomScrollRect::GetScrollHorizontalDirection() const {
  const float way = _content ? _content->AnchoredPosition().x - _prevChangedHorizontalPosition.x : 0;
  return (way > 0) - (way < 0);
}

// ---- Fingers and the wheel

void CustomScrollRect::SetDragging(bool isDragging) {
  if (std::exchange(_dragging, isDragging) != isDragging) OnDragStateChangedEvent(isDragging);
}

std::optional<glm::vec2> CustomScrollRect::LocalPoint(const PointerEvent& event) const {
  const Canvas* canvas = Canvas::Of(Owner());
  if (!canvas) return {};
  const glm::vec2 point = ViewRect().PointToLocal(canvas->ScreenToWorld(event.position));
  if (!std::isfinite(point.x) || !std::isfinite(point.y)) return {};
  return point;
}

void CustomScrollRect::OnInitializePotentialDrag(PointerEvent& event) {
  if (event.button != PointerButton::Left) return;
  if (glm::length(_velocity) > kCatchSpeed) event.isClickEligible = false;
  StopMovement();
}

void CustomScrollRect::OnBeginDrag(PointerEvent& event) {
  if (event.button != PointerButton::Left || !IsActive() || _dragging) return;
  _currentPointerId = event.id;
  UpdateBounds();
  _pointerStartLocalCursor = LocalPoint(event).value_or(glm::vec2(0));
  _contentStartPosition = _content->AnchoredPosition();
  SetDragging(true);
  OnBeginDragEvent();
}

void CustomScrollRect::OnDrag(PointerEvent& event) {
  if (event.button != PointerButton::Left || !IsActive() || event.id != _currentPointerId || !_dragging) return;
  const std::optional<glm::vec2> point = LocalPoint(event);
  if (!point) return;
  UpdateBounds();
  glm::vec2 position = _contentStartPosition + (*point - _pointerStartLocalCursor) * _scrollSensitivity;
  const glm::vec2 offset = CalculateOffset(position - _content->AnchoredPosition());
  position += offset;
  if (_movementType == MovementType::Elastic)
    for (int axis = 0; axis < 2; ++axis) {
      const float size = _viewBounds.Size()[axis];
      if (offset[axis] == 0 || size <= 0) continue;
      const float lag = (1 - 1 / (std::abs(offset[axis]) * _stretchingMultiplier / size + 1)) * size;
      position[axis] -= std::copysign(lag, offset[axis]);
    }
  SetContentAnchoredPosition(position);
  OnDragEvent();
  OnPositionChangeEvent();
}

void CustomScrollRect::OnEndDrag(PointerEvent& event) {
  if (event.button != PointerButton::Left || event.id != _currentPointerId || !_dragging) return;
  SetDragging(false);
  OnEndDragEvent();
}

void CustomScrollRect::OnScroll(PointerEvent& event) {
  if (_fullScreenScroll || !IsActive()) return;
  _wheelWay += event.scroll * kWheelStep;
}

void CustomScrollRect::ScrollByWheel(float seconds) {
  if (_wheelWay == glm::vec2(0)) return;
  const glm::vec2 step = IsMove(_wheelWay / 50.f) ? _wheelWay * (1 - std::exp(-kWheelSpeed * seconds)) : _wheelWay;
  _wheelWay -= step;
  const auto beyond = [this] { return glm::length(CalculateOffset({0, 0})); };
  const float before = beyond();
  ProcessScroll(step);
  if (beyond() > before) _wheelWay = {0, 0};  // the end gives way once and not on and on
}

void CustomScrollRect::ProcessScroll(glm::vec2 delta) {
  if (!IsActive()) return;
  EnsureLayoutHasRebuilt();
  UpdateBounds();
  delta.y = -delta.y;
  // A list that goes one way follows the wheel whichever way it is turned.
  if (_vertical && !_horizontal) delta = {0, std::abs(delta.x) > std::abs(delta.y) ? delta.x : delta.y};
  if (_horizontal && !_vertical) delta = {std::abs(delta.y) > std::abs(delta.x) ? delta.y : delta.x, 0};
  const glm::vec2 current = _content->AnchoredPosition();
  glm::vec2 position = current + delta * _scrollSensitivity;
  if (_movementType == MovementType::Clamped) position += CalculateOffset(position - current);
  SetContentAnchoredPosition(position);
}

void CustomScrollRect::ScrollFullScreen() {
  if (Input::Touches().empty()) return;
  const Touch& finger = Input::Touches().front();
  glm::vec2 delta = _oldMousePos - finger.position;
  if (finger.phase == TouchPhase::Began) {
    delta = {0, 0};
    if (finger.position.x < HackHorizontalArea * float(ScreenUtils::ScreenSize().x)) SetDragging(true);
  }
  const bool isLifted = finger.phase == TouchPhase::Ended || finger.phase == TouchPhase::Cancelled;
  if (_dragging && !isLifted) ProcessScroll(delta);
  _oldMousePos = finger.position;
  if (isLifted) SetDragging(false);
}

// ---- Frames

void CustomScrollRect::OnFrame() {
  if (_fullScreenScroll) ScrollFullScreen();
}

void CustomScrollRect::OnLateFrame() {
  if (!_content) return;
  EnsureLayoutHasRebuilt();
  UpdateScrollbarVisibility();
  const float seconds = Time::UnscaledDelta();
  if (seconds > 0) ScrollByWheel(seconds);
  UpdateBounds();
  const glm::vec2 offset = CalculateOffset({0, 0});
  if (!_dragging && seconds > 0 && (IsMove(offset) || IsMove(_velocity))) Glide(offset, seconds);
  if (_dragging && _inertia && seconds > 0) {
    const glm::vec2 velocity = (_content->AnchoredPosition() - _prevPosition) / seconds;
    _velocity = glm::mix(_velocity, velocity, std::min(seconds * 10, 1.f));
  }
  if (IsSame(_viewBounds, _prevViewBounds) && IsSame(_contentBounds, _prevContentBounds) &&
      IsSame(_content->AnchoredPosition(), _prevPosition))
    return;
  UpdateScrollbars(offset);
  OnValueChanged(NormalizedPosition());
  UpdatePrevData();
}

void CustomScrollRect::Glide(const glm::vec2& offset, float seconds) {
  glm::vec2 position = _content->AnchoredPosition();
  for (int axis = 0; axis < 2; ++axis) {
    if (_movementType == MovementType::Elastic && offset[axis] != 0) {
      position[axis] = Spring(position[axis], position[axis] + offset[axis], _velocity[axis], _elasticity, seconds);
    } else if (_inertia) {
      _velocity[axis] *= std::pow(_decelerationRate, seconds);
      if (std::abs(_velocity[axis]) < 1) _velocity[axis] = 0;
      position[axis] += _velocity[axis] * seconds;
    } else {
      _velocity[axis] = 0;
    }
  }
  if (_movementType == MovementType::Clamped) position += CalculateOffset(position - _content->AnchoredPosition());
  SetContentAnchoredPosition(position);
  OnPositionChangeEvent();
}

void CustomScrollRect::UpdatePrevData() {
  const glm::vec2 position = _content ? _content->AnchoredPosition() : glm::vec2(0);
  if (std::abs(position.x - _prevPosition.x) > 1e-6f * std::max(std::abs(position.x), std::abs(_prevPosition.x)))
    _prevChangedHorizontalPosition = _prevPosition;
  _prevPosition = position;
  _prevViewBounds = _viewBounds;
  _prevContentBounds = _contentBounds;
}

void CustomScrollRect::OnEnabled() {
  ListenToBar(AxisX, true);
  ListenToBar(AxisY, true);
  Layout::Join(*this);
}

void CustomScrollRect::OnDisabled() {
  Layout::Leave(*this);
  ListenToBar(AxisX, false);
  ListenToBar(AxisY, false);
  _hasRebuiltLayout = false;
  StopMovement();
  SetDragging(false);  // its end would be told to nobody
  Layout::MarkForRebuild(OwnRect(*this));
}

// ---- Scrollbars and layout

void CustomScrollRect::SetViewport(RectTransform* viewport) {
  _viewport = viewport;
  MarkForRebuild();
}
void CustomScrollRect::SetScrollbar(int axis, Scrollbar* bar) {
  if (IsRunning()) ListenToBar(axis, false);
  BarOf(axis) = bar;
  if (IsRunning()) ListenToBar(axis, true);
  MarkForRebuild();
}
void CustomScrollRect::SetScrollbarVisibility(int axis, ScrollbarVisibility visibility) {
  VisibilityOf(axis) = visibility;
  MarkForRebuild();
}

void CustomScrollRect::ListenToBar(int axis, bool listen) {
  if (!BarOf(axis)) return;
  const Callback<float> listener(this,
                                 axis == AxisX ? &CustomScrollRect::OnHorizontalBar : &CustomScrollRect::OnVerticalBar);
  listen ? void(BarOf(axis)->onValueChanged.Add(listener)) : BarOf(axis)->onValueChanged.Remove(listener);
}

void CustomScrollRect::MoveByBar(int axis, float value) {
  if (!_isShowingBars) SetNormalizedPosition(value, axis);
}

void CustomScrollRect::UpdateScrollbars(const glm::vec2& offset) {
  _isShowingBars = true;
  for (int axis = 0; axis < 2; ++axis) {
    const Ref<Scrollbar>& bar = BarOf(axis);
    if (!bar) continue;
    const float size = _contentBounds.Size()[axis];
    bar->SetSize(size > 0 ? (_viewBounds.Size()[axis] - std::abs(offset[axis])) / size : 1);
    bar->SetValue(NormalizedPosition(axis));
  }
  _isShowingBars = false;
}

void CustomScrollRect::UpdateScrollbarVisibility() {
  for (int axis = 0; axis < 2; ++axis)
    if (BarOf(axis) && VisibilityOf(axis) != ScrollbarVisibility::Permanent)
      BarOf(axis)->Owner().SetActive(IsScrollingNeeded(axis));
}

void CustomScrollRect::EnsureLayoutHasRebuilt() {
  if (!_hasRebuiltLayout && !Layout::IsRebuilding()) Layout::UpdateCanvases();
}

void CustomScrollRect::MarkForRebuild() {
  if (!IsRunning()) return;
  Layout::Join(*this);
  Layout::MarkForRebuild(OwnRect(*this));
}

void CustomScrollRect::OnRectChanged() {
  if (IsRunning()) Layout::MarkForRebuild(OwnRect(*this));
}

void CustomScrollRect::Rebuild(RebuildStage stage) {
  if (stage == RebuildStage::BeforeLayout) UpdateCachedData();
  if (stage != RebuildStage::AfterLayout) return;
  UpdateBounds();
  UpdateScrollbars({0, 0});
  UpdatePrevData();
  _hasRebuiltLayout = true;
}

void CustomScrollRect::UpdateCachedData() {
  const auto isOwn = [this](const SceneObject& object) { return object.Parent() == &Owner(); };
  const bool areBarsOwn = isOwn(ViewRect().Owner()) &&
                          (!_horizontalScrollbar || isOwn(_horizontalScrollbar->Owner())) &&
                          (!_verticalScrollbar || isOwn(_verticalScrollbar->Owner()));
  for (int axis = 0; axis < 2; ++axis) {
    const Ref<Scrollbar>& bar = BarOf(axis);
    _isBarExpanding[size_t(axis)] =
        areBarsOwn && bar && VisibilityOf(axis) == ScrollbarVisibility::AutoHideAndExpandViewport;
    _barThickness[size_t(axis)] = bar ? RectOf(bar->Owner())->Size()[1 - axis] : 0;
  }
}

void CustomScrollRect::FitViewport() {
  const float right = _isBarExpanding[AxisY] ? RoomFor(AxisY) : 0, below = _isBarExpanding[AxisX] ? RoomFor(AxisX) : 0;
  _viewport->SetOffsets({0, below}, {-right, 0});
  Layout::RebuildNow(*_content);
  UpdateBounds();
}

void CustomScrollRect::SetLayoutHorizontal() {
  if (!_content || (!_isBarExpanding[AxisX] && !_isBarExpanding[AxisY])) return;
  _viewport->SetAnchors({0, 0}, {1, 1});
  _viewport->SetOffsets({0, 0}, {0, 0});
  Layout::RebuildNow(*_content);
  UpdateBounds();
  // One bar takes room, and so the other may come to be needed.
  FitViewport();
  FitViewport();
}

void CustomScrollRect::SetLayoutVertical() {
  UpdateBounds();
  for (int axis = 0; axis < 2; ++axis) {
    const int other = 1 - axis;
    if (!_isBarExpanding[size_t(other)] || !BarOf(axis)) continue;
    RectTransform& bar = *RectOf(BarOf(axis)->Owner());
    glm::vec2 anchorMin = bar.AnchorMin(), anchorMax = bar.AnchorMax();
    anchorMin[axis] = 0;
    anchorMax[axis] = 1;
    bar.SetAnchors(anchorMin, anchorMax);
    glm::vec2 min = bar.OffsetMin(), max = bar.OffsetMax();
    min[axis] = axis == AxisY ? RoomFor(other) : 0;
    max[axis] = axis == AxisX ? -RoomFor(other) : 0;
    bar.SetOffsets(min, max);
  }
}

}  // namespace game
