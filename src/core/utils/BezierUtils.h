#pragma once
#include "core/Engine.h"

namespace game {

enum class BezierMiddlePointHeightType : int32_t { None = 0, AddUp = 1, AddYToStart = 2, AddYToEnd = 3, ResetY = 4 };
ENUM(BezierMiddlePointHeightType, None, AddUp, AddYToStart, AddYToEnd, ResetY)

/// How high the middle of a curve is lifted.
struct BezierDataHeightInfo {
  VALUE(BezierDataHeightInfo, Type, Height)
  BezierMiddlePointHeightType Type = BezierMiddlePointHeightType::ResetY;
  float Height = 1;
};

/// A curve from the first to the last point, drawn towards the middle one. `Amount` is the number of samples.
struct BezierDataInfo {
  VALUE(BezierDataInfo, Point1, Point2, Point3, Amount)
  glm::vec3 Point1{0}, Point2{0}, Point3{0};
  int Amount = 0;

  void ApplyHeight(const BezierDataHeightInfo& info);
};

/// The same between objects of a scene.
struct BezierData {
  VALUE(BezierData, Point1, Point2, Point3, Amount)
  Ref<Transform> Point1, Point2, Point3;
  int Amount = 0;

  BezierDataInfo Info() const { return {Point1->Position(), Point2->Position(), Point3->Position(), Amount}; }
};

/// With two points that draw the curve.
struct BezierCubicDataInfo {
  VALUE(BezierCubicDataInfo, Point1, Point2, Point3, Point4, Amount)
  glm::vec3 Point1{0}, Point2{0}, Point3{0}, Point4{0};
  int Amount = 0;

  static BezierCubicDataInfo CreateFromTangents(const glm::vec3& start, const glm::vec3& end,
                                                const glm::vec3& outTangent, const glm::vec3& inTangent, int amount) {
    return {start, start + outTangent, end + inTangent, end, amount};
  }
  glm::vec3 OutTangent() const { return Point2 - Point1; }
  glm::vec3 InTangent() const { return Point3 - Point4; }
};

struct BezierUtils {
  /// The start at 0, the end at 1.
  static glm::vec3 GetPoint(const BezierDataInfo& curve, float t);
  static glm::vec3 GetPoint(const BezierCubicDataInfo& curve, float t);
  /// Samples from just behind the start up to a part of the curve; the last one lies at that part's end.
  static std::vector<glm::vec3> GetPoints(const BezierDataInfo& curve, float percentage = 1);
  static std::vector<glm::vec3> GetPoints(const BezierCubicDataInfo& curve, float percentage = 1);
  /// The length of a line through the points.
  static float GetMagnitude(const std::vector<glm::vec3>& points);

  /// The middle point that draws the curve through a point, halfway or at t.
  static glm::vec3 GetControlPointThroughMid(const glm::vec3& point1, const glm::vec3& throughPoint,
                                             const glm::vec3& point3) {
    return GetControlPointThrough(point1, throughPoint, point3, 0.5f);
  }
  static glm::vec3 GetControlPointThrough(const glm::vec3& point1, const glm::vec3& throughPoint,
                                          const glm::vec3& point3, float t);
};

}  // namespace game
