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

  /// From where things are when the tween starts, through the points at an even pace.
  static Tween TweenPath(Object* owner, Function<glm::vec3()> get, Callback<const glm::vec3&> set,
                         std::vector<glm::vec3> points, float duration, Path::Kind kind = Path::Kind::Linear,
                         int resolution = 10);
};

}  // namespace game
