#pragma once
#include "engine/maths/Rect.h"
#include "engine/ui/Graphic.h"

namespace engine {

class Sprite;

/// Darkens its rectangle but for a hole around another one, which stays bright and can be touched. The hole is rounded,
/// with a ring of light, or has the shape of a picture.
class Spotlight : public Graphic {
  FIELDS(Spotlight, Graphic, _target, _sprite, _margin, _radius, _ring, _ringColor)
 public:
  RectTransform* Target() const { return _target; }
  /// None darkens everything.
  void SetTarget(RectTransform* target);
  engine::Sprite* Sprite() const { return _sprite; }
  void SetSprite(engine::Sprite* sprite);

  bool IsHit(const glm::vec2& point) const override;
  void Draw(std::vector<Quad>& quads) override;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Rect Hole() const;
  void Follow();

  Ref<RectTransform> _target;
  Ref<engine::Sprite> _sprite;
  float _margin = 12;
  float _radius = 40;
  float _ring = 0;  // width of the light around the hole
  Color _ringColor{1, 0.95f, 0.5f};
  Rect _shown;
};

}  // namespace engine
