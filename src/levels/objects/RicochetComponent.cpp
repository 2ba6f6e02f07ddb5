#include "levels/objects/RicochetComponent.h"

namespace game {

REGISTER(RicochetComponent)

void RicochetComponent::OnCollisionEnter(const Collision& collision) {
  if (!collision.body || !_targetLayers.Has(collision.object.Layer())) return;
  // By now the body has lost what drove it into the surface.
  const glm::vec3 velocity = collision.velocity - collision.relativeVelocity;
  const glm::vec3 mirrored = glm::reflect(velocity, collision.normal);
  const float speed = glm::length(mirrored);
  if (speed <= 1e-5f) return;
  collision.body->GetTransform().SetUp(mirrored / speed);
  collision.body->SetVelocity(mirrored * _velocityCoef);
  collision.body->SetAngularVelocity(glm::vec3(0));
}

}  // namespace game
