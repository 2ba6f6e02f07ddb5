/*
 * Checks that a channel's volume from 0 to 1, its on/off state, the decibels in the mixer and the
 * enabled flag of its group move together. The configured volumes are the starting point, and a
 * volume that was saved replaces them after a restart. The tests about saving call Load before
 * they touch a channel, since the saved values arrive with that task.
 */
#include "audio/AudioSaveData.h"
#include "core/save/CorvanelSave.h"
#include "engine/platform/SafeFile.h"
#include "tests/audio/AudioTest.h"

using namespace game;

namespace {

class ChannelsTest : public AudioTest {
 protected:
  // The load finishes over several frames, so frames are run until it is done, at most 20 times. A
  // load that hangs then fails the status check and does not block the run.
  static void Load() {
    const Task<> loading = CorvanelSave::Instance().LoadingAwait();
    for (int i = 0; i < 20 && !loading.IsDone(); ++i) RunFrames();
    ASSERT_EQ(loading.Status(), TaskStatus::Completed);
  }
  static void LoadAgain() {
    CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
    Restart();
    Load();
  }
  static AudioEntity& Channel(const char* name) { return *Audio().GetEntity(Group(name)); }
};

TEST_F(ChannelsTest, VolumeSwitchAndMixerAgree) {
  AudioEntity& music = Channel("Music");
  std::vector<bool> told;
  music.OnStateChangedEvent().Add(&owner, [&](bool isOn) { told.push_back(isOn); });
  // Decibels are 20 * log10(volume): 0.1 gives -20 and 0.5 gives -6.02. Volume 0 has no logarithm
  // and stands at the floor of -80.
  const auto expect = [&](bool isOn, float volume, float decibels) {
    EXPECT_EQ(music.StateValue(), isOn);
    EXPECT_NEAR(music.Volume().Value(), volume, 0.001f);
    EXPECT_NEAR(Mixer().Get("MusicVolume"), decibels, 0.01f);
    EXPECT_EQ(Audio().Groups().at(Group("Music"))->IsAudioEnabled(), isOn);
  };
  expect(true, 1, 0);
  music.Volume().SetValue(0.1f);
  expect(true, 0.1f, -20);
  EXPECT_EQ(music.AnalyticsVolume(), 10);
  music.Volume().SetValue(0);
  expect(false, 0, -80);
  music.Volume().SetValue(0.5f);
  expect(true, 0.5f, -6.02f);
  // Switching off and on again ends at 1 and not at the 0.5 from before.
  music.SwitchAudioAvailability();
  expect(false, 0, -80);
  music.SwitchAudioAvailability();
  expect(true, 1, 0);
  // Going from 1 to 0.1 tells nobody, because the state stays on. The four entries are the four
  // flips.
  EXPECT_EQ(told, (std::vector<bool>{false, true, false, true}));
  EXPECT_EQ(Audio().GetEntity(Group("Ui")), nullptr);
}

TEST_F(ChannelsTest, ANewGameBeginsWithTheConfiguredVolumes) {
  auto& setups = Assets::Load<AudioManagerConfig>("configs/AudioManagerConfig").EntitiesSetup;
  setups[0].VolumeInfo.Value = -20;
  setups[1].VolumeInfo.Value = -80;
  // The setup is in decibels and is turned back into a volume: 10^(-20/20) is 0.1, while -80
  // becomes exactly 0 and switches the channel off.
  EXPECT_NEAR(Channel("Music").Volume().Value(), 0.1f, 0.001f);
  EXPECT_TRUE(Channel("Music").IsAudioEnabled());
  EXPECT_EQ(Channel("Sfx").Volume().Value(), 0);
  EXPECT_FALSE(Channel("Sfx").IsAudioEnabled());
}

TEST_F(ChannelsTest, TheChoiceOfThePlayerComesBack) {
  Load();
  Channel("Music").Volume().SetValue(0.25f);
  Channel("Sfx").SetIsAudioEnabled(false);
  LoadAgain();
  EXPECT_EQ(Channel("Music").Volume().Value(), 0.25f);
  EXPECT_FALSE(Channel("Sfx").IsAudioEnabled());
  EXPECT_EQ(Mixer().Get("SfxVolume"), -80) << "before the first sound";

  // A channel that was on at next to no volume comes back in full.
  LoadAgain();
  AudioEntityData& data = CorvanelSave::Instance().GetData<AudioManagerSaveData>()->AudioSystemDatas.at("Music");
  data.Volume.SetValue(0.0005f);
  data.IsEnabled = true;
  EXPECT_EQ(Channel("Music").Volume().Value(), 1);
}

TEST_F(ChannelsTest, OlderSettingsAreTakenOverOnce) {
  SafeFile::Write(Folders::Data() / "earlier-storage.json", R"({"is_audio_enabled": true, "is_sfx_enabled": false})");
  Load();
  // They knew a switch only; its volume is full.
  EXPECT_EQ(Channel("Music").Volume().Value(), 1);
  EXPECT_TRUE(CorvanelSave::Instance().GetData<MusicAudioSaveData>()->IsFirstLaunch);
}

}  // namespace
