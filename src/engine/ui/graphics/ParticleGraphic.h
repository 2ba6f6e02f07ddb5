#pragma once
#include "engine/render/particles/ParticleSystem.h"
#include "engine/ui/Graphic.h"

namespace engine {

class Sprite;

/// Shows the particles of its object's system on the canvas instead of in the world, each as a picture. They turn about
/// their upright axis, as coins in the air do.
class ParticleGraphic : public Graphic {
  FIELDS(ParticleGraphic, Graphic, _sprite)
 public:
  static constexpr int kOrder = ParticleSystem::kOrder + 2;  // when they have moved

  void SetSprite(Sprite* sprite) { _sprite = sprite; }
  bool IsHit(const glm::vec2&) const override { return false; }
  void Draw(std::vector<Quad>& quads) override;
  void OnEnabled() override;
  void OnLateFrame() override;

 private:
  Ref<Sprite> _sprite;
  Ref<ParticleSystem> _particles;
  bool _isEmpty = true;
};

}  // namespace engine
