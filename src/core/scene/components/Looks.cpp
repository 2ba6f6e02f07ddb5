/*
 * Sets up renderers once at creation: one component applies a sorting place and a matching height,
 * the other asks for separate materials slot by slot.
 */
#include "core/scene/components/Looks.h"

#include "engine/render/MeshRenderer.h"
#include "engine/render/SpriteRenderer.h"

namespace game {

REGISTER(SortingOrder)
REGISTER(MaterialCloner)

void SortingOrder::OnCreated() {
  const SortingData place{sortingRenderName, sortingRender, false};
  if (!mesh) mesh = Owner().Get<MeshRenderer>();
  if (!spriteRenderer) spriteRenderer = Owner().Get<SpriteRenderer>();
  if (mesh) place.Apply(*mesh);
  if (spriteRenderer) place.Apply(*spriteRenderer);
  Transform& transform = GetTransform();
  // Added to the height it has: a sorting value of 20 raises the object by 0.02.
  if (shouldChangeTransform)
    transform.SetLocalPosition(transform.LocalPosition() + glm::vec3(0, float(sortingRender) * 0.001f, 0));
}

void MaterialCloner::OnCreated() {
  if (!meshRenderer) meshRenderer = Owner().Get<MeshRenderer>();
  if (!meshRenderer) return;
  for (size_t slot = 0; slot < meshRenderer->MaterialCount(); ++slot)
    if (meshRenderer->SharedMaterial(slot)) meshRenderer->OwnMaterial(slot);
}

}  // namespace game
