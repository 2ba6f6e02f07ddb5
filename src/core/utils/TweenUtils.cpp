/*
 * Builds tweens that look up their surroundings while they run: one follows a target that may
 * move, the other lays out its path at its first step.
 */
#include "core/utils/TweenUtils.h"

namespace game {

Tween TweenUtils::TweenMoveInTargetLocalSpace(Transform& transform, const Transform& target,
                                              const glm::vec3& targetLocalEndPosition, float duration) {
  // The tween changes the offset, and each step adds it to the target's present position. The
  // target's rotation does not turn the offset. If the target is gone, the object stays where it
  // is.
  return Tween::To(
      &transform,
      [&transform, target = Ref(&target)] { return target ? transform.Position() - target->Position() : glm::vec3(0); },
      [&transform, target = Ref(&target)](const glm::vec3& offset) {
        if (target) transform.SetPosition(target->Position() + offset);
      },
      targetLocalEndPosition, double(duration));
}

Tween TweenUtils::TweenPath(Object* owner, Function<glm::vec3()> get, Callback<const glm::vec3&> set,
                            std::vector<glm::vec3> points, float duration, Path::Kind kind, int resolution) {
  return Tween::Between(owner, 0, 1, double(duration),
                        [get = std::move(get), set = std::move(set), points = std::move(points), kind, resolution,
                         path = std::optional<Path>()](float part) mutable {
                          if (!path) {
                            const glm::vec3 start = get();
                            // The start is added unless the first point already equals it, so the
                            // path has at least one point and no doubled start.
                            if (points.empty() || points.front() != start) points.insert(points.begin(), start);
                            path.emplace(points, kind, resolution);
                          }
                          set(path->At(part));
                        });
}

}  // namespace game
