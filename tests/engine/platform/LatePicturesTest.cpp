#include "engine/platform/LatePictures.h"

#include <gtest/gtest.h>

using engine::LatePictures;

namespace {

/// Seconds until it is noticed that a picture takes so long; 0 when it never is.
double NoticedAfter(std::vector<double> pictures) {
  LatePictures late;
  double passed = 0;
  while (passed < 20)
    for (const double seconds : pictures) {
      passed += seconds;
      if (late.Note(seconds, 60)) return passed;
    }
  return 0;
}

}  // namespace

TEST(LatePicturesTest, OnlyLastingLatenessCounts) {
  EXPECT_EQ(NoticedAfter({1 / 60.0}), 0);
  EXPECT_EQ(NoticedAfter({1 / 30.0}), 0) << "all that this display can show";
  EXPECT_NEAR(NoticedAfter({1 / 17.0}), 1.5, 0.2);
  EXPECT_EQ(NoticedAfter({3, 1 / 60.0, 1 / 60.0, 1 / 60.0, 1 / 60.0, 1 / 60.0, 1 / 60.0, 1 / 60.0, 1 / 60.0, 1 / 60.0}),
            0)
      << "scenes are loaded in between";
  EXPECT_GT(NoticedAfter({1 / 60.0, 1 / 15.0, 1 / 15.0}), 1.5);
}
