/*
 * Checks the geometry helpers: vectors compared and masked by axis, Bezier curves sampled, curves
 * inverted, and random points drawn within a box but outside another. Most expectations are exact
 * numbers small enough to work out by hand. Random results are tested against the limits they must
 * keep.
 */
#include "core/utils/BezierUtils.h"
#include "core/utils/CurveUtils.h"
#include "core/utils/MathUtils.h"
#include "core/utils/VectorUtills.h"
#include "engine/maths/Bounds.h"
#include "tests/Fixture.h"

using namespace game;

namespace {

using V = VectorUtills;
constexpr VectorAxis XZ = VectorAxis::X | VectorAxis::Z;

TEST(VectorUtillsTest, ComparesAndChoosesByAxis) {
  const glm::vec3 zero(0);
  // The tolerance excludes its own limit: a difference of 0.01 is already unequal, 0.0099 is not.
  EXPECT_FALSE(V::IsEquals(zero, {0.01f, 0, 0}));
  EXPECT_TRUE(V::IsEquals(zero, {0.0099f, 0, 0}));
  EXPECT_TRUE(V::IsEquals(zero, {0, 5, 5}, VectorAxis::X));
  EXPECT_TRUE(V::IsEquals(zero, {5, 5, 5}, VectorAxis::None));
  // The axes returned are those whose component is close to zero, so y with its 5 is left out.
  EXPECT_EQ(V::GetAxis({0, 5, 0.001f}), XZ);
  EXPECT_EQ(V::CorrectAxis({1, 2, 3}, XZ), glm::vec3(1, 0, 3));
  EXPECT_EQ(V::CorrectAxis({1, 2, 3}, XZ, 9), glm::vec3(1, 9, 3));
  EXPECT_EQ(V::GetValue(glm::vec3(1, 2, 3), VectorAxis::All), 3);
  EXPECT_EQ(V::SetValue({1, 2, 3}, 7, VectorAxis::All), glm::ivec3(7));
  // Besides the usual -1, 0 and 1 there is a 2, here for two different vectors of equal length.
  // Callers cannot treat it as a plain ordering.
  const std::tuple<glm::vec3, glm::vec3, int> cases[] = {
      {{1, 0, 0}, zero, 1}, {zero, {1, 0, 0}, -1}, {{1, 0, 0}, {0, 1, 0}, 2}, {zero, {0.0009f, 0, 0}, 0}};
  for (const auto& [a, b, order] : cases) EXPECT_EQ(V::CompareTo(a, b), order);
  // Components are rounded up, not to the nearest: -0.5 becomes 0, 1.2 becomes 2 and -3.7 becomes
  // -3.
  EXPECT_EQ(V::Hash(glm::vec2(-0.5f, 0.5f)), "0_1");
  EXPECT_EQ(V::Hash(glm::vec3(1.2f, -3.7f, 0)), "2_-3_0");
}

TEST(VectorUtillsTest, MeasuresAWayAndAimsIntoACone) {
  const glm::vec3 start(1, 0, 0), end(3, 0, 0);
  const std::pair<float, float> cases[] = {{0, 0}, {2, 0.5f}, {9, 1}};
  // The y of 7 lies off the way and does not count. Positions before the start or past the end
  // give 0 and 1.
  for (const auto& [x, progress] : cases) EXPECT_EQ(V::GetProgress(start, end, {x, 7, 0}), progress);
  // A way without length counts as completed, which avoids dividing by zero.
  EXPECT_EQ(V::GetProgress(start, start, end), 1);
  float widest = 0;
  for (int i = 0; i < 500; ++i) {
    const glm::vec3 aim = V::RandomConeVector({0, 1, 0}, 10, 60);
    EXPECT_NEAR(aim.y, 10, 1e-4);
    widest = std::max(widest, glm::length(glm::vec2(aim.x, aim.z)));
  }
  // The 60 degrees are the full opening, so the edge lies 30 degrees off the axis: 10 * tan(30°)
  // is about 5.77.
  EXPECT_NEAR(widest, 10 * std::tan(glm::radians(30.f)), 0.2);
}

TEST(BezierUtilsTest, SamplesUpToAPartOfTheCurve) {
  BezierDataInfo curve{{0, 0, 0}, {2, 5, 0}, {4, 0, 0}, 10};
  curve.ApplyHeight({});
  EXPECT_EQ(curve.Point2, glm::vec3(2, 1, 0));
  EXPECT_EQ(BezierUtils::GetPoint(curve, -1), curve.Point1);
  EXPECT_EQ(BezierUtils::GetPoint(curve, 2), curve.Point3);
  const auto whole = BezierUtils::GetPoints(curve), half = BezierUtils::GetPoints(curve, 0.5f);
  ASSERT_EQ(whole.size(), 10u);
  // Sampling starts a little after Point1, at 0.01, but ends exactly on Point3.
  EXPECT_EQ(whole.front(), BezierUtils::GetPoint(curve, 0.01f));
  EXPECT_EQ(whole.back(), curve.Point3);
  ASSERT_EQ(half.size(), 5u);
  EXPECT_EQ(half.back(), BezierUtils::GetPoint(curve, 0.511f));
  curve.Amount = 0;
  EXPECT_TRUE(BezierUtils::GetPoints(curve).empty());

  // The length is summed along the points: 5 for the first leg and 12 for the second.
  EXPECT_EQ(BezierUtils::GetMagnitude({{0, 0, 0}, {3, 4, 0}, {3, 4, 12}}), 17);
  const glm::vec3 middle = BezierUtils::GetControlPointThroughMid({0, 0, 0}, {1, 2, 0}, {2, 0, 0});
  // The middle is doubled and the mean of the ends taken away: y is 2 * 2 - 0 = 4, x is 2 * 1 - 1
  // = 1.
  EXPECT_EQ(middle, glm::vec3(1, 4, 0));
  const auto cubic = BezierCubicDataInfo::CreateFromTangents({0, 0, 0}, {4, 0, 0}, {0, 4, 0}, {0, 4, 0}, 10);
  // Both tangents are offsets from their own end, giving the controls (0, 4, 0) and (4, 4, 0). At
  // one half, y is (3 * 4 + 3 * 4) / 8 = 3.
  EXPECT_EQ(BezierUtils::GetPoint(cubic, 0.5f), glm::vec3(2, 3, 0));
}

TEST(CurveUtilsTest, TurnsACurveAbout) {
  // The values rise throughout, without which a value would not lead back to a single time.
  const Curve source({{0, 0}, {1, 4}, {3, 6}});
  const Curve back = CurveUtils::Inverse(source);
  for (float time = 0; time < 2.9f; time += 0.1f) EXPECT_NEAR(back(source(time)), time, 0.01) << time;
  EXPECT_EQ(CurveUtils::InverseCurveLinear(Curve()), Curve());
  // Halves go to the even number: 2.5 gives 2 and 3.5 gives 4.
  EXPECT_EQ(CurveUtils::LastTimeInt(Curve::Line(0, 0, 2.5f, 1)), 2);
  EXPECT_EQ(CurveUtils::LastTimeInt(Curve::Line(0, 0, 3.5f, 1)), 4);
}

TEST(BoundsUtilsTest, DrawsPointsOutsideTheExcludedBox) {
  const Bounds box{{0, 0, 0}, {10, 10, 10}}, inner{{4, -1, 4}, {6, 11, 6}}, outer{{-1, -1, -1}, {11, 11, 11}};
  EXPECT_FALSE(MathUtils::IsEquals(box, Bounds{{0.01f, 0, 0}, {10.01f, 10, 10}}));
  // Inside is meant strictly, so a box does not lie inside itself.
  EXPECT_FALSE(MathUtils::IsInsideArea(box, box));
  EXPECT_TRUE(MathUtils::IsInsideArea(box, outer));
  glm::vec3 point;
  EXPECT_FALSE(MathUtils::GetRandomPoint(box, outer, point, VectorAxis::All));
  EXPECT_EQ(point, glm::vec3(0));
  for (int i = 0; i < 500; ++i) {
    ASSERT_TRUE(MathUtils::GetRandomPoint(box, inner, point, VectorAxis::All));
    EXPECT_FALSE(inner.Contains(point));
    EXPECT_TRUE(box.Contains(point));
    ASSERT_TRUE(MathUtils::GetRandomPoint(box, box, point, VectorAxis::X));
    // Axes that were not asked for come back as zero.
    EXPECT_EQ(glm::vec2(point.y, point.z), glm::vec2(0));
  }
}

}  // namespace
