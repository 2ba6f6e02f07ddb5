/*
 * Builds curves that lead from values back to times, by sampling or key by key, and rounds the
 * time of the last key. Inverse and LastTimeInt read that last key, so their curve must have one.
 */
#include "core/utils/CurveUtils.h"

#include "core/utils/MathUtils.h"

namespace game {

Curve CurveUtils::Inverse(const Curve& sourceCurve, float delta) {
  constexpr float smoothing = 0.1f;
  const float last = LastTime(sourceCurve);
  Curve result{std::vector<Curve::Key>()};
  // A delta above 0 is needed for the loop to reach the end.
  for (float time = 0; time < last; time += delta) result.Add({sourceCurve(time), time});
  for (size_t i = 0; i < result.Keys().size(); ++i) result.Smooth(i, smoothing);
  return result;
}

Curve CurveUtils::InverseCurveLinear(const Curve& sourceCurve) {
  std::vector<Curve::Key> keys;
  for (const Curve::Key& key : sourceCurve.Keys()) {
    const bool isFalling = key.in < 0;  // then the keys stand the other way round
    // Swapping time and value turns a slope into its reciprocal, 2 into 0.5.
    keys.push_back({key.value, key.time, 1 / (isFalling ? key.out : key.in), 1 / (isFalling ? key.in : key.out)});
  }
  return Curve(std::move(keys));
}

int CurveUtils::LastTimeInt(const Curve& curve) {
  return MathUtils::RoundToInt(LastTime(curve), ValueRoundType::Round);
}

}  // namespace game
