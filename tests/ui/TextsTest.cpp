/*
 * Checks how UI text and rows react to the current language. The fixture writes three small
 * language files, starts in English, and each test builds widgets from JSON, switches the language
 * and reads back texts, alignments and positions. The current language is shared by the whole
 * process, so the fixture sets English both before and after each test. The last two tests attach
 * a typewriter effect or a progress element to the same kind of label and check the string it then
 * shows.
 */
#include "engine/text/Localization.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/progress/ProgressUiElements.h"
#include "ui/texts/TextTypewriterEffect.h"

using namespace game;

namespace {

// The language files differ on purpose: English has no "Play" or "Price" and Danish has just
// "Price". A test that needs a missing term has to allow for that.
class UniversalTextTest : public WidgetsTest {
 protected:
  UniversalTextTest() {
    Write("languages/English.json", R"({"class": "Language", "code": "en", "default": true,
      "texts": {"Level": "Level {0} of {1}", "shop": "shop"}})");
    Write("languages/Hebrew.json", R"({"class": "Language", "code": "he", "rightToLeft": true,
      "texts": {"Level": "{1}: {0}", "shop": "חנות", "Play": "שחק"}})");
    Write("languages/Danish.json", R"({"class": "Language", "code": "da", "texts": {"Price": "Pris {0}"}})");
    Localization::SetCurrentLanguage("English");
  }
  ~UniversalTextTest() override { Localization::SetCurrentLanguage("English"); }
  // The fields are pasted between the braces of the TextUniversal component, so they must be bare
  // JSON members; an empty string leaves the component at its defaults.
  TextUniversal& MakeText(const std::string& fields = "") {
    return *Make(R"({ "name": "label", "rect": {}, "Text": { "alignment": "TopLeft" }, "TextUniversal": {)" + fields +
                 "} }")
                .Get<TextUniversal>();
  }
};

TEST_F(UniversalTextTest, TermsAndTheirValuesFollowTheLanguage) {
  TextUniversal& label = MakeText();
  const Text& text = *label.Owner().Get<Text>();
  // The value "shop" is a term as well and is looked up along with the pattern. English gives
  // "Level 3 of shop"; Hebrew swaps the places with "{1}: {0}" and translates the value too.
  label.SetText("Level", 3, "shop");
  EXPECT_EQ(label.Text(), "Level 3 of shop");
  Localization::SetCurrentLanguage("Hebrew");
  EXPECT_EQ(label.Text(), "חנות: 3");
  EXPECT_EQ(text.Alignment(), Alignment::TopRight);
  EXPECT_TRUE(text.IsRightToLeft());
  // Hebrew does have a term "Play", so an unchanged result shows that plain text is not looked up.
  label.SetPlainText("Play");
  EXPECT_EQ(label.Text(), "Play") << "as it is";
  Localization::SetCurrentLanguage("English");
  EXPECT_EQ(label.Text(), "Play");
  EXPECT_EQ(text.Alignment(), Alignment::TopLeft);
}

TEST_F(UniversalTextTest, NumbersAreWrittenAlikeWhereverTheyStand) {
  TextUniversal& price = MakeText();
  TextUniversal& label = MakeText();
  // The second argument makes even a plain text follow the number style of the language: the point
  // in 1.25K becomes a comma in Danish. A value filled into a term is converted without such a
  // flag.
  price.SetPlainText("1.25K", true);
  label.SetText("Price", "1.25K");
  Localization::SetCurrentLanguage("Danish");
  EXPECT_EQ(price.Text(), "1,25K");
  EXPECT_EQ(label.Text(), "Pris 1,25K");
}

TEST_F(UniversalTextTest, RowsAreMirroredWithTheLanguageAndBack) {
  const SceneObject& row = Make(R"({ "name": "row", "rect": { "size": [300, 50] }, "MirroredLayout": {}, "children": [
      { "name": "Icon", "rect": { "anchors": "Left", "margins": [10, 0, 0, 0], "size": [40, 40] } },
      { "name": "Words", "rect": { "anchors": "Fill", "margins": [60, 0, 20, 0] }, "HorizontalLayoutGroup": { "alignment": "Left" } },
      { "name": "Days", "GridLayoutGroup": {} },
      { "name": "Ways", "rect": { "size": [100, 20] }, "MirroredLayout": {}, "HorizontalLayoutGroup": { "controlWidth": false },
        "children": [{ "name": "Back", "rect": { "size": [40, 20] } }, { "name": "On", "rect": { "size": [60, 20] } }] } ] })");
  // Distance from the left edge of the row to the left edge of a part. Local positions count from
  // the middle of the row, which is 300 wide, hence the 150.
  const auto left = [&](const char* part) {
    const RectTransform& rect = *RectOf(*row.FindChild(part));
    return rect.LocalPosition().x + rect.LocalRect().Min().x + 150;
  };
  const RectTransform& on = *RectOf(*row.FindChild("Ways")->FindChild("On"));
  RunFrames(1);
  // Back (40) and On (60) fill the 100 of Ways, so On has its middle at 40 + 30 = 70, which is 20
  // right of the centre. Mirrored, On comes first with its middle at 30, which is -20.
  EXPECT_EQ(on.LocalPosition().x, 20);
  EXPECT_EQ(left("Icon"), 10);
  EXPECT_EQ(left("Words"), 60);
  Localization::SetCurrentLanguage("Hebrew");
  RunFrames(1);
  EXPECT_EQ(on.LocalPosition().x, -20);
  // The icon keeps its gap of 10, now on the right: 300 - 10 - 40 = 250. Words swaps its margins
  // of 60 and 20, so its left edge lies at 20.
  EXPECT_EQ(left("Icon"), 250);
  EXPECT_EQ(left("Words"), 20);
  EXPECT_EQ(row.FindChild("Words")->Get<LayoutGroup>()->ChildAlignment(), Alignment::Right);
  EXPECT_EQ(row.FindChild("Days")->Get<GridLayoutGroup>()->StartCorner(), GridCorner::UpperRight);
  Localization::SetCurrentLanguage("English");
  // No frame runs between the switch and these reads, so anchors and margins have to be turned
  // back by the language change itself.
  EXPECT_EQ(left("Icon"), 10);
  EXPECT_EQ(left("Words"), 60);
}

TEST_F(UniversalTextTest, WhoSetsTheAlignmentMeansTheLanguageOfThatMoment) {
  TextUniversal& label = MakeText(R"("defaultText": "Play")");
  Text& text = *label.Owner().Get<Text>();
  Localization::SetCurrentLanguage("Hebrew");
  EXPECT_EQ(label.Text(), "שחק");
  // This is set while Hebrew is current, so it means the left side in a right-to-left language.
  // The later switch to English therefore mirrors it to BottomRight, and setting a new term in
  // between leaves it alone.
  text.SetAlignment(Alignment::BottomLeft);
  label.SetText("shop");
  EXPECT_EQ(text.Alignment(), Alignment::BottomLeft);
  Localization::SetCurrentLanguage("English");
  EXPECT_EQ(text.Alignment(), Alignment::BottomRight);
  // English has no term "Play", so the key itself is shown.
  EXPECT_EQ(label.Text(), "Play") << "the default text comes back";
}

TEST_F(UniversalTextTest, AGroupSpeaksWithOneVoiceOnceItHasSomethingToSay) {
  SceneObject& group = Make(R"({ "name": "group", "rect": {}, "TextUniversal": { "textsGroup": ["#a", "#b"] },
    "children": [ { "name": "a", "rect": {}, "Text": { "text": "one" }, "TextUniversal": {} },
                  { "name": "b", "rect": {}, "Text": { "text": "two" }, "TextUniversal": {} } ] })");
  const Text& second = *group.FindChild("b")->Get<Text>();
  // A group without a text of its own must leave its members as they are.
  EXPECT_EQ(second.GetText(), "two");
  group.Get<TextUniversal>()->SetText("Play");
  EXPECT_EQ(second.GetText(), "Play");
  Localization::SetCurrentLanguage("Hebrew");
  EXPECT_EQ(second.GetText(), "שחק") << "and not what it once said itself";
}

TEST_F(UniversalTextTest, LettersAppearOneByOneAndTagsWithThem) {
  TextUniversal& label = MakeText();
  auto& effect = label.Owner().Add<TextTypewriterEffect>();
  struct Case {
    const char* text;
    int count;
    const char* shown;
  };
  effect.Show();
  // The count is of visible letters; tags cost nothing. With 2 the bold tag is open and stays
  // unclosed, with 3 the closing tag comes along with the "c" before it. The Hebrew case fails if
  // bytes are counted, as each letter takes two in UTF-8, and 99 shows that a count beyond the end
  // gives the whole text.
  for (const Case& one : {Case{"a<b>bc</b>d", 0, ""}, Case{"a<b>bc</b>d", 2, "a<b>b"},
                          Case{"a<b>bc</b>d", 3, "a<b>bc</b>"}, Case{"שחק", 2, "שח"}, Case{"plain", 99, "plain"}}) {
    label.SetPlainText(one.text);
    EXPECT_EQ(label.Text(), one.text) << "a new text is there as a whole";
    effect.SetVisibleCount(one.count);
    EXPECT_EQ(label.Text(), one.shown);
  }
}

TEST_F(UniversalTextTest, PercentagesAreRoundedToTheNearestEvenNumber) {
  TextUniversal& label = MakeText();
  auto& progress = label.Owner().Add<TextProgressUiElement>();
  // 0.125 and 0.375 are exact in binary, so they are true ties at 12.5 and 37.5 and go to the even
  // neighbours 12 and 38. 1.5 shows that values above one are not cut off.
  for (const auto& [value, shown] : {std::pair{0.576f, "58%"}, {0.125f, "12%"}, {0.375f, "38%"}, {1.5f, "150%"}}) {
    progress.ApplyProgress(value);
    EXPECT_EQ(label.Text(), shown);
  }
}

}  // namespace
