/*
 * Looks up scene objects by name, shapes UI rectangles and converts points between the world, the
 * main canvas and the screen. The conversions meet in viewport coordinates, where the screen spans
 * 0 to 1 on both axes and the third component is depth. UiToViewport and ViewportToUi are inverse
 * to each other and hide whether the UI has a camera; OrMain picks the camera for the world's
 * side. Nothing is stored here: canvas, cameras and sizes are asked from their managers at the
 * time of the call, so the main canvas must exist before a conversion that uses it.
 */
#include "core/scene/BehaviourUtils.h"

#include "core/config/GameContainer.h"
#include "core/utils/StringUtils.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/Layout.h"
#include "screens/ScreensManager.h"
#include "ui/ScreenUtils.h"

namespace game {
namespace {

constexpr float kTolerance = 0.001f;  // in pixels

const RectTransform& ScreensCanvas() { return *ScreensManager::Instance().MainCanvasRect(); }
const Camera& OrMain(const Camera* camera) { return camera ? *camera : *GameContainer::Instance().MainCamera(); }

// Keeps the viewport place but borrows the depth at which this camera sees the reference. The
// result therefore lies as deep as the reference, not at the reference itself.
glm::vec3 AtDepthOf(const Camera& camera, const glm::vec2& viewport, const glm::vec3& reference) {
  return camera.ViewportToWorld({viewport, camera.WorldToViewport(reference).z});
}

// A UI without a camera of its own is measured in pixels of the screen.
glm::vec3 UiToViewport(const glm::vec3& point) {
  if (const Camera* camera = ScreensManager::Instance().GuiCamera()) return camera->WorldToViewport(point);
  // Dividing by 1 leaves the depth as it is: on a screen of 1920 by 1080 the point (960, 270, 5)
  // becomes (0.5, 0.25, 5).
  return point / glm::vec3(ScreenUtils::ScreenSizeFloat(), 1);
}
// The depth must come from UiToViewport, since its meaning changes with the UI's camera: seen from
// that camera, or the plain z where there is none.
glm::vec3 ViewportToUi(const glm::vec2& point, float depth) {
  if (const Camera* camera = ScreensManager::Instance().GuiCamera()) return camera->ViewportToWorld({point, depth});
  return {point * ScreenUtils::ScreenSizeFloat(), depth};
}
float CanvasDepth() { return UiToViewport(ScreensCanvas().Position()).z; }

}  // namespace

// Compares whole names, one generation at a time. Among equals on the same level the one that was
// collected first wins.
SceneObject* BehaviourUtils::FindDeepChild(SceneObject& parent, std::string_view name) {
  std::vector<SceneObject*> level{&parent};
  while (!level.empty()) {
    std::vector<SceneObject*> next;
    for (SceneObject* object : level) {
      if (object->Name() == name) return object;
      object->EachChild([&](SceneObject& child) { next.push_back(&child); });
    }
    // An object without children adds nothing, so the search ends with an empty level below the
    // deepest objects.
    level = std::move(next);
  }
  return nullptr;
}

SceneObject* BehaviourUtils::FindChildRecursively(SceneObject& object, std::string_view subString) {
  SceneObject* found = nullptr;
  object.VisitTree([&](SceneObject& one) {
    // Once something is found, later calls leave before comparing names, so a later match cannot
    // replace the first. The starting object may be inactive; others must be active to count. An
    // empty subString matches the starting object at once.
    if (found || (&one != &object && !one.IsActive())) return false;
    if (one.Name().find(subString) != std::string::npos) found = &one;
    return !found;
  });
  return found;
}

std::string BehaviourUtils::OriginalName(const Object& object) {
  static constexpr std::string_view kCopy = "(Copy)";
  const auto* component = dynamic_cast<const Component*>(&object);
  const auto* sceneObject = component ? &component->Owner() : dynamic_cast<const SceneObject*>(&object);
  // A component goes by its owner's name. An object that is neither a component nor a scene object
  // gives an empty string.
  std::string name = sceneObject ? sceneObject->Name() : std::string();
  // Copies of copies carry the mark more than once, so it is erased until none is left:
  // "Gem(Copy)(Copy)" becomes "Gem".
  for (size_t at; (at = name.find(kCopy)) != std::string::npos;) name.erase(at, kCopy.size());
  return StringUtils::Trim(name);
}

RectTransform* BehaviourUtils::UiRect(const Component& component) { return RectOf(component.Owner()); }

void BehaviourUtils::Rebuild(RectTransform& rect) {
  Layout::MarkForRebuild(rect);
  Layout::RebuildNow(rect);
}

void BehaviourUtils::ApplyRect(RectTransform& uiRect, const Rect& rect) {
  uiRect.SetSizeDelta(rect.Size());
  uiRect.SetAnchoredPosition(rect.Center());
}

void BehaviourUtils::ApplyAnchoredRect(RectTransform& uiRect, const Rect& rect, bool isAnchored) {
  const glm::vec2 screen = ScreenUtils::ScreenSizeFloat();
  glm::vec2 corner = rect.Min();
  // Only coordinates other than 0 are shifted from the middle; a 0 stays at the edge where the
  // screen begins. On a screen 1000 wide, a corner at -200 moves to 300, and a width of 400 then
  // gives anchors 0.3 and 0.7.
  if (isAnchored)
    for (int axis = 0; axis < 2; ++axis)
      if (corner[axis] != 0) corner[axis] += screen[axis] / 2;
  uiRect.SetAnchors(corner / screen, (corner + rect.Size()) / screen);
}

Rect BehaviourUtils::ApplyOffsets(Rect rect, const glm::ivec2& screenSize, float topOffset, float bottomOffset) {
  // Must come before the bottom is corrected, because that changes the height compared here. A
  // positive offset raises the upper side, a negative one lowers it.
  if (std::abs(rect.height - float(screenSize.y)) > kTolerance) rect.height += topOffset;
  if (std::abs(rect.y) > kTolerance) {
    // The height gives back what y gains, so the upper side stays: y 100 and height 1800 with an
    // offset of 10 become 110 and 1790, both ending at 1900.
    rect.y += bottomOffset;
    rect.height -= bottomOffset;
  }
  return rect;
}

bool BehaviourUtils::IsSameWithScreen(const Rect& rect) { return IsSameWithScreen(rect, ScreenUtils::ScreenSize()); }
// Compares sizes only; where the rectangle lies plays no part.
bool BehaviourUtils::IsSameWithScreen(const Rect& rect, const glm::ivec2& screen) {
  return glm::distance(rect.Size(), glm::vec2(screen)) < 1e-5f;
}

Bounds BehaviourUtils::GetRectBounds(const RectTransform& uiRect, const Camera* uiCamera) {
  Bounds bounds = Bounds::Nothing();
  // Without a camera the world corners already count as pixels. Depth is dropped, and a turned
  // rectangle gives the upright box around its corners.
  for (const glm::vec3& corner : uiRect.WorldCorners())
    bounds.Add(glm::vec3(glm::vec2(uiCamera ? uiCamera->WorldToScreen(corner) : corner), 0));
  return bounds;
}

void BehaviourUtils::RotateDirection(RectTransform& uiRect, const glm::vec2& startPos, const glm::vec2& endPos) {
  const glm::vec2 way = endPos - startPos;
  const float length = glm::length(way);
  // Measures the angle from straight up. Two points that coincide would divide by zero and give 0
  // instead; the clamp keeps rounding from pushing the cosine outside the range of acos.
  float angle = length < 1e-15f ? 0 : glm::degrees(std::acos(std::clamp(way.y / length, -1.f, 1.f)));
  // The arc cosine does not tell left from right, so the sign comes from x: a way of (1, 0) gives
  // 90 and then -90.
  if (way.x > 0) angle = -angle;
  uiRect.SetLocalAngles({0, 0, angle});
}

void BehaviourUtils::MoveFromBoundsX(RectTransform& movingRect, const RectTransform& root, float boundsOffset) {
  const float canvas = ScreenUtils::CanvasSize().x;
  const float half = root.Size().x / 2;
  // Pivot 0 counts x from the canvas's left edge. Taking half the width to both sides expects the
  // position of root to be its middle.
  const float x = GetScreenAnchoredPosition(root, 0, 0).x;
  float target = x;
  if (x > canvas / 2) {
    if (canvas - x < half) target = canvas - half - boundsOffset;
  } else if (x < half) {
    target = half + boundsOffset;
  }
  // Sets the shift rather than adding it, and sets 0 when root fits. With a canvas of 1000 and a
  // root 200 wide at 950, the target is 900 and the shift -50.
  movingRect.SetAnchoredPosition({target - x, movingRect.AnchoredPosition().y});
}

glm::vec2 BehaviourUtils::UiToScreenPoint(const glm::vec3& uiWorldPosition) {
  return glm::vec2(UiToViewport(uiWorldPosition)) * ScreenUtils::ScreenSizeFloat();
}
glm::vec3 BehaviourUtils::ScreenPointToUi(const glm::vec2& screenPoint) {
  const float depth = CanvasDepth();  // makes the manager that knows the screen's size
  return ViewportToUi(screenPoint / ScreenUtils::ScreenSizeFloat(), depth);
}

glm::vec2 BehaviourUtils::GetScreenPosition(const glm::vec3& position, const Camera* camera) {
  return glm::vec2(OrMain(camera).WorldToViewport(position)) * ScreensCanvas().Size();
}

glm::vec3 BehaviourUtils::GetWorldPosition(const glm::vec2& screenPosition, float worldZ, const Camera* camera) {
  // The depth is taken at the point (0, 0, worldZ), so for a tilted camera the z of the result may
  // differ from worldZ.
  return AtDepthOf(OrMain(camera), screenPosition / ScreensCanvas().Size(), {0, 0, worldZ});
}

glm::vec3 BehaviourUtils::GetWorldPositionFromUi(const glm::vec3& uiWorldPosition, float worldZ,
                                                 const Camera* worldCamera) {
  return AtDepthOf(OrMain(worldCamera), glm::vec2(UiToViewport(uiWorldPosition)), {0, 0, worldZ});
}

glm::vec3 BehaviourUtils::GetWorldPositionFromUiAnchored(const glm::vec2& position, float pivotX, float pivotY,
                                                         float worldZ) {
  const float depth = CanvasDepth();  // makes the manager that knows the canvas's size
  // The pivot names the point of the canvas that position counts from: on a canvas of 1000 by 500,
  // (100, 0) from the middle is the viewport point (0.6, 0.5).
  const glm::vec2 viewport = position / ScreenUtils::CanvasSize() + glm::vec2(pivotX, pivotY);
  return GetWorldPositionFromUi(ViewportToUi(viewport, depth), worldZ);
}

glm::vec3 BehaviourUtils::GetUiPositionFromWorld(const glm::vec3& worldPosition) {
  return GetUiPositionFromWorld(worldPosition, CanvasDepth());
}
glm::vec3 BehaviourUtils::GetUiPositionFromWorld(const glm::vec3& worldPosition, float uiZ) {
  // Only the place in the main camera's view is kept; the distance from that camera means nothing
  // to the UI and is replaced by uiZ.
  return ViewportToUi(glm::vec2(OrMain(nullptr).WorldToViewport(worldPosition)), uiZ);
}
glm::vec3 BehaviourUtils::GetUiPositionFromWorld(const glm::vec3& worldPosition, const glm::vec3& uiZReference) {
  return GetUiPositionFromWorld(worldPosition, UiToViewport(uiZReference).z);
}

glm::vec3 BehaviourUtils::GetUiCenterPosition() { return GetUiCenterPosition(CanvasDepth()); }
glm::vec3 BehaviourUtils::GetUiCenterPosition(float uiZ) { return ViewportToUi(glm::vec2(0.5f), uiZ); }
glm::vec3 BehaviourUtils::GetUiCenterPosition(const glm::vec3& worldPosition) {
  return GetUiCenterPosition(UiToViewport(worldPosition).z);
}

glm::vec2 BehaviourUtils::GetScreenAnchoredPosition(const RectTransform& rect, float pivotX, float pivotY) {
  const RectTransform& canvas = ScreensCanvas();
  const engine::Rect area = canvas.LocalRect();
  // Finds the pivot's point in the canvas's own coordinates and measures from it. If the canvas
  // runs from -500 to 500, a rectangle at 300 gives 300 for pivot 0.5 and 800 for pivot 0.
  return glm::vec2(canvas.PointToLocal(rect.Position())) - (area.Size() * glm::vec2(pivotX, pivotY) + area.Min());
}

glm::vec2 BehaviourUtils::GetScreenAnchoredPosition(const glm::vec3& worldPosition, float pivotX, float pivotY) {
  return glm::vec2(ScreensCanvas().PointToLocal(worldPosition)) +
         (glm::vec2(pivotX, pivotY) - 0.5f) * ScreenUtils::CanvasSize();
}

}  // namespace game
