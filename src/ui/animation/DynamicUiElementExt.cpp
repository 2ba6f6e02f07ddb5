/*
 * Finds a tween by its place in the element's list and passes it to the subclass through
 * SetupTween.
 */
#include "ui/animation/DynamicUiElementExt.h"

#include "ui/animation/DynamicUiElement.h"

namespace game {

REGISTER(DynamicUiElementExt)
REGISTER(IndexDynamicUiElementExt)

void IndexDynamicUiElementExt::Apply(DynamicUiElement& element) {
  const auto& tweens = element.AnimationTweens();
  if (_index >= 0 && size_t(_index) < tweens.size()) SetupTween(*tweens[size_t(_index)]);
}

}  // namespace game
