#include <gtest/gtest.h>

#include <set>

#include "engine/maths/Bounds.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Ease.h"
#include "engine/maths/Random.h"

using namespace engine;

TEST(CurveTest, RunsThroughItsKeysAndHoldsItsEnds) {
  const Curve line;
  for (const float time : {-1.f, 0.f, 0.3f, 1.f, 5000.f}) EXPECT_NEAR(line(time), std::clamp(time, 0.f, 1.f), 1e-6f);

  // Steps of very unlike height: a free spline would swing far below 0 and above 100.
  const Curve prices({{3, 100}, {0, 0}, {1, 1}, {2, 2}, {10, 101}});
  for (const Curve::Key& key : prices.Keys()) EXPECT_EQ(prices(key.time), key.value);
  float last = 0;
  for (float time = 0; time <= 10; time += 0.01f) {
    EXPECT_GE(prices(time), last - 1e-4f) << time;
    last = prices(time);
  }
  const Curve steps({{0, 1, 0, INFINITY}, {1, 5, INFINITY, 0}});
  EXPECT_EQ(steps(0.99f), 1);
  EXPECT_EQ(steps(1), 5);
}

TEST(CurveTest, TakesOneKeyForEachTime) {
  Curve curve;
  EXPECT_FALSE(curve.Add({1, 7}));
  EXPECT_EQ(curve(1), 1);
  EXPECT_TRUE(curve.Add({0.5f, 0.8f, 0, 0}));
  EXPECT_EQ(curve(0.5f), 0.8f);
  EXPECT_EQ(curve.Keys()[1].time, 0.5f);
}

TEST(EaseTest, EveryEaseStartsAtZeroAndEndsWhereItShould) {
  for (int code = 1; code <= 35; ++code) {
    const Ease ease = Ease(code);
    EXPECT_NEAR(Eased(ease, 0), 0, 2e-3) << code;
    EXPECT_NEAR(Eased(ease, 1), ease >= Ease::Flash ? 0 : 1, 2e-3) << code;
    for (float time = 0; time < 1; time += 0.001f)  // no jumps
      EXPECT_NEAR(Eased(ease, time), Eased(ease, time + 0.001f), 0.05) << code << " at " << time;
  }
  const std::tuple<Ease, float, float> cases[] = {
      {Ease::OutQuad, 0.5f, 0.75f},   {Ease::InOutCubic, 0.25f, 0.0625f}, {Ease::OutBounce, 1 / 2.75f, 1},
      {Ease::OutBack, 0.58f, 1.1f},   {Ease::InBack, 0.42f, -0.1f},       {Ease::OutExpo, 0.5f, 0.96875f},
      {Ease::InSine, 0.5f, 0.29289f}, {Ease::OutCirc, 0.5f, 0.86603f},    {Ease::Flash, 0.5f, 1},
  };
  for (const auto& [ease, time, progress] : cases) EXPECT_NEAR(Eased(ease, time), progress, 1e-3) << int(ease);
}

TEST(ColorTest, ReadsAndWritesItsText) {
  for (const char* text : {"#000000", "#12abef", "#ffffff7f"}) {
    Color color;
    EXPECT_TRUE(Color::Parse(text, color));
    EXPECT_EQ(color.ToText(), text);
  }
  Color color;
  for (const char* text : {"", "#12345", "123456", "#12345g", "#+1+1+1", "#123456789"})
    EXPECT_FALSE(Color::Parse(text, color)) << text;
}

TEST(RandomTest, CoversItsRangeAndComesAgainWithItsSeed) {
  Random::Seed(7);
  const float first = Random::Range(0.f, 1.f);
  std::set<int> seen;
  for (int i = 0; i < 1000; ++i) {
    seen.insert(Random::Range(-2, 3));
    EXPECT_LE(glm::length(Random::InDisc()), 1);
    EXPECT_LE(glm::length(Random::InSphere()), 1);
  }
  EXPECT_EQ(seen, (std::set<int>{-2, -1, 0, 1, 2}));
  EXPECT_EQ(Random::Range(4, 4), 4);
  EXPECT_EQ(Random::Range(2.5f, 2.5f), 2.5f);
  Random::Seed(7);
  EXPECT_EQ(Random::Range(0.f, 1.f), first);
}

TEST(BoundsTest, TurnedBoxIsHeldByItsNewBounds) {
  const Bounds box = Bounds::Around({1, 0, 0}, {2, 4, 6});
  const glm::mat4 quarterTurn = glm::mat4_cast(glm::angleAxis(glm::radians(90.f), glm::vec3(0, 0, 1)));
  const Bounds turned = box.Transformed(quarterTurn);
  EXPECT_LT(glm::distance(turned.Size(), glm::vec3(4, 2, 6)), 1e-5f);
  EXPECT_LT(glm::distance(turned.Center(), glm::vec3(0, 1, 0)), 1e-5f);
  Bounds sum = Bounds::Nothing();
  sum.Add(glm::vec3(1, 2, 3));
  EXPECT_EQ(sum, (Bounds{{1, 2, 3}, {1, 2, 3}}));
}
