#include "engine/text/Localization.h"
#include "skins/SkinRewardSO.h"
#include "skins/SkinsResourcesConfig.h"
#include "tests/core/CoreTest.h"

using namespace engine;
using namespace game;

namespace {

TEST_F(EngineTest, AllContentIsSound) {
  Assets::SetFolders({SOURCE_FOLDER "/assets", SOURCE_FOLDER "/gallery"});
  EXPECT_EQ(Assets::Check(), std::vector<std::string>());
  Assets::SetFolders({});
}

TEST_F(CoreTest, WhatAPlayerCanWearHasAPictureAndANameInEachLanguage) {
  Assets::SetFolders({SOURCE_FOLDER "/assets"});
  std::vector<std::string> missing;
  for (const char* kind : {"configs/skins/characters", "configs/skins/weapons"})
    for (const RewardSO* reward : Assets::Load<SkinsResourcesConfig>(kind).AvailableSkins) {
      if (!dynamic_cast<const SkinRewardSO&>(*reward).Sprite())
        missing.push_back(fmt::format("{} has no picture: tools/portraits.sh takes it", reward->Path()));
      for (const std::string& path : Assets::List("languages"))
        if (const auto& language = Assets::Load<Language>(path); !language.IsDefault() && !language.Find(reward->Name()))
          missing.push_back(fmt::format("{}: there is no \"{}\" for {}", path, reward->Name(), reward->Path()));
    }
  EXPECT_EQ(missing, std::vector<std::string>());
  Assets::SetFolders({});
}

}  // namespace
