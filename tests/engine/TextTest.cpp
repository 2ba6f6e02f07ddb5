#include "engine/text/Font.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "tests/engine/CanvasFixture.h"

using namespace engine;

namespace {

class TextTest : public ContentTest {
 protected:
  TextTest() {
    Write("Font.json", R"({ "class": "Font", "files": ["opentype/cherrybomb/CherryBomb-Regular.otf",
      "truetype/noto/NotoSansHebrew-Black.ttf", "truetype/noto/NotoSansThai-Black.ttf"] })");
  }
  TextLayout& Lay(std::string_view text, float width = 1000, const TextLayout::Options& options = {}) {
    _layout.SetText(text, Assets::Load<Font>("Font"), options);
    _layout.BreakLines(width);
    return _layout;
  }
  /// The letters of each line as they stand, from left to right.
  std::vector<std::string> Lines() const {
    std::vector<std::string> lines;
    for (const TextLayout::Line& line : _layout.Lines()) {
      std::u32string text;
      for (size_t i = line.begin; i < line.end; ++i) text += _layout.Characters()[_layout.Letters()[i].character];
      lines.push_back(ToUtf8(text));
    }
    return lines;
  }

 private:
  TextLayout _layout;
};

using Words = std::vector<std::string>;

TEST_F(TextTest, LinesBreakWhereWordsEnd) {
  const float word = Lay("aaaa").Width();
  Lay("aaaa aaaa  aaaa\naa", word * 2.5f);
  EXPECT_EQ(Lines(), (Words{"aaaa aaaa", "aaaa", "aa"}));
  Lay("aaaaaaaa a", word * 1.1f);
  EXPECT_EQ(Lines(), (Words{"aaaa", "aaaa", "a"})) << "a word that is too long breaks where it must";
  Lay("", 10);
  EXPECT_EQ(Lines(), (Words{""}));
  EXPECT_GT(Lay("").Height(), 0);
  // Thai writes no spaces between its words.
  const std::string thai = "ขว้างขวานใส่ศัตรู";
  Lay(thai, Lay(thai).Width() * 0.7f);
  EXPECT_EQ(Lines().size(), 2u);
}

TEST_F(TextTest, WhatRunsFromRightToLeftIsTurned) {
  Lay("אב 12 גד");
  EXPECT_EQ(Lines(), (Words{"דג 12 בא"}));
  Lay("go אב גד now");
  EXPECT_EQ(Lines(), (Words{"go דג בא now"}));
  Lay("אב גד", 1000, {.isAsGiven = true});
  EXPECT_EQ(Lines(), (Words{"אב גד"}));
}

TEST_F(TextTest, TagsChangeTheirLettersOnly) {
  TextLayout& layout = Lay("a<color=#ff0000>b<color=blue>c</color>d</color><size=50%>e</size><f> <color=nope>");
  EXPECT_EQ(ToUtf8(layout.Characters()), "abcde<f> <color=nope>");
  const auto look = [&](size_t letter) { return layout.Styles()[layout.Letters()[letter].style]; };
  EXPECT_FALSE(look(0).color);
  EXPECT_EQ(look(1).color, Color(1, 0, 0));
  EXPECT_EQ(look(2).color, Color(0, 0, 1));
  EXPECT_EQ(look(3).color, Color(1, 0, 0));
  EXPECT_EQ(look(4).size, 0.5f);
  EXPECT_EQ(look(5).size, 1);
  Lay("<b", 1000);
  EXPECT_EQ(Lines(), (Words{"<b"}));
  EXPECT_EQ(ToUtf8(ToUtf32("\xff\xc3")), "\uFFFD\uFFFD") << "broken text shows where it is broken";
  Lay(Markup::WithoutTags("<size=900>") + "!", 1000);
  EXPECT_EQ(Lines(), (Words{"<size=900>!"})) << "a player's name changes nothing around it";
  EXPECT_TRUE(Lay("a\uFFFC").Letters()[1].file) << "what stands for a picture is a letter when somebody types it";
}

TEST_F(TextTest, TheGameHasALetterForAllThatItSays) {
  Assets::SetFolders({"assets"});
  const std::string_view texts[] = {
      "Throw it! ¡Olé! 0123456789",      "Ещё 12", "\u05D6\u05E8\u05D5\u05E7", "ที่อยู่", "क्षत्रिय", "عملة",
      "\uFEE1\uFEFC\uFEB3 \u0661\u0662",  // joined beforehand, as consent texts are
  };
  for (const char* font : {"fonts/Title", "fonts/Text"})
    for (const std::string_view text : texts) {
      TextLayout layout;
      layout.SetText(text, Assets::Load<Font>(font), {.isAsGiven = text.starts_with("\uFEE1")});
      layout.BreakLines();
      for (const TextLayout::Letter& letter : layout.Letters())
        EXPECT_NE(letter.glyph, 0u) << font << ": " << text << " at " << letter.character;
    }
}

/// From the left end of their lines, in letters of equal width.
TEST_F(TextTest, CaretsStandBetweenLetters) {
  const float letter = Lay("aaaa").Width() / 4;
  const auto places = [&](std::string_view text, float width = 1000) {
    TextLayout& layout = Lay(text, width);
    std::vector<std::pair<size_t, int>> found;
    for (uint32_t i = 0; i <= layout.Characters().size(); ++i) {
      const TextLayout::Caret caret = layout.CaretBefore(i);
      found.emplace_back(caret.line, int(std::lround(caret.x / letter)));
      // The nearest character is the same one, or one that shares its place.
      const uint32_t back = layout.CharacterAt({caret.line, caret.x + letter * 0.1f});
      EXPECT_FLOAT_EQ(layout.CaretBefore(back).x, caret.x) << text << " " << i;
    }
    return found;
  };
  using Places = std::vector<std::pair<size_t, int>>;
  EXPECT_EQ(places(""), (Places{{0, 0}}));
  EXPECT_EQ(places("aa\na"), (Places{{0, 0}, {0, 1}, {0, 2}, {1, 0}, {1, 1}}));
  EXPECT_GT(Lay("a  ").CaretBefore(3).x, Lay("a ").CaretBefore(2).x) << "spaces at the end move it on";
  TextLayout& hebrew = Lay("אב");
  EXPECT_FLOAT_EQ(hebrew.CaretBefore(0).x, hebrew.Width());
  EXPECT_FLOAT_EQ(hebrew.CaretBefore(2).x, 0);
  EXPECT_EQ(hebrew.CharacterAt({0, hebrew.Width()}), 0u);
}

TEST_F(CanvasTest, TextsShrinkToFitAndAskForTheirRoom) {
  Write("fonts/Title.json", R"({ "class": "Font", "files": ["truetype/noto/NotoSans-Black.ttf"] })");
  SceneObject& object = AddRect("text", &canvas->Owner(), {500, 500}, {200, 60});
  Text& text = object.Add<Text>();
  text.SetWraps(false);
  text.SetText("Throw it");
  const float room = text.PreferredWidth();
  text.SetText("Throw it at all of them");
  EXPECT_GT(text.PreferredWidth(), room);
  EXPECT_EQ(text.ShownSize(), text.Size()) << "too long, but not allowed to shrink";
  text.SetMinSize(5);
  EXPECT_NEAR(text.ShownSize(), text.Size() * 200 / text.PreferredWidth(), 1);
  text.SetWraps(true);
  EXPECT_GT(text.PreferredHeight(), 2 * text.Size()) << "in as many lines as its width asks for";
  text.SetAlignment(Mirrored(Alignment::BottomLeft));
  EXPECT_EQ(text.Alignment(), Alignment::BottomRight);
}

TEST_F(CanvasTest, AFrameFollowsItsTextWhateverChangesIt) {
  Write("fonts/Title.json", R"({ "class": "Font", "files": ["truetype/noto/NotoSans-Black.ttf"] })");
  SceneObject& frame = AddRect("frame", &canvas->Owner(), {500, 500}, {300, 10});
  frame.Add<VerticalLayoutGroup>();
  frame.Add<ContentSizeFitter>().SetFit(FitMode::Unconstrained, FitMode::PreferredSize);
  Text& text = AddRect("text", &frame, {0, 0}, {10, 10}).Add<Text>();
  text.SetAlignment(Alignment::Left);
  const auto lines = [&](std::string_view words) {
    text.SetText(std::string(words));
    Layout::UpdateCanvases();
    return std::lround(RectOf(frame)->Size().y / text.Size() / 1.2f);
  };
  const long one = lines("One");
  EXPECT_GT(lines("A text that needs more than a single line of it"), one);
  EXPECT_EQ(lines("Two"), one);
  text.SetText("A text that needs more than a single line of it");  // nobody has looked yet
  EXPECT_EQ(lines("Two"), one);
  RectOf(frame)->SetSize(0, 110);
  Layout::UpdateCanvases();
  EXPECT_GT(lines("One Two"), one) << "measured at the width that it has now";
  text.Owner().SetActive(false);
  text.SetText("One");
  text.Owner().SetActive(true);
  Layout::UpdateCanvases();
  EXPECT_EQ(lines("One"), one);
}

}  // namespace
