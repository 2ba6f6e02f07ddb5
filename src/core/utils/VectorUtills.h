#pragma once
#include "core/Engine.h"

namespace game {

enum class VectorAxis : int32_t { None = 0, X = 1, Y = 2, Z = 4, All = -1 };
ENUM(VectorAxis, None, X, Y, Z, All)
constexpr VectorAxis operator|(VectorAxis a, VectorAxis b) { return VectorAxis(int(a) | int(b)); }
/// Whether the component at this place belongs to the axes.
constexpr bool HasAxis(VectorAxis axis, int component) { return int(axis) & (1 << component); }

struct VectorUtills {
  static constexpr float kAccuracy = 0.01f;

  // Copies with one component replaced.
  template <class V>
  static V SetX(V v, float x) {
    return v.x = x, v;
  }
  template <class V>
  static V SetY(V v, float y) {
    return v.y = y, v;
  }
  template <class V>
  static V SetZ(V v, float z) {
    return v.z = z, v;
  }
  template <class V>
  static V SetW(V v, float w) {
    return v.w = w, v;
  }
  static glm::vec3 ToVector3(const glm::vec2& v) { return {v.x, v.y, 0}; }
  static glm::vec3 ToVector3_XZ(const glm::vec2& v) { return {v.x, 0, v.y}; }
  static glm::vec2 ToVector2(const glm::vec3& v) { return {v.x, v.y}; }
  static glm::vec3 Invert(const glm::vec3& v) { return 1.f / v; }
  static float GetCapacity(const glm::vec3& v) { return v.x * v.y * v.z; }

  // The local position, and the local angles in degrees.
  static void SetXPosition(Transform& transform, float x) { SetPosition(transform, 0, x); }
  static void SetYPosition(Transform& transform, float y) { SetPosition(transform, 1, y); }
  static void SetZPosition(Transform& transform, float z) { SetPosition(transform, 2, z); }
  static void SetXRotation(Transform& transform, float x) { SetRotation(transform, 0, x); }
  static void SetYRotation(Transform& transform, float y) { SetRotation(transform, 1, y); }
  static void SetZRotation(Transform& transform, float z) { SetRotation(transform, 2, z); }

  /// Of length 1; none for what has next to no length.
  template <class V>
  static V DirectionOf(const V& v) {
    const float length = glm::length(v);
    return length > 1e-5f ? v / length : V(0);
  }

  /// Every component differs by less than this.
  static bool IsEquals(const glm::vec3& vector1, const glm::vec3& vector2, float accuracy = kAccuracy) {
    return IsEquals(vector1, vector2, VectorAxis::All, accuracy);
  }
  static bool IsEquals(const glm::vec2& vector1, const glm::vec2& vector2, float accuracy = kAccuracy) {
    return IsEquals(ToVector3(vector1), ToVector3(vector2), VectorAxis::All, accuracy);
  }
  static bool IsEquals(const glm::vec3& vector1, const glm::vec3& vector2, VectorAxis axis, float accuracy = kAccuracy);
  /// -1 or 1 when all components that differ do so in one direction, 2 when they do not agree, else 0.
  static int CompareTo(const glm::vec3& a, const glm::vec3& b);

  /// The axes along which the vector is next to nothing.
  static VectorAxis GetAxis(const glm::vec3& v, float accuracy = kAccuracy);
  /// The vector on these axes, `emptyValues` on the others.
  static glm::vec3 CorrectAxis(glm::vec3 v, VectorAxis axis, const glm::vec3& emptyValues = glm::vec3(0));
  static glm::vec3 CorrectAxis(const glm::vec3& v, VectorAxis axis, float emptyValue) {
    return CorrectAxis(v, axis, glm::vec3(emptyValue));
  }
  /// For a single axis; all else reads z.
  template <class V>
  static auto GetValue(const V& v, VectorAxis axis) {
    return axis == VectorAxis::X ? v.x : axis == VectorAxis::Y ? v.y : v.z;
  }
  static glm::ivec3 SetValue(glm::ivec3 v, int value, VectorAxis axis);

  /// Where the value lies on the way from a to b; beyond them below 0 or above 1.
  static float InverseLerp(const glm::vec3& a, const glm::vec3& b, const glm::vec3& value);
  /// The same within 0 and 1; a way without length is at its end.
  static float GetProgress(const glm::vec3& start, const glm::vec3& end, const glm::vec3& current);

  /// "2_-3", of the components rounded up.
  static std::string Hash(const glm::vec2& v);
  static std::string Hash(const glm::vec3& v);
  static int ToHashValue(float value);

  /// A point at this distance in a cone about the direction; `angle` is the whole opening in degrees.
  static glm::vec3 RandomConeVector(const glm::vec3& mainDirection, float range, float angle);

 private:
  static void SetPosition(Transform& transform, int component, float value);
  static void SetRotation(Transform& transform, int component, float value);
};

}  // namespace game
