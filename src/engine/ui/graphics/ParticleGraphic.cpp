/*
 * Draws each particle of the system on its own object as a sprite quad in the canvas. Enabling
 * finds the system and hides it from the cameras, the late frame asks for a drawing while there is
 * something to show, and Draw reads the particles as they are then.
 */
#include "engine/ui/graphics/ParticleGraphic.h"

#include "engine/text/Quads.h"
#include "engine/text/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

namespace engine {

REGISTER(ParticleGraphic)

void ParticleGraphic::OnEnabled() {
  Graphic::OnEnabled();
  _particles = Owner().Get<ParticleSystem>();
  if (_particles) _particles->SetSeenByCameras(false);
}

void ParticleGraphic::OnLateFrame() {
  const bool isEmpty = !_particles || _particles->Particles().empty();
  // The frame in which the last particle goes still redraws, or its picture would stay; after that
  // an empty system costs nothing.
  if (!std::exchange(_isEmpty, isEmpty) || !isEmpty) Redraw();
}

void ParticleGraphic::Draw(std::vector<Quad>& quads) {
  if (!_particles || !_sprite) return;
  const Canvas* canvas = Canvas::Of(Owner());
  const float scale = canvas ? canvas->Root().ScaleFactor() : 1;
  const bool isWorld = _particles->Space() == ParticleSpace::World;
  // Sizes in the world are brought into this object's space: a world scale of 0.01 multiplies them
  // by 100.
  const float unit = isWorld ? 1 / std::max(GetTransform().WorldScale().y, 1e-6f) : 1;
  for (const Particle& particle : _particles->Particles()) {
    // The cosine narrows the width alone: full at angle 0, edge-on and without width at a quarter
    // turn.
    const glm::vec2 half = glm::vec2(std::abs(std::cos(particle.angle)), 1) * (_particles->SizeOf(particle) * unit / 2);
    const glm::vec2 place(isWorld ? GetTransform().PointToLocal(particle.position) : particle.position);
    Quad& quad = quads.emplace_back(_sprite->InRect(Rect::Between(place - half, place + half), scale));
    quad.SetColor(Color(glm::vec4(_particles->ColorOf(particle)) * glm::vec4(GetColor())));
  }
}

}  // namespace engine
