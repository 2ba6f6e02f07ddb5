/*
 * Evaluates quadratic and cubic Bezier curves, samples them into points and finds a control point
 * for a wanted course. Both forms of GetPoint go through PointAt, and both forms of GetPoints
 * through Sample, which calls GetPoint for each point.
 */
#include "core/utils/BezierUtils.h"

namespace game {
namespace {

/// Halves the way between neighbours until one point is left.
template <size_t N>
glm::vec3 PointAt(std::array<glm::vec3, N> points, float t) {
  t = std::clamp(t, 0.f, 1.f);
  // On one axis, 0, 2, 4 at t = 0.5 become 1, 3 and then 2. Working in place is fine, as points[i
  // + 1] is read before it is overwritten.
  for (size_t left = N - 1; left > 0; --left)
    for (size_t i = 0; i < left; ++i) points[i] = glm::mix(points[i], points[i + 1], t);
  return points[0];
}

template <class Curve>
std::vector<glm::vec3> Sample(const Curve& curve, float percentage) {
  constexpr float firstPart = 0.01f, beyondEnd = 0.011f;
  // The fraction is cut off: an Amount of 10 at 0.25 gives 2 points. An Amount of 0 or less gives
  // none, which keeps the division below away from 0.
  std::vector<glm::vec3> points(size_t(std::max(0.f, std::clamp(percentage, 0.f, 1.f) * float(curve.Amount))));
  if (points.empty()) return points;
  float t = firstPart;
  for (glm::vec3& point : points) {
    point = BezierUtils::GetPoint(curve, t);
    t += 1 / float(curve.Amount);
  }
  // With an Amount of 10 and the whole curve, the loop's last t is 0.01 + 9 * 0.1 = 0.91. This
  // moves that point to the end, where PointAt clamps 1.011 to 1.
  points.back() = BezierUtils::GetPoint(curve, percentage + beyondEnd);
  return points;
}

}  // namespace

// Only the middle point's y changes. AddUp builds on the present height, so a second call lifts it
// again.
void BezierDataInfo::ApplyHeight(const BezierDataHeightInfo& info) {
  switch (info.Type) {
    case BezierMiddlePointHeightType::AddUp:
      Point2.y += info.Height;
      break;
    case BezierMiddlePointHeightType::AddYToStart:
      Point2.y = Point1.y + info.Height;
      break;
    case BezierMiddlePointHeightType::AddYToEnd:
      Point2.y = Point3.y + info.Height;
      break;
    case BezierMiddlePointHeightType::ResetY:
      Point2.y = info.Height;
      break;
    case BezierMiddlePointHeightType::None:
      break;
  }
}

glm::vec3 BezierUtils::GetPoint(const BezierDataInfo& curve, float t) {
  return PointAt<3>({curve.Point1, curve.Point2, curve.Point3}, t);
}
glm::vec3 BezierUtils::GetPoint(const BezierCubicDataInfo& curve, float t) {
  return PointAt<4>({curve.Point1, curve.Point2, curve.Point3, curve.Point4}, t);
}
std::vector<glm::vec3> BezierUtils::GetPoints(const BezierDataInfo& curve, float percentage) {
  return Sample(curve, percentage);
}
std::vector<glm::vec3> BezierUtils::GetPoints(const BezierCubicDataInfo& curve, float percentage) {
  return Sample(curve, percentage);
}

float BezierUtils::GetMagnitude(const std::vector<glm::vec3>& points) {
  float length = 0;
  for (size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1], points[i]);
  return length;
}

glm::vec3 BezierUtils::GetControlPointThrough(const glm::vec3& point1, const glm::vec3& throughPoint,
                                              const glm::vec3& point3, float t) {
  // The quadratic formula solved for its middle point; t must lie strictly between 0 and 1, or the
  // divisor is 0. For ends 0 and 4 through 3 at 0.5: (3 - 0 - 1) / 0.5 = 4.
  return (throughPoint - (1 - t) * (1 - t) * point1 - t * t * point3) / (2 * (1 - t) * t);
}

}  // namespace game
