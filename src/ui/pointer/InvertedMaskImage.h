#pragma once
#include "core/events/Listeners.h"
#include "engine/ui/graphics/Image.h"

namespace game {

/// A picture with a hole in the place of another rectangle, through which one sees and touches what lies below.
class InvertedMaskImage : public Image {
  FIELDS(InvertedMaskImage, Image, _maskTransform)
 public:
  bool IsHit(const glm::vec2& point) const override { return !Hole().Contains(point); }
  void Draw(std::vector<Quad>& quads) override;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Rect Hole() const;
  void Follow();

  Ref<RectTransform> _maskTransform;
  Rect _shown;
  Listeners _heard;
};

}  // namespace game
