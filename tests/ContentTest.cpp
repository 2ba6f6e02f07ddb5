#include <fstream>
#include <regex>

#include "engine/text/Localization.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/model/CommonLevel.h"
#include "skins/SkinRewardSO.h"
#include "skins/SkinsResourcesConfig.h"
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

void FindLessonsOfOneKey(Slips& slips) {
  std::map<std::string, std::string> paths;
  for (const std::string& path : Assets::List("configs"))
    if (const auto* lesson = dynamic_cast<CommonTutorialConfig*>(Assets::LoadAny(path)))
      if (const auto [known, isNew] = paths.emplace(lesson->Key, path); !isNew)
        slips.push_back(fmt::format("{}: whoever has had {} never sees it, since both have the key \"{}\"", path,
                                    known->second, lesson->Key));
}

TEST_F(CoreTest, AllContentIsSoundAndComplete) {
  Assets::SetFolders({SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"});
  Slips slips = Assets::Check();
  // What cannot be read would be told again by whoever looks for it.
  if (slips.empty()) {
    const Texts texts = ReadAssets();
    FindIncompleteSkins(slips);
    FindUntranslatedWords(texts, slips);
    FindUnused("levels", "played: a list such as configs/Levels gives it its turn", texts, slips);
    FindUnused("configs/loading", "started: a list such as configs/loading/MainScene does that", texts, slips);
    FindLevelsOfTwoTypes(slips);
    FindLessonsOfOneKey(slips);
  }
  for (const std::string& slip : slips) ADD_FAILURE() << slip;
  Assets::SetFolders({});
}

}  // namespace
