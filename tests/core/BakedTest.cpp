/*
 * Checks two things that come into memory with content and must not pile up: glyphs of a font file
 * that the current language does not need, and lightmaps brought by room templates. The first test
 * changes languages and counts glyphs over the frames, and the second makes a room twice.
 */
#include "core/config/GameConfigsProvider.h"
#include "core/scene/RichTextFontAtlasMemory.h"
#include "core/scene/components/TemplateLightmapBakeData.h"
#include "engine/render/Lightmaps.h"
#include "engine/render/MeshRenderer.h"
#include "engine/text/Font.h"
#include "engine/text/FontFile.h"
#include "engine/text/Localization.h"
#include "tests/GpuTest.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

class BakedTest : public GpuTest {
 protected:
  // Language and lightmaps are shared by the whole process, so they are set back for the tests
  // that follow.
  ~BakedTest() override {
    RestartManagers();
    Localization::SetCurrentLanguage("English");
    Lightmaps::Set({}, LightmapsMode::NonDirectional);
  }
};

TEST_F(BakedTest, LettersOfAnotherAlphabetGoWithTheirLanguage) {
  GameConfigsProvider::Instance().RegisterConfigs({&Assets::Load<RichTextFontAtlasMemoryConfig>("bakedBoard/Letters")});
  RichTextFontAtlasMemory::Instance();
  FontFile& arabic = *Assets::Load<Font>("fonts/Text").Files()[1];
  const auto letters = [&] { return arabic.GlyphCount(); };
  arabic.GetGlyph(5);
  const size_t before = letters();

  // 60 frames are shorter than the wait before glyphs are dropped, and the way back to English
  // calls the drop off. Otherwise it would fall into the 120 frames below.
  Localization::SetCurrentLanguage("German");
  RunFrames(60);
  Localization::SetCurrentLanguage("English");
  RunFrames(120);
  EXPECT_EQ(letters(), before) << "there and back changes nothing";

  Localization::SetCurrentLanguage("German");
  // The glyphs are still there after 80 frames and gone after 100, so the wait ends somewhere
  // between.
  RunFrames(80);
  EXPECT_EQ(letters(), before);
  RunFrames(20);
  EXPECT_EQ(letters(), 0U);

  arabic.GetGlyph(5);
  // Low memory does not wait: the glyph made just now goes in the same call.
  App::OnLowMemory()();
  EXPECT_EQ(letters(), 0U);
}

TEST_F(BakedTest, ATemplateBringsItsLightOnce) {
  auto& room = Assets::Load<TemplateLightmapBakeData>("bakedBoard/Room");
  std::vector<const PropertyBlock*> walls;
  for (int i = 0; i < 2; ++i) {
    TemplateLightmapBakeData& made = Instantiate(room);
    made.Initialize();
    walls.push_back(&made.Owner().FindChild("Wall")->Get<MeshRenderer>()->Overrides());
  }
  // The second room finds the lightmap of the first and adds none, and both walls point to that
  // one entry.
  EXPECT_EQ(Lightmaps::All().size(), 1U);
  EXPECT_EQ(Lightmaps::Mode(), LightmapsMode::NonDirectional);
  for (const PropertyBlock* wall : walls)
    EXPECT_EQ(*wall->Find<Ref<Texture>>(PropertyId("_Lightmap")), Lightmaps::All()[0].color);
}

}  // namespace
