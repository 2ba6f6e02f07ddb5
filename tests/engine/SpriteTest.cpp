#include "engine/text/Sprite.h"

#include <gmock/gmock.h>

#include <fstream>

#include "engine/platform/SafeFile.h"
#include "engine/text/Atlas.h"
#include "engine/text/Drawing.h"
#include "engine/text/Quads.h"
#include "tests/GpuTest.h"

namespace engine {
namespace {

std::string ErrorOf(std::string_view inside) {
  const std::string text =
      fmt::format(R"(<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8">{}{}{}</svg>)", "\n", inside, "\n");
  try {
    Drawing::Read(text);
  } catch (const std::runtime_error& error) {
    return error.what();
  }
  return "";
}

TEST(DrawingTest, NamesWhatWouldBeDrawnWrongly) {
  const struct {
    std::string_view drawing, error;
  } cases[] = {
      {R"-(<!-- <mask> --><g transform="scale(2)"><path d="M0 0 L1 1" fill="#fff"/></g>)-", ""},
      {R"-(<linearGradient id="a" x1="0%"/><rect fill="url(#a)"/>)-", ""},
      {R"-(<linearGradient id="a" gradientUnits="userSpaceOnUse" x1="0"/>)-", ""},
      {R"-(<linearGradient id="a" x1="0" y1="100%"/>)-",
       "2: \"x1\" of a gradient needs a percentage, or else the shape has one flat colour"},
      {R"-(<clipPath id="a"/>)-", "2: the element \"clipPath\" is not drawn"},
      {R"-(<path d="M0 0" stroke-widht="3"/>)-",
       "2: the attribute \"stroke-widht\" is not drawn; did you mean \"stroke-width\"?"},
      {R"-(<path fill="orange"/>)-", "2: \"fill\" is \"orange\", which becomes gray: write #rrggbb"},
      {R"-(<path fill="url(#b)"/>)-", "2: there is no gradient \"b\""},
      {R"-(<g opacity="0.5"/>)-", "2: opacity of a <g> counts for each shape in it: give it to the shapes"},
      {R"-(<g><path/>)-", "3: </svg> comes before </g>"},
  };
  for (const auto& one : cases) EXPECT_EQ(ErrorOf(one.drawing), one.error) << one.drawing;
  for (const char* size : {"0", "-8", "1e30", "2001", "nan"})
    EXPECT_THROW(Drawing::Read(fmt::format(R"(<svg width="{}" height="8"></svg>)", size)), std::runtime_error) << size;
}

class SpriteTest : public GpuTest {};

TEST_F(SpriteTest, IsDrawnForTheSizeInWhichItIsSeen) {
  Sprite& coin = Assets::Load<Sprite>("icons/coin");
  const auto pixelsAt = [&](float size, float scale) {
    const Quad quad = coin.InRect({0, 0, size, size}, scale);
    return quad.part.z - quad.part.x;
  };
  EXPECT_EQ(pixelsAt(128, 1), 128);
  EXPECT_EQ(pixelsAt(64, 4), 256);
  const float some = pixelsAt(50, 1);
  EXPECT_GE(some, 50);
  EXPECT_LT(some, 60);

  const glm::vec4 before = coin.InRect({0, 0, 50, 50}, 1).part;
  EXPECT_EQ(coin.InRect({0, 0, 50, 50}, 1).part, before) << "drawn once";
  Atlas::Pictures().Clear();
  EXPECT_NE(coin.InRect({0, 0, 50, 50}, 1).part, before);
}

TEST_F(SpriteTest, ADamagedPictureIsNamedAndShowsNothing) {
  std::string bytes = SafeFile::Read("assets/pictures/weapons/Spear.png").value();
  const std::filesystem::path file = std::filesystem::temp_directory_path() / fmt::format("damaged{}.png", ::getpid());
  const auto write = [&] { std::ofstream(file, std::ios::binary) << bytes; };
  std::fill_n(bytes.begin() + 60, 2000, 'x');
  write();
  Sprite damaged(file);
  EXPECT_EQ(damaged.Size(), glm::ivec2(256));
  EXPECT_NO_THROW(damaged.InRect({0, 0, 50, 50}, 1));
  Atlas::Pictures().GetTexture();  // waits for it
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_THAT(errors[0], testing::HasSubstr(file.string()));
  errors.clear();
  bytes.resize(bytes.size() / 2);
  write();
  EXPECT_THROW(Sprite{file}, std::runtime_error) << "it ends too early";
  std::filesystem::remove(file);
}

TEST_F(SpriteTest, AnAtlasStartsAnewOnlyWhenItCannotGrow) {
  Atlas atlas(Texture::Format::Alpha);
  const uint32_t version = atlas.Version();
  const std::vector<uint8_t> image(size_t(1000 * 1000));
  for (int i = 0; i < 16; ++i) atlas.Add({1000, 1000}, image);
  EXPECT_EQ(atlas.Version(), version);
  atlas.Add({1000, 1000}, image);
  EXPECT_EQ(atlas.Version(), version + 1);
}

}  // namespace
}  // namespace engine
