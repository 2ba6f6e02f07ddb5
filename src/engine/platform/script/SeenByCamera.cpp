#include "engine/platform/script/SeenByCamera.h"

#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

namespace engine {
namespace {

/// Of the part before the camera; nothing when all lies behind it.
std::optional<Rect> AreaOnScreen(const Camera& camera, const Bounds& bounds) {
  glm::vec2 min(INFINITY), max(-INFINITY);
  for (int corner = 0; corner < 8; ++corner) {
    const glm::vec3 point(corner & 1 ? bounds.max.x : bounds.min.x, corner & 2 ? bounds.max.y : bounds.min.y,
                          corner & 4 ? bounds.max.z : bounds.min.z);
    const glm::vec3 seen = camera.WorldToScreen(point);
    if (seen.z < camera.Near()) continue;
    min = glm::min(min, glm::vec2(seen));
    max = glm::max(max, glm::vec2(seen));
  }
  if (min.x > max.x) return {};
  return Rect::Between(min, max);
}

}  // namespace

std::optional<ScriptTargets::Sight> LookThroughCameras(const SceneObject& object) {
  const std::vector<Renderer*> renderers = object.GetAllInTree<Renderer>();
  if (renderers.empty()) return {};
  const std::vector<Camera*>& cameras = Camera::All();
  for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
    Bounds bounds = Bounds::Nothing();
    for (const Renderer* one : renderers)
      if (one->IsRunning() && (*camera)->Layers().Has(one->Owner().Layer())) bounds.Add(one->WorldBounds());
    if (bounds.HoldsNothing()) continue;
    if (const auto area = AreaOnScreen(**camera, bounds)) return ScriptTargets::Sight{*area, ""};
  }
  return ScriptTargets::Sight{{}, "no camera sees it"};
}

}  // namespace engine
