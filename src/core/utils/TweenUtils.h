#pragma once
#include "core/Engine.h"
#include "engine/maths/Path.h"
#include "engine/tween/Tween.h"

namespace game {

/// How a tween enters a sequence.
enum class TweenSequenceType : int32_t {
  None,          // not at all
  Parallel,      // starts with the one before it
  Successively,  // starts when everything before it has ended
};
ENUM(TweenSequenceType, None, Parallel, Successively)

struct TweenUtils {
  static Sequence AddTween(const Sequence& sequence, const Tween& tween, TweenSequenceType type) {
    if (type == TweenSequenceType::Parallel) sequence.Join(tween);
    if (type == TweenSequenceType::Successively) sequence.Append(tween);
    return sequence;
  }

  /// To a place beside the target, which takes the object along when it moves.
  static Tween TweenMoveInTargetLocalSpace(Transform& transform, const Transform& target,
                                           const glm::vec3& targetLocalEndPosition, float duration);
  /// At so many units a second.
  static Tween TweenMoveSpeed(Transform& transform, const glm::vec3& target, float speed) {
    return Tween::Move(transform, target, double(glm::distance(transform.Position(), target) / speed));
  }

  /// From where things are when the tween starts, through the points at an even pace.
  static Tween TweenPath(Object* owner, Function<glm::vec3()> get, Callback<const glm::vec3&> set,
                         std::vector<glm::vec3> points, float duration, Path::Kind kind = Path::Kind::Linear,
                         int resolution = 10);
};

}  // namespace game
