/*
 * Keeps two kinds of change apart: new looks mark just this graphic for redrawing, while switching
 * it or moving it in the tree makes its canvas collect the list anew.
 */
#include "engine/ui/Graphic.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(Graphic)

RectTransform& Graphic::Rectangle() const { return OwnRect(*this); }

void Graphic::SetColor(const Color& color) {
  if (color == _color) return;
  _color = color;
  Redraw();
}

void Graphic::OnFieldsSet() {
  OwnRect(*this);
  Redraw();
}

void Graphic::OnEnabled() {
  Canvas::MarkStructure(Owner());
  Redraw();
}

void Graphic::OnDisabled() { Canvas::MarkStructure(Owner()); }
void Graphic::OnParentChanged() { Canvas::MarkStructure(Owner()); }

}  // namespace engine
