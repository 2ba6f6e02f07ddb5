/*
 * Covers its rectangle with one quad that leaves a hole around the target, cut by a sprite or
 * drawn as a rounded shape. Hole works out the place afresh for both touches and drawing. Draw
 * keeps the place it used in _shown, and Follow compares with that before each rendering to see
 * whether a new drawing is due.
 */
#include "engine/ui/graphics/Spotlight.h"

#include "engine/text/Quads.h"
#include "engine/text/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Placement.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"

namespace engine {

REGISTER(Spotlight)

void Spotlight::SetTarget(RectTransform* target) {
  _target = target;
  Redraw();
}

void Spotlight::SetSprite(engine::Sprite* sprite) {
  if (sprite == _sprite.Get()) return;
  _sprite = sprite;
  Redraw();
}

Rect Spotlight::Hole() const {
  if (!_target || !_target->Owner().IsActive()) return {};
  // The target may have another parent, scale or turn, so its rectangle goes through the world
  // into this object's space, and the upright rectangle around the result is taken.
  const Rect around = Placement(GetTransform().ToLocal() * _target->ToWorld()).Around(_target->LocalRect());
  return Rect::Between(around.Min() - _margin, around.Max() + _margin);
}

// Points in the hole are no hit here, which leaves them to what lies below.
bool Spotlight::IsHit(const glm::vec2& point) const { return !Hole().Contains(point); }

void Spotlight::Draw(std::vector<Quad>& quads) {
  _shown = Hole();
  const Rect whole = Rectangle().LocalRect();
  Quad& quad = quads.emplace_back();
  if (_shown.width > 0 && _sprite) {
    const Canvas* canvas = Canvas::Of(Owner());
    quad = _sprite->InRect(_shown, canvas ? canvas->Root().ScaleFactor() : 1);
    quad.CutOutOf(whole);
  } else {
    quad.SetRect(whole);
  }
  quad.SetColor(GetColor());
  // Without a hole the plain quad already covers everything, and with a sprite the picture itself
  // gives the shape.
  if (_shown.width <= 0 || _sprite) return;
  quad.shape = Quad::Shape::Hole;
  // For this shape, part holds the centre and half the size of the hole instead of a place in a
  // picture.
  quad.part = {_shown.Center(), _shown.Size() / 2.f};
  // A hole of 60 by 100 with a radius of 40 gets 30, half its shorter side.
  quad.radius = std::min(_radius, std::min(_shown.width, _shown.height) / 2);
  quad.border = _ring;
  quad.edge = _ringColor;
}

// The target may move with the layout, so it is looked at right before drawing.
void Spotlight::OnEnabled() {
  Graphic::OnEnabled();
  Layout::CanvasesWillRender().Add(this, &Spotlight::Follow);
}

void Spotlight::OnDisabled() {
  Graphic::OnDisabled();
  Layout::CanvasesWillRender().Remove(this, &Spotlight::Follow);
}

// Redraws only after a move or a change of size, so a target at rest costs one comparison.
void Spotlight::Follow() {
  if (Hole() != _shown) Redraw();
}

}  // namespace engine
