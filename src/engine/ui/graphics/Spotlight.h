#pragma once
#include "engine/maths/Rect.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Darkens its rectangle but for a rounded hole around another one, which stays bright and can be touched.
class Spotlight : public Graphic {
  FIELDS(Spotlight, Graphic, _target, _margin, _radius, _ring, _ringColor)
 public:
  RectTransform* Target() const { return _target; }
  /// None darkens everything.
  void SetTarget(RectTransform* target);

  bool IsHit(const glm::vec2& point) const override;
  void Draw(std::vector<Quad>& quads) override;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Rect Hole() const;
  void Follow();

  Ref<RectTransform> _target;
  float _margin = 12;
  float _radius = 40;
  float _ring = 0;  // width of the light around the hole
  Color _ringColor{1, 0.95f, 0.5f};
  Rect _shown;
};

}  // namespace engine
