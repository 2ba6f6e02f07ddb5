/*
 * Checks that levels, buttons and messages make themselves heard without a test calling Play. The
 * level is led through Create, Initialize, StartLevel, FinishLevel and Dispose, and after these
 * steps the tests look at which tune has a source and at the mixer volume of the traps. The button
 * and the message are checked by asking the audio manager for a source of their unit.
 */
#include "flow/ConfigCacheManager.h"
#include "levels/model/CommonLevel.h"
#include "tests/audio/AudioTest.h"
#include "ui/buttons/Buttons.h"

using namespace game;

namespace {

using PlayedByOthersTest = AudioTest;

TEST_F(PlayedByOthersTest, MusicChangesWhenALevelStartsAndEndsWithItAndTrapsAreHeardInBetween) {
  SceneObject& original = Read<SceneObject>(R"({ "name": "Level", "CommonLevel": { "ext1": [
    { "class": "MusicLevelExt", "waiting": "audio/MenuMusic", "playing": "audio/FightMusic",
      "idleEffect": "audio/effects/HushTraps" }] } })");
  CommonLevel& level = *Instantiate(original).Get<CommonLevel>();
  level.Create();
  // The names are gathered in a fixed order, so comparing with a list of one also proves that the
  // other tune has gone.
  const auto playing = [] {
    RunFrames(60);  // the tune before has faded
    std::vector<std::string> names;
    for (const char* name : {"MenuMusic", "FightMusic"}) {
      AudioSystemSource* source;
      if (Audio().TryGetExisted(&Assets::Load<AudioSystemUnit>(std::string("audio/") + name), source))
        names.push_back(name);
    }
    return names;
  };
  const auto traps = [] { return Mixer().Get("TrapsVolume"); };
  EXPECT_EQ(playing(), std::vector<std::string>{});
  level.Initialize();
  EXPECT_EQ(playing(), std::vector<std::string>{"MenuMusic"});
  // The idle effect holds the traps at -80 while the level waits, is lifted to 0 while it runs,
  // and comes back when it is finished.
  EXPECT_EQ(traps(), -80);
  level.StartLevel();
  EXPECT_EQ(playing(), std::vector<std::string>{"FightMusic"});
  EXPECT_EQ(traps(), 0);
  level.FinishLevel(true);
  // The playing helper is not called at this step, so the frames in which the effect settles are
  // run by hand.
  RunFrames(60);
  EXPECT_EQ(traps(), -80);
  level.Dispose();
  EXPECT_EQ(playing(), std::vector<std::string>{});
}

TEST_F(PlayedByOthersTest, AButtonIsHeardWhenItIsClicked) {
  SceneObject& original = Read<SceneObject>(R"({ "name": "Play", "rect": {}, "Button": {},
    "AudioButton": { "clickSound": "audio/Click" } })");
  Instantiate(original).Get<AudioButton>()->SimulateThisClick();
  AudioSystemSource* source;
  EXPECT_TRUE(Audio().TryGetExisted(&Assets::Load<AudioSystemUnit>("audio/Click"), source));
}

TEST_F(PlayedByOthersTest, AMessageIsHeardWhenItAppears) {
  ConfigCacheManager::Instance();
  Instantiate(Assets::Load<SceneObject>("ui/Toast")).FindChild("Bubble")->SetActive(true);
  RunFrames(3);
  AudioSystemSource* source;
  EXPECT_TRUE(Audio().TryGetExisted(&Assets::Load<AudioSystemUnit>("audio/Toast"), source));
}

}  // namespace
