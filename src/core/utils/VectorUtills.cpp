/*
 * Compares, masks and measures vectors component by component, and writes single components of a
 * transform. Where axes are given, bit i of the mask stands for component i, so X and Z together
 * are 5. Components outside the mask are ignored, kept or replaced, depending on the method.
 */
#include "core/utils/VectorUtills.h"

#include "core/utils/MathUtils.h"
#include "engine/maths/Random.h"

namespace game {

bool VectorUtills::IsEquals(const glm::vec3& vector1, const glm::vec3& vector2, VectorAxis axis, float accuracy) {
  // The negated test makes NaN count as a difference.
  for (int i = 0; i < 3; ++i)
    if (HasAxis(axis, i) && !(std::abs(vector1[i] - vector2[i]) < accuracy)) return false;
  return true;
}

// (1, 2, 3) against (1, 0, 3) gives 1, against (0, 5, 3) gives 2. Because of that 2 it cannot
// serve as a sorting order.
int VectorUtills::CompareTo(const glm::vec3& a, const glm::vec3& b) {
  bool isGreater = false, isLess = false;
  for (int i = 0; i < 3; ++i) {
    const int order = MathUtils::CompareFloat(a[i], b[i]);
    isGreater |= order > 0;
    isLess |= order < 0;
  }
  return isGreater ? (isLess ? 2 : 1) : isLess ? -1 : 0;
}

// (0, 5, 0) gives X and Z. Three small components give 7, which is not equal to `All`, although
// both hold every axis.
VectorAxis VectorUtills::GetAxis(const glm::vec3& v, float accuracy) {
  int axis = 0;
  for (int i = 0; i < 3; ++i)
    if (std::abs(v[i]) < accuracy) axis |= 1 << i;
  return VectorAxis(axis);
}

glm::vec3 VectorUtills::CorrectAxis(glm::vec3 v, VectorAxis axis, const glm::vec3& emptyValues) {
  for (int i = 0; i < 3; ++i)
    if (!HasAxis(axis, i)) v[i] = emptyValues[i];
  return v;
}

glm::ivec3 VectorUtills::SetValue(glm::ivec3 v, int value, VectorAxis axis) {
  for (int i = 0; i < 3; ++i)
    if (HasAxis(axis, i)) v[i] = value;
  return v;
}

// Projects the value onto the line: from (0, 0, 0) to (10, 0, 0), the point (5, 3, 0) lies at 0.5.
// Equal ends divide 0 by 0, which is why `GetProgress` tests the distance first.
float VectorUtills::InverseLerp(const glm::vec3& a, const glm::vec3& b, const glm::vec3& value) {
  return glm::dot(value - a, b - a) / glm::dot(b - a, b - a);
}

float VectorUtills::GetProgress(const glm::vec3& start, const glm::vec3& end, const glm::vec3& current) {
  if (MathUtils::IsEquals(glm::distance(start, end), 0, MathUtils::kTolerance)) return 1;
  return std::clamp(InverseLerp(start, end, current), 0.f, 1.f);
}

int VectorUtills::ToHashValue(float value) { return MathUtils::RoundToInt(value, ValueRoundType::RoundUp); }
std::string VectorUtills::Hash(const glm::vec2& v) { return fmt::format("{}_{}", ToHashValue(v.x), ToHashValue(v.y)); }
std::string VectorUtills::Hash(const glm::vec3& v) {
  return fmt::format("{}_{}", Hash(ToVector2(v)), ToHashValue(v.z));
}

// At distance `range` the cone's radius is tan(angle / 2) * range, so 90 degrees and 10 give 10.
// The rotation sets the disc across the direction, which must have length 1 for `range` to hold
// along the axis.
glm::vec3 VectorUtills::RandomConeVector(const glm::vec3& mainDirection, float range, float angle) {
  const glm::vec2 aside = Random::InDisc() * (std::tan(glm::radians(angle) / 2) * range);
  return mainDirection * range + LookRotation(mainDirection) * ToVector3(aside);
}

// Reads the whole position and writes it back, so the other two components keep their values.
void VectorUtills::SetPosition(Transform& transform, int component, float value) {
  glm::vec3 position = transform.LocalPosition();
  position[component] = value;
  transform.SetLocalPosition(position);
}
void VectorUtills::SetRotation(Transform& transform, int component, float value) {
  glm::vec3 angles = transform.LocalAngles();
  angles[component] = value;
  transform.SetLocalAngles(angles);
}

}  // namespace game
