#include "engine/ui/controls/Slider.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(TrackControl)
REGISTER(Slider)
REGISTER(Scrollbar)

void TrackControl::SetHandle(RectTransform* handle) {
  _handle = handle;
  Show();
}

void TrackControl::SetDirection(TrackDirection direction) {
  _direction = direction;
  Show();
}

void TrackControl::ShowPart(RectTransform& rect, float from, float to) const {
  if (IsReversed()) std::tie(from, to) = std::pair(1 - to, 1 - from);
  glm::vec2 min = rect.AnchorMin(), max = rect.AnchorMax();
  min[Axis()] = from;
  max[Axis()] = to;
  rect.SetAnchors(min, max);
}

std::optional<float> TrackControl::PlaceOf(const PointerEvent& event) const {
  const RectTransform* track = _handle ? _handle->ParentRect() : RectOf(Owner());
  const Canvas* canvas = Canvas::Of(Owner());
  if (!track || !canvas) return {};
  const glm::vec2 point = track->PointToLocal(canvas->ScreenToWorld(event.position));
  const Rect rect = track->LocalRect();
  const float length = rect.Size()[Axis()];
  if (length <= 0) return {};
  const float place = (point[Axis()] - rect.Min()[Axis()]) / length;
  return IsReversed() ? 1 - place : place;
}

void TrackControl::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  if (event.button != PointerButton::Left || !IsInteractable()) return;
  const std::optional<float> place = PlaceOf(event);
  if (!place) return;
  // On the handle the pointer holds it where it is; beside it the handle comes to the pointer.
  const bool isOnHandle = _handle && event.press.object && event.press.object->IsBelow(_handle->Owner());
  const float middle = Position() * (1 - HandleShare()) + HandleShare() / 2;
  _grip = isOnHandle ? *place - middle : 0;
  if (!isOnHandle) OnDrag(event);
}

void TrackControl::OnInitializePotentialDrag(PointerEvent& event) { event.usesDragThreshold = false; }

void TrackControl::OnDrag(PointerEvent& event) {
  if (event.button != PointerButton::Left || !IsInteractable()) return;
  const std::optional<float> place = PlaceOf(event);
  const float way = 1 - HandleShare();
  if (place && way > 0) SetPosition(std::clamp((*place - _grip - HandleShare() / 2) / way, 0.f, 1.f));
}

void TrackControl::OnMove(MoveEvent& event) {
  const bool isAlong =
      event.direction == MoveDirection::Left || event.direction == MoveDirection::Right ? Axis() == 0 : Axis() == 1;
  if (!isAlong || event.direction == MoveDirection::None || !IsInteractable()) return Selectable::OnMove(event);
  const bool isUpward = event.direction == MoveDirection::Right || event.direction == MoveDirection::Up;
  event.isUsed = true;
  SetPosition(std::clamp(Position() + (isUpward != IsReversed() ? KeyStep() : -KeyStep()), 0.f, 1.f));
}

void TrackControl::OnEnabled() {
  Selectable::OnEnabled();
  Show();
}

void TrackControl::OnFieldsSet() {
  Selectable::OnFieldsSet();
  Show();
}

void Slider::SetValue(float value) {
  value = std::clamp(_wholeNumbers ? std::round(value) : value, _min, std::max(_min, _max));
  if (std::exchange(_value, value) == value) return;
  Show();
  onValueChanged(value);
}

void Slider::SetRange(float min, float max) {
  _min = min;
  _max = max;
  SetValue(_value);
  Show();
}

float Slider::Position() const { return _max > _min ? (_value - _min) / (_max - _min) : 0; }
void Slider::SetPosition(float position) { SetValue(glm::mix(_min, _max, position)); }
float Slider::KeyStep() const { return _wholeNumbers && _max > _min ? 1 / (_max - _min) : 0.1f; }

void Slider::Show() {
  const float position = Position();
  if (Handle()) ShowPart(*Handle(), position, position);
  if (_fill) ShowPart(*_fill, 0, position);
}

void Scrollbar::SetValue(float value) {
  if (std::exchange(_value, value) == value) return;
  Show();
  onValueChanged(value);
}

void Scrollbar::SetSize(float size) {
  size = std::clamp(size, 0.f, 1.f);
  if (std::exchange(_size, size) != size) Show();
}

void Scrollbar::Show() {
  const float from = Position() * (1 - _size);
  if (Handle()) ShowPart(*Handle(), from, from + _size);
}

}  // namespace engine
