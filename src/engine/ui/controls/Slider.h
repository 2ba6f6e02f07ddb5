#pragma once
#include "engine/objects/Event.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

class RectTransform;

enum class TrackDirection : uint8_t { LeftToRight, RightToLeft, BottomToTop, TopToBottom };
ENUM(TrackDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

/// Base of what has a handle on a track: the player drags it, or touches the place where it should go.
class TrackControl : public Selectable, public IPotentialDragHandler, public IDragHandler {
  FIELDS(TrackControl, Selectable, _handle, _direction)
 public:
  TrackDirection Direction() const { return _direction; }
  void SetDirection(TrackDirection direction);
  RectTransform* Handle() const { return _handle; }
  void SetHandle(RectTransform* handle);

  void OnPointerDown(PointerEvent& event) override;
  void OnInitializePotentialDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnMove(MoveEvent& event) override;
  void OnEnabled() override;
  void OnFieldsSet() override;

 protected:
  /// 0 for the horizontal axis, 1 for the vertical one.
  int Axis() const { return _direction < TrackDirection::BottomToTop ? 0 : 1; }
  bool IsReversed() const {
    return _direction == TrackDirection::RightToLeft || _direction == TrackDirection::TopToBottom;
  }
  /// The handle, or a bar, covers this part of its track, 0 to 1 each in the control's direction.
  void ShowPart(RectTransform& rect, float from, float to) const;

  /// Length of the handle on the track, 0 to 1.
  virtual float HandleShare() const { return 0; }
  virtual float Position() const = 0;
  /// The player moved it; kept between 0 and 1.
  virtual void SetPosition(float position) = 0;
  virtual float KeyStep() const { return 0.1f; }
  virtual void Show() = 0;

 private:
  /// The pointer's place on the track, 0 to 1; nothing when the track is seen from its edge.
  std::optional<float> PlaceOf(const PointerEvent& event) const;

  Ref<RectTransform> _handle;  // its parent is the track
  TrackDirection _direction = TrackDirection::LeftToRight;
  float _grip = 0;  // where the handle is held, from its middle
};

/// Chooses a number between two others.
class Slider : public TrackControl {
  FIELDS(Slider, TrackControl, _fill, _min, _max, _wholeNumbers, _value)
 public:
  float Value() const { return _value; }
  /// Raises the event when it changes, whoever changes it.
  void SetValue(float value);
  float Min() const { return _min; }
  float Max() const { return _max; }
  void SetRange(float min, float max);
  Event<float> onValueChanged;

 protected:
  float Position() const override;
  void SetPosition(float position) override;
  float KeyStep() const override;
  void Show() override;

 private:
  Ref<RectTransform> _fill;  // the part of the track below the value
  float _min = 0;
  float _max = 1;
  bool _wholeNumbers = false;
  float _value = 0;
};

/// Shows which part of something longer is seen, and moves it.
class Scrollbar : public TrackControl {
  FIELDS(Scrollbar, TrackControl, _value, _size)
 public:
  /// 0 at the beginning, 1 at the end; code may set it beyond, as when a list is pulled past its end.
  float Value() const { return _value; }
  /// Raises the event when it changes, whoever changes it.
  void SetValue(float value);
  /// The part that is seen, 0 to 1.
  float Size() const { return _size; }
  void SetSize(float size);
  Event<float> onValueChanged;

 protected:
  float HandleShare() const override { return _size; }
  float Position() const override { return std::clamp(_value, 0.f, 1.f); }
  void SetPosition(float position) override { SetValue(position); }
  void Show() override;

 private:
  float _value = 0;
  float _size = 0.2f;
};

}  // namespace engine
