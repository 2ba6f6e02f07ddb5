/*
 * Compares the distance field made from a smoothed disc with the exact distance to its circle. The
 * field is larger than the picture by the reach on each side, so its coordinates are shifted back
 * before comparing.
 */
#include "engine/text/DistanceField.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(DistanceFieldTest, KnowsTheEdgeOfADiscBetweenThePixels) {
  constexpr int kSize = 40, kReach = 9;
  constexpr float kRadius = 15.3f;
  const glm::vec2 middle(19.6f, 20.2f);  // of no pixel
  std::vector<uint8_t> disc(kSize * kSize);
  for (int y = 0; y < kSize; ++y)
    for (int x = 0; x < kSize; ++x)
      disc[size_t(y * kSize + x)] =
          uint8_t(255 * std::clamp(kRadius - glm::distance(glm::vec2(x, y), middle) + 0.5f, 0.f, 1.f));

  const std::vector<uint8_t> field = DistanceField::Of(disc.data(), {kSize, kSize}, kSize, kReach);
  constexpr int kWhole = kSize + 2 * kReach;
  ASSERT_EQ(field.size(), size_t(kWhole * kWhole));
  for (int y = 0; y < kWhole; ++y)
    for (int x = 0; x < kWhole; ++x) {
      const float inside = kRadius - glm::distance(glm::vec2(x - kReach, y - kReach), middle);
      // The edge is at 128 and a pixel is worth 128 / 9, about 14; beyond the reach the value
      // stays at 0 or 255.
      const float wanted = std::clamp(128 + 128 * inside / kReach, 0.f, 255.f);
      ASSERT_NEAR(field[size_t(y * kWhole + x)], wanted, 2.5f) << x << " " << y;  // a sixth of a pixel
    }
}

}  // namespace
}  // namespace engine
