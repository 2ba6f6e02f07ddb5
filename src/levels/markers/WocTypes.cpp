#include "levels/markers/WocTypes.h"

#include "core/scene/BehaviourUtils.h"
#include "engine/ui/RectTransform.h"
#include "screens/ScreensManager.h"

namespace game {

WocBounds::WocBounds(const RectTransform& rect)
    : Bounds(BehaviourUtils::GetRectBounds(rect, ScreensManager::Instance().GuiCamera())) {
  const float width = rect.Size().x;
  if (width > 0) Scale = Bounds.Size().x / width;
}

Bounds WocBounds::CopyWithSizeOffset(float sizeOffset) const {
  return engine::Bounds::Around(Bounds.Center(), glm::max(Bounds.Size() - sizeOffset * Scale, glm::vec3(0)));
}

}  // namespace game
