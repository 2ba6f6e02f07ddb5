/*
 * Keeps the screen's measures in one shared struct that Recalculate fills and the getters merely
 * read, so they are as old as its last call. The canvas size and the pointer tests are instead
 * worked out at each call.
 */
#include "ui/ScreenUtils.h"

#include "engine/assets/Layers.h"
#include "engine/platform/Screen.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/EventSystem.h"
#include "screens/ScreensManager.h"

namespace game {
namespace {

// The getters return references into this one instance, so a reference that is held on to changes
// with the next Recalculate.
struct Measures {
  glm::ivec2 screenSize{0};
  float aspectRatio = 0;
  glm::vec2 maxResolution{0};
  glm::vec2 guiScale{0};
  Rect safeArea;
} measures;

}  // namespace

const glm::ivec2& ScreenUtils::ScreenSize() { return measures.screenSize; }
float ScreenUtils::AspectRatio() { return measures.aspectRatio; }
const glm::vec2& ScreenUtils::MaxResolution() { return measures.maxResolution; }
const glm::vec2& ScreenUtils::GuiScale() { return measures.guiScale; }
const Rect& ScreenUtils::SafeArea() { return measures.safeArea; }

void ScreenUtils::Recalculate() {
  const glm::ivec2 size = Screen::Size();
  measures = {.screenSize = size,
              .aspectRatio = float(std::max(size.x, size.y)) / float(std::max(std::min(size.x, size.y), 1)),
              .maxResolution = ConvertResolution(Screen::LargestSize()),
              .guiScale = glm::vec2(1),
              .safeArea = Screen::SafeArea()};
  // Until the manager exists, the scale stays 1 and the safe area is the device's own.
  if (!ScreensManager::IsCreated()) return;
  const ScreensManager& manager = ScreensManager::Instance();
  // A largest size of 2160x3840 with a reference of 1080x1920 gives a scale of 2 on both axes.
  if (const CanvasScaler* scaler = manager.CanvasScaler())
    measures.guiScale = measures.maxResolution / scaler->ReferenceResolution();
  measures.safeArea = manager.SafeArea(size);
}

glm::vec2 ScreenUtils::CanvasSize() {
  const RectTransform* canvas = ScreensManager::IsCreated() ? ScreensManager::Instance().MainCanvasRect() : nullptr;
  return canvas ? canvas->Size() : ScreenSizeFloat();
}

bool ScreenUtils::IsPointerOverUIObject(const glm::vec2& position) {
  SceneObject* topObject = nullptr;
  return IsPointerOverUIObject(position, topObject);
}

bool ScreenUtils::IsPointerOverUIObject(const glm::vec2& position, SceneObject*& topObject) {
  static const int ignored = Layers::Find("IgnoreRaycast");
  // Kept between calls to reuse its memory, hence the clear before each raycast.
  static std::vector<PointerHit> hits;
  hits.clear();
  EventSystem::RaycastAll(position, hits);
  // Takes the first hit, in the order delivered, that has an object outside the ignored layer;
  // topObject becomes null if there is none.
  const auto top = std::find_if(hits.begin(), hits.end(),
                                [](const PointerHit& hit) { return hit.object && hit.object->Layer() != ignored; });
  topObject = top == hits.end() ? nullptr : top->object.Get();
  return topObject;
}

bool ScreenUtils::IsPointerOverRoot(const PointerEvent& event, const SceneObject& root) {
  std::vector<PointerHit> hits;
  EventSystem::RaycastAll(event.position, hits);
  // Any hit counts, so the root is found even when something else covers it.
  return std::any_of(hits.begin(), hits.end(),
                     [&](const PointerHit& hit) { return hit.object && hit.object->IsBelow(root); });
}

}  // namespace game
