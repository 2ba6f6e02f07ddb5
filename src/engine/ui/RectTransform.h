#pragma once
#include "engine/maths/Rect.h"
#include "engine/objects/Transform.h"

namespace engine {

/// Two points of the parent's rectangle, from (0, 0) at its lower left to (1, 1). In assets a name, such as "TopLeft",
/// "Top" or "Center" for one point, "Fill" for the whole, "FillTop" for the upper edge, "FillX" for the middle line
/// from left to right; or the four numbers "[0, 0.5, 1, 0.5]".
struct Anchors {
  glm::vec2 min{0.5f};
  glm::vec2 max{0.5f};

  static bool Parse(std::string_view text, Anchors& out);
  std::string ToText() const;
  bool operator==(const Anchors& other) const { return min == other.min && max == other.max; }
};

/// A rectangle whose place and size follow from its parent's: the anchors say which part of the parent it hangs on, the
/// anchored position how far its pivot is from there, the size delta how much larger than the anchored part it is.
/// Changing anchors or pivot keeps position and size delta. Axes are numbered 0 (x) and 1 (y).
///
/// In assets: "rect": { "anchors": "TopLeft", "margins": [20, 0, 0, 20], "size": [100, 50] }. The margins (left,
/// bottom, right, top) are distances to the anchored part, whatever the pivot is; "position" gives the anchored
/// position instead.
class RectTransform : public Transform {
  FIELDS(RectTransform, Transform, _anchors, _pivot, _position, _size, _margins)
 public:
  const glm::vec2& AnchorMin() const { return _anchors.min; }
  const glm::vec2& AnchorMax() const { return _anchors.max; }
  void SetAnchorMin(const glm::vec2& anchor) { SetAnchors(anchor, _anchors.max); }
  void SetAnchorMax(const glm::vec2& anchor) { SetAnchors(_anchors.min, anchor); }
  void SetAnchors(const glm::vec2& min, const glm::vec2& max);
  const glm::vec2& Pivot() const { return _pivot; }
  void SetPivot(const glm::vec2& pivot);

  const glm::vec2& AnchoredPosition() const { return _position; }
  void SetAnchoredPosition(const glm::vec2& position);
  glm::vec3 AnchoredPosition3D() const { return {_position, Transform::LocalPosition().z}; }
  void SetAnchoredPosition3D(const glm::vec3& position);
  const glm::vec2& SizeDelta() const { return _size; }
  void SetSizeDelta(const glm::vec2& size);
  /// From the anchored part's lower left to this one's, and from upper right to upper right.
  glm::vec2 OffsetMin() const { return _position - _size * _pivot; }
  glm::vec2 OffsetMax() const { return _position + _size * (1.f - _pivot); }
  void SetOffsetMax(const glm::vec2& offset) { SetOffsets(OffsetMin(), offset); }
  void SetOffsets(const glm::vec2& min, const glm::vec2& max);

  glm::vec2 Size() const;
  /// In its own space, where the pivot is (0, 0).
  Rect LocalRect() const;
  /// Lower left, upper left, upper right, lower right.
  std::array<glm::vec3, 4> WorldCorners() const;
  /// Keeps the anchors.
  void SetSize(int axis, float size);
  void SetSize(const glm::vec2& size);
  /// Anchored to the parent's lower (left) side, or the upper (right) one, at this distance and with this size.
  void SetAtSide(int axis, bool upper, float distance, float size);

  /// None when the parent is no rectangle.
  RectTransform* ParentRect() const;

  /// From the parent's pivot to this one's.
  glm::vec3 LocalPosition() const override;
  void SetLocalPosition(const glm::vec3& position) override;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnParentChanged() override { TellSize(); }
  void OnFieldsSet() override;

 private:
  void Changed();
  void TellSize();

  Anchors _anchors;
  glm::vec2 _pivot{0.5f};
  glm::vec2 _position{0};
  glm::vec2 _size{100};
  std::vector<float> _margins;  // only while a text asset is read
  glm::vec2 _toldSize{-1};
};

/// The object's rectangle; none when it has a plain transform.
RectTransform* RectOf(const SceneObject& object);
/// For components that do nothing without one: throws what the asset lacks.
RectTransform& OwnRect(const Component& component);

}  // namespace engine
