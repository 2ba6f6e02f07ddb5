#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Insets.h"
#include "engine/objects/Component.h"

namespace engine {

struct Quad;
class CanvasContent;
class RectTransform;

/// Base of everything that a canvas shows in a rectangle: pictures, boxes, texts. Whoever overrides one of its
/// callbacks calls the base's, too.
class Graphic : public Component {
  FIELDS(Graphic, Component, _color, _raycastTarget, _raycastPadding)
 public:
  const Color& GetColor() const { return _color; }
  void SetColor(const Color& color);

  /// Whether it stops the pointer.
  bool IsRaycastTarget() const { return _raycastTarget; }
  void SetRaycastTarget(bool target) { _raycastTarget = target; }
  /// Makes the area that stops the pointer smaller than the rectangle, or larger where below 0.
  const Insets& RaycastPadding() const { return _raycastPadding; }
  void SetRaycastPadding(const Insets& padding) { _raycastPadding = padding; }
  /// Asked for points inside the padded rectangle, in the graphic's own space.
  virtual bool IsHit(const glm::vec2& /*point*/) const { return true; }

  RectTransform& Rectangle() const;
  /// Adds what is to be seen, in the graphic's own space, where its pivot is (0, 0). Called only after `Redraw`. Place,
  /// clip and opacity of the quads are the canvas's to set.
  virtual void Draw(std::vector<Quad>& quads) = 0;
  /// The words that it shows, as a reader gets them; none when it is no text.
  virtual std::optional<std::string> ShownText() const { return {}; }
  /// To be called after a change of anything that `Draw` reads.
  void Redraw() { _isStale = true; }

  void OnEnabled() override;
  void OnDisabled() override;
  void OnParentChanged() override;
  void OnRectChanged() override { Redraw(); }
  void OnFieldsSet() override;

 private:
  friend class CanvasContent;

  Color _color;
  bool _raycastTarget = true;
  Insets _raycastPadding;
  bool _isStale = true;
};

}  // namespace engine
