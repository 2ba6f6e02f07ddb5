#pragma once
#include "engine/objects/Type.h"

namespace engine {

/// How a change runs between its start (0) and its end (1). Assets may also hold the numbers.
enum class Ease : int32_t {
  Unset,
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InElastic,
  OutElastic,
  InOutElastic,
  InBack,
  OutBack,
  InOutBack,
  InBounce,
  OutBounce,
  InOutBounce,
  Flash,  // there and back
  InFlash,
  OutFlash,
  InOutFlash,
  Custom = 37,  // a curve of its own
};
ENUM(Ease, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
     InOutCirc, InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce,
     Flash, InFlash, OutFlash, InOutFlash, Custom)

/// Progress at this part of the time, both 0 to 1. Elastic and back eases go beyond; `Unset` and `Custom` run straight.
float Eased(Ease ease, float time);

}  // namespace engine
