#include "audio/AudioSystemManager.h"
#include "core/config/GameConfigsProvider.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"
#include "engine/text/Localization.h"
#include "modes/stealth/StealthModeManager.h"
#include "profile/StatisticsManager.h"
#include "services/adverts/AdvertisementManager.h"
#include "services/purchases/InAppManager.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// What players bring with them from before.
class EarlierGameTest : public ServicesTest {};

TEST_F(EarlierGameTest, WhoPaidForNoAdvertsAndWantedNoMusicHasNeither) {
  SafeFile::Write(Folders::Data() / "earlier-storage.json", R"({"is_ads_disabled": true, "is_audio_enabled": false})");
  Start();
  InAppManager::Instance().InitializePurchasing();
  RunFrames(30);
  EXPECT_TRUE(AdvertisementManager::Instance().IsAdsDisabled());
  std::string heard;
  for (const EntitySetup& setup : GameConfigsProvider::Instance().GetConfig<AudioManagerConfig>()->EntitiesSetup)
    if (AudioSystemManager::Instance().GetEntity(setup.MixerGroup)->IsAudioEnabled()) heard += setup.OldSaveType + " ";
  EXPECT_EQ(heard, "SfxAudioSaveData ");
}

TEST_F(EarlierGameTest, AFileUnderItsOldNameIsTakenOver) {
  const auto wins = [] { return &CorvanelSave::Instance().GetData<StealthModeManagerSaveData>()->AllWinLevelsCount; };
  Start();
  wins()->SetValue(3);
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  std::filesystem::rename(Folders::Data() / "Stealth.StealthModeManagerSaveData.corvsave",
                          Folders::Data() / "StealthModeManagerSaveData.corvsave");
  Start();
  EXPECT_EQ(wins()->Value(), 3);
}

TEST_F(EarlierGameTest, WhoeverHasNoNameIsYouInEveryLanguage) {
  const auto name = [](const std::string& language) {
    Localization::SetCurrentLanguage(language);
    return StatisticsManager::Instance().SaveData()->PlayerName.Value();
  };
  Start();
  EXPECT_EQ(name("English") + " " + name("German"), "You Du");
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Localization::SetCurrentLanguage("English");  // chosen on the desktop meanwhile
  Start();
  EXPECT_EQ(StatisticsManager::Instance().SaveData()->PlayerName.Value(), "You");
  StatisticsManager::Instance().SaveData()->PlayerName.SetValue("Dora");
  EXPECT_EQ(name("German"), "Dora");
  StatisticsManager::Instance().SaveData()->PlayerName.SetValue("You");  // a name like any other here
  CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
  Restart();
  Start();
  EXPECT_EQ(StatisticsManager::Instance().SaveData()->PlayerName.Value(), "You");
  Localization::SetCurrentLanguage("English");
}

}  // namespace
