#include <fstream>
#include <regex>
#include <set>

#include "characters/weapons/ThrowableWeapon.h"
#include "engine/text/Localization.h"
#include "engine/text/Sprite.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/model/CommonLevel.h"
#include "resources/rewards/CurrencyRewards.h"
#include "skins/SkinRewardSO.h"
#include "skins/SkinsResourcesConfig.h"
#include "skins/kinds/WeaponSkins.h"
#include "tests/core/CoreTest.h"
#include "tutorials/CommonTutorialConfig.h"

using namespace engine;
using namespace game;

namespace {

/// What no asset can know by itself. Each slip has its file and line, and is told once.
class Slips {
 public:
  /// `words` are looked for in the file, for the line; what it lacks is told at its top.
  void Add(const std::string& file, std::string_view words, std::string_view message) {
    const std::string& text = _texts.at(file);
    const size_t at = text.find(words);
    const auto line = at == text.npos ? 1 : 1 + std::count(text.begin(), text.begin() + ptrdiff_t(at), '\n');
    _list.push_back(fmt::format("{}:{}: {}", file, line, message));
  }
  const std::vector<std::string>& List() const { return _list; }
  const std::map<std::string, std::string>& Texts() const { return _texts; }

 private:
  static std::map<std::string, std::string> ReadAssets() {
    std::map<std::string, std::string> texts;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_FOLDER "/assets"))
      if (entry.path().extension() == ".json") {
        std::ifstream file(entry.path());
        texts[entry.path().lexically_relative(SOURCE_FOLDER).string()] = {std::istreambuf_iterator<char>(file), {}};
      }
    return texts;
  }

  const std::map<std::string, std::string> _texts = ReadAssets();  // by file
  std::vector<std::string> _list;
};

/// The term as it is written, with its quotes.
void ExpectTranslated(const std::string& file, const std::string& term, Slips& slips) {
  std::vector<std::string> without;
  for (const std::string& path : Assets::List("languages"))
    if (const std::string language = Assets::ShownFileOf(path);
        !Assets::Load<Language>(path).IsDefault() && slips.Texts().at(language).find(term + ":") == std::string::npos)
      without.push_back(language);
  if (!without.empty()) slips.Add(file, term, fmt::format("{} is not in {}", term, fmt::join(without, " and ")));
}

void FindUntranslatedWords(Slips& slips) {
  const std::regex words(R"re("defaultText": ("(?:[^"\\]|\\.)+"))re");
  for (const auto& [file, text] : slips.Texts())
    for (std::sregex_iterator found(text.begin(), text.end(), words), end; found != end; ++found)
      ExpectTranslated(file, (*found)[1], slips);
}

void FindIncompleteSkins(Slips& slips) {
  for (const char* kind : {"configs/skins/characters", "configs/skins/weapons"})
    for (const RewardSO* reward : Assets::Load<SkinsResourcesConfig>(kind).AvailableSkins) {
      const auto& skin = dynamic_cast<const SkinRewardSO&>(*reward);
      const std::string file = Assets::ShownFileOf(reward->Path());
      if (!skin.Sprite()) slips.Add(file, "", "has no picture: tools/portraits.sh takes it");
      if (!skin.SkinInfo()) slips.Add(file, "", "has no skinInfo: what is there to wear?");
      if (std::ranges::find(SkinRarity::All, skin.SkinRarity()) == SkinRarity::All.end())
        slips.Add(file, "\"skinRarity\"",
                  fmt::format("\"{}\" is not one of {}", skin.SkinRarity(), fmt::join(SkinRarity::All, ", ")));
      ExpectTranslated(file, fmt::format("\"{}\"", reward->Name()), slips);
    }
}

void FindUnused(const char* folder, const char* hint, Slips& slips) {
  for (const std::string& path : Assets::List(folder)) {
    const auto names = [&](const auto& one) { return one.second.find('"' + path + '"') != one.second.npos; };
    if (std::ranges::none_of(slips.Texts(), names))
      slips.Add(Assets::ShownFileOf(path), "", fmt::format("is never {}", hint));
  }
}

/// An opponent takes a `ThrowableWeapon` for one of his own: of a class that derives from it he would throw one a
/// frame.
void FindWeaponsForNobody(Slips& slips) {
  for (const RewardSO* reward : Assets::Load<SkinsResourcesConfig>("configs/skins/weapons").AvailableSkins) {
    const auto* info = dynamic_cast<const WeaponRewardSkinInfo*>(dynamic_cast<const SkinRewardSO&>(*reward).SkinInfo());
    const auto* weapon = info && info->WeaponTemplate ? info->WeaponTemplate->Get<WeaponBase>() : nullptr;
    const std::string file = Assets::ShownFileOf(reward->Path());
    if (!weapon) slips.Add(file, "WeaponTemplate", "its WeaponTemplate has no weapon");
    if (dynamic_cast<const ThrowableWeapon*>(weapon) && &weapon->Class() != &ThrowableWeapon::StaticClass() &&
        !info->WeaponArenaTemplate)
      slips.Add(file, "WeaponTemplate",
                fmt::format("opponents cannot throw a {}: write what it does besides as a component beside a "
                            "ThrowableWeapon, as MeshKnife is",
                            weapon->Class().name));
  }
}

/// A list must know the type of a level before that is loaded, and saves know a level by its file's name.
void FindWrongListsOfLevels(Slips& slips) {
  for (const std::string& path : Assets::List("configs"))
    if (const auto* levels = dynamic_cast<CommonLocationsSettings*>(Assets::LoadAny(path))) {
      std::set<std::string> names;
      levels->ForeachLocation([&](CommonLevelInfo& info) {
        const std::string link = fmt::format("\"{}\"", info.LevelTemplateAsset.ToText());
        const auto add = [&](std::string_view message) { slips.Add(Assets::ShownFileOf(path), link, message); };
        if (!names.insert(info.Name).second) add(fmt::format("{} is called like another level of this list", link));
        if (const CommonLevel* level = info.Load(); level && level->LevelType() != info.Type)
          add(fmt::format("{} is \"{}\" here and \"{}\" by itself", link, info.Type, level->LevelType()));
      });
    }
}

/// Of several assets with one name in saves or for the player, only the first is ever meant.
template <class T, class F>
void FindNamesakes(const char* folder, const char* what, F&& nameOf, Slips& slips) {
  std::map<std::string, std::string> paths;
  for (const std::string& path : Assets::List(folder))
    if (auto* one = dynamic_cast<T*>(Assets::LoadAny(path)))
      if (const auto [known, isNew] = paths.emplace(nameOf(*one), path); !isNew && !known->first.empty())
        slips.Add(Assets::ShownFileOf(path), fmt::format("\"{}\"", known->first),
                  fmt::format("has the {} \"{}\", as {} has", what, known->first, Assets::ShownFileOf(known->second)));
}

/// "Level {0}" without its number, and a language without its flag.
void FindWhatTranslationsLack(Slips& slips) {
  for (const std::string& path : Assets::List("languages")) {
    const auto& language = Assets::Load<Language>(path);
    const std::string file = Assets::ShownFileOf(path);
    const std::string* flag = language.Find("LanguageFlag");
    if (!flag || !Assets::TryLoad<Sprite>(*flag))
      slips.Add(file, "LanguageFlag", fmt::format("there is no picture \"{}\"", flag ? *flag : "LanguageFlag"));
    for (const auto& [term, text] : language.Texts())
      for (const char* place : {"{0}", "{1}", "{2}"})
        if ((term.find(place) == term.npos) != (text.find(place) == text.npos))
          slips.Add(file, fmt::format("\"{}\":", term),
                    fmt::format("\"{}\" and \"{}\" differ in {}", term, text, place));
  }
}

TEST_F(CoreTest, AllContentIsSoundAndComplete) {
  // Files may have come and gone since the last build.
  ASSERT_EQ(std::system("cmake -P " SOURCE_FOLDER "/tools/guids.cmake"), 0);
  Assets::SetFolders({SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"});
  std::vector<std::string> found = Assets::Check();
  // What cannot be read would be told again by whoever looks for it.
  if (found.empty()) {
    Slips slips;
    FindIncompleteSkins(slips);
    FindWeaponsForNobody(slips);
    FindUntranslatedWords(slips);
    FindUnused("levels", "played: a list such as configs/Levels gives it its turn", slips);
    FindUnused("configs/loading", "started: a list such as configs/loading/MainScene does that", slips);
    FindUnused("configs/settings", "shown: configs/settings/Rows lists the rows", slips);
    FindUnused("configs/offers", "made: configs/offers/Offers lists them", slips);
    FindWrongListsOfLevels(slips);
    FindUnused("configs/lessons", "taught: Prefabs/LevelTutorial brings it into the game", slips);
    FindNamesakes<CommonTutorialConfig>("configs", "key", [](auto& one) { return one.Key; }, slips);
    FindNamesakes<RewardSO>(
        "rewards", "id", [](auto& one) { return dynamic_cast<ICurrencyReward*>(&one) ? one.Id() : ""; }, slips);
    FindNamesakes<Language>("languages", "code", [](auto& one) { return one.Code(); }, slips);
    for (const char* pooled : {"Prefabs/weapons/bullets", "Prefabs/effects"})
      FindNamesakes<SceneObject>(pooled, "name", [](auto& one) { return one.Name(); }, slips);
    FindWhatTranslationsLack(slips);
    found = slips.List();
  }
  if (!found.empty()) ADD_FAILURE() << fmt::format("{}", fmt::join(found, "\n"));
  Assets::SetFolders({});
}

}  // namespace
