#include "engine/objects/Transform.h"
#include "engine/tween/Tween.h"
#include "engine/ui/events/Handlers.h"

namespace gallery {
namespace {

using namespace engine;

/// Lets a button shrink under the finger and spring back.
class PressMotion : public Component, public IPointerDownHandler, public IPointerUpHandler {
  FIELDS(PressMotion, Component, _scale)
 public:
  void OnPointerDown(PointerEvent&) override { ScaleTo(_scale, 0.08, Ease::OutQuad); }
  void OnPointerUp(PointerEvent&) override { ScaleTo(1, 0.25, Ease::OutBack); }

 private:
  void ScaleTo(float scale, double seconds, Ease ease) {
    _motion.Kill();
    _motion = Tween::Scale(GetTransform(), glm::vec3(scale), seconds).Ease(ease).Unscaled();
  }

  float _scale = 0.9f;
  Tween _motion;
};
REGISTER(PressMotion)

}  // namespace
}  // namespace gallery
