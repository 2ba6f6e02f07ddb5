#include "engine/text/Localization.h"

#include <set>

#include "engine/platform/Preferences.h"
#include "tests/Fixture.h"

namespace engine {
namespace {

class LocalizationTest : public ContentTest {
 protected:
  LocalizationTest() {
    Preferences::OfGame().Delete("Language");
    Write("languages/Danish.json", R"({"class": "Language", "code": "da", "texts": {"Play": "Spil"}})");
    Write("languages/English.json", R"({"class": "Language", "code": "en", "default": true, "texts": {}})");
    Write("languages/Hebrew.json",
          R"({"class": "Language", "code": "he", "rightToLeft": true, "texts": {"Play": "שחק", "crate": "box"}})");
    Write("box.json", R"({"name": "Box"})");
  }
  ~LocalizationTest() override { Preferences::OfGame().Delete("Language"); }
};

TEST_F(LocalizationTest, TermsFollowTheLanguage) {
  EXPECT_EQ(Localization::Languages(), (std::vector<std::string>{"English", "Danish", "Hebrew"}));
  EXPECT_EQ(Localization::CurrentLanguage(), "English") << "what the system speaks";
  EXPECT_EQ(Localization::Translate("Play"), "Play") << "what is no term gives itself";

  int changes = 0;
  SceneObject& listener = Add("listener");
  Localization::LanguageChanged().Add(&listener, [&] {
    ++changes;
    EXPECT_EQ(Localization::Translate("Play"), "שחק");
  });
  Localization::SetCurrentLanguage("Hebrew");
  Localization::SetCurrentLanguage("Hebrew");
  EXPECT_EQ(changes, 1);
  EXPECT_TRUE(Localization::IsRightToLeft());
  EXPECT_EQ(Localization::Code(), "he");
  EXPECT_EQ(Localization::Translate("Play", "Danish"), "Spil");
  EXPECT_EQ(Localization::FindAsset<SceneObject>("crate")->Name(), "Box");
  EXPECT_EQ(Localization::FindAsset<SceneObject>("crane"), nullptr);
}

TEST_F(LocalizationTest, NumbersAreWrittenAsTheLanguageDoes) {
  for (const auto& [language, price, count] : {std::tuple("English", "$2.99", "+1,079.5K"),
                                               {"Danish", "2,99\u00a0$", "+1.079,5K"},
                                               {"Hebrew", "2.99\u00a0$", "+1,079.5K"}}) {
    Localization::SetCurrentLanguage(language);
    EXPECT_EQ(Localization::WritePrice("$2.99"), price);
    EXPECT_EQ(Localization::WriteNumber("+1,079.5K"), count);
  }
}

TEST_F(LocalizationTest, TheChoiceIsKeptAndUnknownLanguagesAreRefused) {
  Localization::SetCurrentLanguage("Danish");
  EXPECT_THROW(Localization::SetCurrentLanguage("Latin"), std::invalid_argument);
  Assets::Clear();  // as at the next start
  EXPECT_EQ(Localization::CurrentLanguage(), "Danish");
  Preferences::OfGame().SetText("Language", "Gone");
  Assets::Clear();
  EXPECT_EQ(Localization::CurrentLanguage(), "English");
}

/// "{0}" and the like, which a format must give a place to.
std::set<std::string> PlacesIn(std::string_view text) {
  std::set<std::string> places;
  for (size_t from = text.find('{'); from != text.npos; from = text.find('{', from + 1))
    places.emplace(text.substr(from, text.find('}', from) - from + 1));
  return places;
}

TEST_F(EngineTest, EveryLanguageSaysTheSameTermsWithTheSamePlaces) {
  Assets::SetFolders({SOURCE_FOLDER "/assets"});
  std::map<std::string, std::string> terms;  // and who has it
  const std::vector<std::string> files = Assets::List("languages");
  for (const std::string& file : files)
    for (const auto& [term, text] : Assets::Load<Language>(file).Texts()) terms[term] = file;
  for (const std::string& file : files) {
    const Language& language = Assets::Load<Language>(file);
    for (const auto& [term, knownBy] : terms) {
      const std::string* text = language.Find(term);
      EXPECT_TRUE(text || language.IsDefault()) << file << " lacks \"" << term << "\", which " << knownBy << " has";
      if (text) EXPECT_EQ(PlacesIn(*text), PlacesIn(term)) << file << ": " << term;
    }
  }
  Assets::SetFolders({});
}

}  // namespace
}  // namespace engine
