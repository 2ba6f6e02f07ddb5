/*
 * Compares boxes, moves them between local and world space and draws random points from them. With
 * an excluded box, a point is first drawn from the whole of b; only if it falls into the excluded
 * part is each axis drawn again, from the gaps on either side.
 */
#include "core/utils/MathUtils.h"
#include "core/utils/RandomData.h"
#include "core/utils/VectorUtills.h"
#include "engine/maths/Bounds.h"

namespace game {

bool MathUtils::IsEquals(const Bounds& b1, const Bounds& b2) {
  return VectorUtills::IsEquals(b1.Center(), b2.Center()) && VectorUtills::IsEquals(b1.Size() / 2.f, b2.Size() / 2.f);
}

Bounds MathUtils::LocalToWorldBounds(const Bounds& localBounds, const Transform& transform) {
  return localBounds.Transformed(transform.ToWorld());
}
Bounds MathUtils::WorldToLocalBounds(const Bounds& worldBounds, const Transform& transform) {
  return worldBounds.Transformed(transform.ToLocal());
}

bool MathUtils::IsInsideArea(const Bounds& b, const Bounds& area) {
  return VectorUtills::CompareTo(b.min, area.min) == 1 && VectorUtills::CompareTo(b.max, area.max) == -1;
}

glm::vec3 MathUtils::GetRandomPoint(const Bounds& b, VectorAxis axis) {
  glm::vec3 point;
  for (int i = 0; i < 3; ++i) point[i] = Random::Range(b.min[i], b.max[i]);
  return VectorUtills::CorrectAxis(point, axis);
}

bool MathUtils::GetRandomPoint(const Bounds& b, const Bounds& exclude, glm::vec3& result, VectorAxis axis) {
  // Set before the check, so that a caller who gets false finds the origin here.
  result = glm::vec3(0);
  if (IsInsideArea(b, exclude)) return false;
  result = GetRandomPoint(b, axis);
  if (!exclude.Contains(result)) return true;
  for (int i = 0; i < 3; ++i) result[i] = RandomPointRange(b.min[i], exclude.min[i], exclude.max[i], b.max[i]);
  result = VectorUtills::CorrectAxis(result, axis);
  return true;
}

float MathUtils::RandomPointRange(float range1A, float range1B, float range2A, float range2B) {
  const bool hasFirst = range1B - range1A > kTolerance, hasSecond = range2B - range2A > kTolerance;
  // Gaps up to kTolerance count as none. If both are missing, the draw runs between the box's own
  // ends: for b from 2 to 4 and exclude from 0 to 6, between 4 and 2.
  if (!hasFirst && !hasSecond) return Random::Range(range2B, range1A);
  // When both gaps exist, RandomBool chooses between them, whatever their widths.
  return hasFirst && (!hasSecond || RandomUtils::RandomBool()) ? Random::Range(range1A, range1B)
                                                               : Random::Range(range2A, range2B);
}

}  // namespace game
