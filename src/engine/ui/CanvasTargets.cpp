/*
 * Answers questions about an object on a canvas: where it is on the screen, why it is hidden, what
 * covers it and which words it shows. Objects without a rectangle or a canvas get no sight from
 * Look, yet InTheWay still reports canvases that cover them.
 */
#include "engine/ui/CanvasTargets.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/events/EventSystem.h"

namespace engine {
namespace {

/// What players see and reach of the rectangles on canvases.
class CanvasTargets final : public ScriptTargets {
 public:
  std::optional<Sight> Look(const SceneObject& object) const override {
    const RectTransform* rect = RectOf(object);
    const Canvas* canvas = rect ? Canvas::Of(object) : nullptr;
    if (!canvas) return {};
    // Starts inside out, so the first corner sets both ends; all corners count because a rotated
    // rectangle has its extremes at different ones.
    glm::vec2 min(INFINITY), max(-INFINITY);
    for (const glm::vec3& corner : rect->WorldCorners()) {
      const glm::vec2 point = canvas->WorldToScreen(corner);
      min = glm::min(min, point);
      max = glm::max(max, point);
    }
    return Sight{Rect::Between(min, max), WhyHidden(object, *canvas)};
  }

  // An empty answer means that nothing is in the way. For an object outside of canvases, whatever
  // the pointer hits there covers it.
  std::string InTheWay(const SceneObject& object, const glm::vec2& point) const override {
    const bool isOnCanvas = RectOf(object) && Canvas::Of(object);
    if (!EventSystem::Current()) return isOnCanvas ? "no event system is on" : "";
    const SceneObject* hit = EventSystem::Raycast(point).object;
    if (!isOnCanvas) return hit ? CoveredBy(*hit) : "";
    if (!hit) return "nothing there stops the pointer";
    // A label lets the tap through to the button around it.
    return hit->IsBelow(object) || object.IsBelow(*hit) ? "" : CoveredBy(*hit);
  }

  std::optional<std::string> TextOf(const SceneObject& object) const override {
    std::optional<std::string> text;
    object.EachRunning<Graphic>([&](const Graphic& graphic) {
      // The first running graphic that has words wins; later ones are ignored.
      if (!text) text = graphic.ShownText();
    });
    return text;
  }

 private:
  static std::string CoveredBy(const SceneObject& other) { return fmt::format("covered by \"{}\"", other.PathName()); }

  static std::string WhyHidden(const SceneObject& object, const Canvas& canvas) {
    // From the nearest canvas outwards, as a single one that is off hides everything within.
    for (const Canvas* one = &canvas; one; one = one->Parent())
      if (!one->IsRunning()) return fmt::format("the canvas \"{}\" is off", one->Owner().Name());
    if (CanvasGroup::On(object).alpha <= 0.01f) return "it is faded out";
    return {};
  }
};

}  // namespace

std::unique_ptr<ScriptTargets> MakeCanvasTargets() { return std::make_unique<CanvasTargets>(); }

}  // namespace engine
