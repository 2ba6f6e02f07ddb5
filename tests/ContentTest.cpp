#include <fstream>
#include <regex>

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

using Slips = std::vector<std::string>;
using Texts = std::map<std::string, std::string>;  // by file

Texts ReadAssets() {
  Texts texts;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_FOLDER "/assets"))
    if (entry.path().extension() == ".json") {
      std::ifstream file(entry.path());
      texts[entry.path().lexically_relative(SOURCE_FOLDER).string()] = {std::istreambuf_iterator<char>(file), {}};
    }
  return texts;
}

void FindIncompleteSkins(Slips& slips) {
  for (const char* kind : {"configs/skins/characters", "configs/skins/weapons"})
    for (const RewardSO* reward : Assets::Load<SkinsResourcesConfig>(kind).AvailableSkins) {
      const auto& skin = dynamic_cast<const SkinRewardSO&>(*reward);
      if (!skin.Sprite())
        slips.push_back(fmt::format("{} has no picture: tools/portraits.sh takes it", reward->Path()));
      if (!skin.SkinInfo()) slips.push_back(fmt::format("{} has no skinInfo: what is there to wear?", reward->Path()));
      if (std::ranges::find(SkinRarity::All, skin.SkinRarity()) == SkinRarity::All.end())
        slips.push_back(fmt::format("{}: \"{}\" is not one of {}", reward->Path(), skin.SkinRarity(),
                                    fmt::join(SkinRarity::All, ", ")));
      for (const std::string& path : Assets::List("languages"))
        if (const auto& language = Assets::Load<Language>(path);
            !language.IsDefault() && !language.Find(reward->Name()))
          slips.push_back(fmt::format("{}: there is no \"{}\" for {}", path, reward->Name(), reward->Path()));
    }
}

void FindUntranslatedWords(const Texts& texts, Slips& slips) {
  const std::regex words(R"re("defaultText": ("(?:[^"\\]|\\.)+"))re");
  for (const std::string& path : Assets::List("languages")) {
    if (Assets::Load<Language>(path).IsDefault()) continue;
    const std::string& language = texts.at("assets/" + path + ".json");
    for (const auto& [file, text] : texts)
      for (std::sregex_iterator found(text.begin(), text.end(), words), end; found != end; ++found)
        if (const std::string term = (*found)[1]; language.find(term + ":") == language.npos)
          slips.push_back(fmt::format("{}: there is no {} for {}", path, term, file));
  }
}

void FindUnused(const char* folder, const char* hint, const Texts& texts, Slips& slips) {
  for (const std::string& path : Assets::List(folder)) {
    const auto names = [&](const auto& one) { return one.second.find('"' + path + '"') != one.second.npos; };
    if (std::ranges::none_of(texts, names)) slips.push_back(fmt::format("{} is never {}", path, hint));
  }
}

/// An opponent takes a `ThrowableWeapon` for one of his own: of a class that derives from it he would throw one a
/// frame.
void FindWeaponsForNobody(Slips& slips) {
  for (const RewardSO* reward : Assets::Load<SkinsResourcesConfig>("configs/skins/weapons").AvailableSkins) {
    const auto* info = dynamic_cast<const WeaponRewardSkinInfo*>(dynamic_cast<const SkinRewardSO&>(*reward).SkinInfo());
    const auto* weapon = info && info->WeaponTemplate ? info->WeaponTemplate->Get<WeaponBase>() : nullptr;
    if (!weapon) slips.push_back(fmt::format("{}: its WeaponTemplate has no weapon", reward->Path()));
    if (dynamic_cast<const ThrowableWeapon*>(weapon) && &weapon->Class() != &ThrowableWeapon::StaticClass() &&
        !info->WeaponArenaTemplate)
      slips.push_back(
          fmt::format("{}: opponents cannot throw a {}: write what it does besides as a component beside a "
                      "ThrowableWeapon, as MeshKnife is",
                      reward->Path(), weapon->Class().name));
  }
}

/// A list must know the type of a level before that is loaded.
void FindLevelsOfTwoTypes(Slips& slips) {
  for (const std::string& path : Assets::List("configs"))
    if (const auto* levels = dynamic_cast<CommonLocationsSettings*>(Assets::LoadAny(path)))
      levels->ForeachLocation([&](CommonLevelInfo& info) {
        if (const CommonLevel* level = info.Load(); level && level->LevelType() != info.Type)
          slips.push_back(fmt::format("{}: {} is {} there and {} by itself", path, info.LevelTemplateAsset.ToText(),
                                      info.Type, level->LevelType()));
      });
}

/// Of several assets with one name in saves or for the player, only the first is ever meant.
template <class T, class F>
void FindNamesakes(const char* folder, const char* what, F&& nameOf, Slips& slips) {
  std::map<std::string, std::string> paths;
  for (const std::string& path : Assets::List(folder))
    if (auto* one = dynamic_cast<T*>(Assets::LoadAny(path)))
      if (const auto [known, isNew] = paths.emplace(nameOf(*one), path); !isNew && !known->first.empty())
        slips.push_back(fmt::format("{} and {} have the {} \"{}\"", known->second, path, what, known->first));
}

/// "Level {0}" without its number, and a language without its flag.
void FindWhatTranslationsLack(Slips& slips) {
  for (const std::string& path : Assets::List("languages")) {
    const auto& language = Assets::Load<Language>(path);
    const std::string* flag = language.Find("LanguageFlag");
    if (!flag || !Assets::TryLoad<Sprite>(*flag))
      slips.push_back(fmt::format("{}: there is no picture \"{}\"", path, flag ? *flag : "LanguageFlag"));
    for (const auto& [term, text] : language.Texts())
      for (const char* place : {"{0}", "{1}", "{2}"})
        if ((term.find(place) == term.npos) != (text.find(place) == text.npos))
          slips.push_back(fmt::format("{}: \"{}\" and \"{}\" differ in {}", path, term, text, place));
  }
}

TEST_F(CoreTest, AllContentIsSoundAndComplete) {
  Assets::SetFolders({SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"});
  Slips slips = Assets::Check();
  // What cannot be read would be told again by whoever looks for it.
  if (slips.empty()) {
    const Texts texts = ReadAssets();
    FindIncompleteSkins(slips);
    FindWeaponsForNobody(slips);
    FindUntranslatedWords(texts, slips);
    FindUnused("levels", "played: a list such as configs/Levels gives it its turn", texts, slips);
    FindUnused("configs/loading", "started: a list such as configs/loading/MainScene does that", texts, slips);
    FindLevelsOfTwoTypes(slips);
    FindUnused("configs/lessons", "taught: Prefabs/LevelTutorial brings it into the game", texts, slips);
    FindNamesakes<CommonTutorialConfig>("configs", "key", [](auto& one) { return one.Key; }, slips);
    FindNamesakes<RewardSO>(
        "rewards", "id", [](auto& one) { return dynamic_cast<ICurrencyReward*>(&one) ? one.Id() : ""; }, slips);
    FindNamesakes<Language>("languages", "code", [](auto& one) { return one.Code(); }, slips);
    for (const char* pooled : {"Prefabs/weapons/bullets", "Prefabs/effects"})
      FindNamesakes<SceneObject>(pooled, "name", [](auto& one) { return one.Name(); }, slips);
    FindWhatTranslationsLack(slips);
  }
  for (const std::string& slip : slips) ADD_FAILURE() << slip;
  Assets::SetFolders({});
}

}  // namespace
