#include "engine/text/Quads.h"

#include <gmock/gmock.h>

#include <future>
#include <set>

#include "engine/render/gpu/State.h"
#include "engine/render/gpu/Target.h"
#include "engine/text/Atlas.h"
#include "tests/GpuTest.h"

namespace engine {
namespace {

constexpr Color kRed{1, 0, 0}, kGreen{0, 1, 0}, kBlue{0, 0, 1};

/// A canvas of 100 by 100 with (0, 0) at its lower left, black behind.
class QuadsTest : public GpuTest {
 protected:
  static Pixels DrawAll(std::span<const Quad> quads) {
    const gpu::Target target({100, 100}, gpu::Target::Kind::Color);
    target.Use();
    gpu::SetViewport({0, 0}, {100, 100});
    gpu::State().Use();
    gpu::ClearColor({0, 0, 0, 1});
    QuadBatch batch;
    batch.Set(quads);
    batch.Draw(glm::mat4({.02f, 0, 0, 0}, {0, .02f, 0, 0}, {0, 0, 1, 0}, {-1, -1, 0, 1}));
    Pixels pixels{{100, 100}, {}};
    target.Read(pixels.rgba);
    return pixels;
  }
  static glm::ivec3 At(const Pixels& pixels, int x, int y) {
    const uint8_t* color = &pixels.rgba[size_t(y * 100 + x) * 4];
    return {color[0], color[1], color[2]};
  }
  static Quad Box(const Rect& rect, const Color& color) {
    Quad quad;
    quad.SetRect(rect);
    quad.SetColor(color);
    return quad;
  }
};

TEST_F(QuadsTest, LaterOnesCoverEarlierOnesWithinTheirClip) {
  std::array quads{Box({10, 10, 80, 80}, kRed), Box({20, 20, 60, 60}, kGreen), Box({20, 20, 60, 60}, kBlue)};
  quads[2].clip = {0, 0, 50, 100};
  quads[2].opacity = 0.5f;
  const Pixels drawn = DrawAll(quads);
  EXPECT_EQ(At(drawn, 5, 50), glm::ivec3(0));
  EXPECT_EQ(At(drawn, 15, 50), glm::ivec3(255, 0, 0));
  EXPECT_EQ(At(drawn, 70, 50), glm::ivec3(0, 255, 0));
  EXPECT_NEAR(At(drawn, 30, 50).g, 128, 1);
  EXPECT_NEAR(At(drawn, 30, 50).b, 128, 1);
}

TEST_F(QuadsTest, BoxesHaveCornersBordersAndGradientsAlsoWhenTurned) {
  Quad box = Box({-40, -20, 80, 40}, kRed);
  box.SetColors(kGreen, kRed);
  box.radius = 15;
  box.border = 5;
  box.edge = kBlue;
  box.origin = {50, 50};
  box.right = {0, 1};  // a quarter turn to the left
  box.up = {-1, 0};
  const Pixels drawn = DrawAll(std::span(&box, 1));
  EXPECT_EQ(At(drawn, 31, 11), glm::ivec3(0)) << "the corner is round";
  EXPECT_EQ(At(drawn, 50, 12), glm::ivec3(0, 0, 255)) << "the border";
  EXPECT_GT(At(drawn, 37, 50).g, 200) << "its top is at the left";
  EXPECT_GT(At(drawn, 63, 50).r, 200);
}

TEST_F(QuadsTest, PicturesAndLettersComeFromTheirAtlases) {
  const std::array<uint8_t, 16> picture{255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255};
  const std::array<uint8_t, 4> field{0, 255, 0, 255};  // the right half is inside
  const glm::vec2 inPictures = Atlas::Pictures().Add({2, 2}, picture), inGlyphs = Atlas::Glyphs().Add({2, 2}, field);
  // They stay where they are while the atlases grow.
  const std::vector<uint8_t> large(size_t(1500 * 1500 * 4));
  Atlas::Pictures().Add({1500, 1500}, large);
  Atlas::Glyphs().Add({1500, 1500}, std::span(large).first(1500 * 1500));
  std::array quads{Box({0, 0, 100, 50}, {1, 1, 1}), Box({0, 50, 100, 50}, {1, 1, 1})};
  quads[0].shape = Quad::Shape::Picture;
  quads[0].part = {inPictures.x, inPictures.y + 2, inPictures.x + 2, inPictures.y};
  quads[1].shape = Quad::Shape::Glyph;
  quads[1].part = {inGlyphs.x, inGlyphs.y + 2, inGlyphs.x + 2, inGlyphs.y};
  quads[1].radius = 50;
  const Pixels drawn = DrawAll(quads);
  EXPECT_GT(At(drawn, 25, 37).r - At(drawn, 25, 37).g, 240) << "the first row is the upper one";
  EXPECT_GT(At(drawn, 75, 12).g, 240);
  EXPECT_EQ(At(drawn, 40, 75), glm::ivec3(0));
  EXPECT_EQ(At(drawn, 60, 75), glm::ivec3(255));
}

TEST_F(QuadsTest, APictureIsSeenOnceAnotherThreadHasDrawnItAndLeavesItsRoomEmpty) {
  Frame::Start();  // with fixed clocks, drawing would wait for the picture
  Atlas& atlas = Atlas::Pictures();
  atlas.StartAnew();  // other tests have left pictures of the same height
  std::promise<Pixels> drawing;
  const glm::ivec2 size(40, 900);  // a shelf of its own
  const glm::vec2 corner = atlas.Add(size, drawing.get_future());
  Quad quad = Box({0, 0, 100, 100}, {1, 1, 1});
  quad.shape = Quad::Shape::Picture;
  quad.part = {corner.x, corner.y + 900, corner.x + 40, corner.y};
  const auto seen = [&] { return At(DrawAll(std::span(&quad, 1)), 50, 50); };
  EXPECT_EQ(seen(), glm::ivec3(0));
  drawing.set_value({size, std::vector<uint8_t>(size_t(size.x * size.y * 4), 255)});
  EXPECT_EQ(seen(), glm::ivec3(255));
  atlas.Remove(corner);
  std::promise<Pixels> next;
  EXPECT_EQ(atlas.Add(size, next.get_future()), glm::ivec2(corner));
  EXPECT_EQ(seen(), glm::ivec3(0)) << "the one before is gone";
  atlas.Remove(corner);
  const std::vector<uint8_t> small(size_t(40 * 300 * 4), 255);
  std::set<int> rows;
  for (int i = 0; i < 2 * 2000 / 42; ++i) rows.insert(atlas.Add({40, 300}, small).y);
  EXPECT_EQ(rows, (std::set{int(corner.y), int(corner.y) + 302})) << "its room is divided among lower ones";
}

TEST_F(QuadsTest, AHoleLeavesWhatIsBelowAndGlowsAround) {
  Quad dim = Box({0, 0, 100, 100}, kRed);
  dim.shape = Quad::Shape::Hole;
  dim.part = {50, 50, 20, 10};
  dim.border = 6;
  dim.edge = kGreen;
  const Pixels drawn = DrawAll(std::span(&dim, 1));
  EXPECT_EQ(At(drawn, 50, 50), glm::ivec3(0));
  EXPECT_EQ(At(drawn, 50, 63), glm::ivec3(0, 255, 0));
  EXPECT_EQ(At(drawn, 50, 80), glm::ivec3(255, 0, 0));
}

TEST_F(QuadsTest, APictureIsCutOutOfWhatLiesAround) {
  const std::array<uint8_t, 16> picture{0, 0, 0, 0,   0, 0, 0, 255,
                                        0, 0, 0, 255, 0, 0, 0, 255};  // all but its upper left
  const glm::vec2 place = Atlas::Pictures().Add({2, 2}, picture);
  Quad dim = Box({40, 60, 40, 20}, kRed);
  dim.part = {place.x, place.y + 2, place.x + 2, place.y};
  dim.CutOutOf({10, 10, 80, 80});
  const Pixels drawn = DrawAll(std::span(&dim, 1));
  EXPECT_EQ(At(drawn, 5, 50), glm::ivec3(0));
  EXPECT_EQ(At(drawn, 15, 70), glm::ivec3(255, 0, 0));
  EXPECT_EQ(At(drawn, 85, 20), glm::ivec3(255, 0, 0));
  EXPECT_LT(At(drawn, 70, 75).r, 20);
  EXPECT_LT(At(drawn, 50, 65).r, 20);
  EXPECT_GT(At(drawn, 50, 75).r, 240) << "where the picture has nothing";
}

TEST_F(QuadsTest, GrayAndFlashKeepTheOpacity) {
  std::array quads{Box({0, 0, 50, 100}, kRed), Box({50, 0, 50, 100}, kRed)};
  quads[0].gray = 1;
  quads[1].flash = 1;
  quads[1].opacity = 0.5f;
  const Pixels drawn = DrawAll(quads);
  EXPECT_EQ(At(drawn, 20, 50).r, At(drawn, 20, 50).b);
  EXPECT_NEAR(At(drawn, 70, 50).g, 128, 1);
}

}  // namespace
}  // namespace engine
