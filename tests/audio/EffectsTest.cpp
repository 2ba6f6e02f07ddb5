/*
 * Checks what is laid over the mixer and over single sounds: parameters that several effects want
 * at once, timed fades, filters, the silencing of a group and volume by distance. Most configs are
 * read from JSON, applied and reset through AudioUtils, and judged by mixer or source values after
 * a counted number of frames. Sixty frames make one second, so a frame count says how far a fade
 * must have come. The distance tests place copies of a chest around a stage whose middle is the
 * origin.
 */
#include "audio/Sound3dSfxSource.h"
#include "audio/effects/AudioEffectsConfig.h"
#include "core/config/GameContainer.h"
#include "tests/audio/AudioTest.h"

using namespace game;

namespace {

using AudioEffectsTest = AudioTest;

TEST_F(AudioEffectsTest, WhoLetsGoLeavesInForceWhatOthersWant) {
  const auto lowpass = [](float hertz) {
    EffectParameter effect;
    effect.Parameter.ParameterName = "MusicLowpass";
    effect.Parameter.Value = hertz;
    effect.Parameter.Range = {10, 22000};
    return effect;
  };
  const EffectParameter water = lowpass(500), wall = lowpass(11005);
  const auto cutoff = [] { return Mixer().Get("MusicLowpass"); };
  Audio().ApplyEffect(water, false);
  EXPECT_NEAR(cutoff(), 500, 0.1f);
  Audio().ApplyEffect(wall, false);
  // Each value counts as its share of the range 10 to 22000, and the shares are multiplied. Water
  // is 490/21990, wall is 0.5, and the product of about 0.0111 lies 245 above the minimum, at 255.
  EXPECT_NEAR(cutoff(), 255, 0.1f);
  Audio().ResetEffect(water, false);
  // With water gone the share of wall alone is left, 0.5 of the range. With no effect left the
  // parameter returns to the top, 22000.
  EXPECT_NEAR(cutoff(), 11005, 0.1f);
  Audio().ResetAllEffects();
  EXPECT_EQ(cutoff(), 22000);
}

TEST_F(AudioEffectsTest, FadesBeginWhereTheMixerStandsAndRunInRealTime) {
  EffectParameter duck;
  duck.Parameter.ParameterName = "MusicDuck";
  duck.Parameter.Value = -20;
  duck.Parameter.Range.Min = -80;
  duck.ApplyInfo.Duration = 1;
  const auto level = [] { return Mixer().Get("MusicDuck"); };
  int arrived = 0;
  const Callback<> arrive(&owner, [&] { ++arrived; });
  // Game time stands still from here on, so a fade that followed the scaled time would never
  // arrive.
  Time::SetScale(0);
  Audio().ApplyEffect(duck, false, arrive);
  // One frame of a one-second fade moves the level by about 0.33 dB, so a value near 0 shows that
  // the fade started from what the mixer held.
  RunFrames(1);
  EXPECT_NEAR(level(), 0, 0.5f);
  RunFrames(30);
  EXPECT_NEAR(level(), -10, 0.5f);
  EXPECT_EQ(arrived, 0);
  // This makes 62 frames, two more than the fade needs, so the arrival does not hang on rounding.
  RunFrames(31);
  EXPECT_NEAR(level(), -20, 0.01f);
  EXPECT_EQ(arrived, 1);
  // Only ApplyInfo was given a duration, so the reset arrives at once and calls back without a
  // frame being run.
  Audio().ResetEffect(duck, false, arrive);
  EXPECT_NEAR(level(), 0, 0.01f);
  Audio().ApplyEffect(duck, true, arrive);
  EXPECT_NEAR(level(), -20, 0.01f) << "a forced change does not fade";
  EXPECT_EQ(arrived, 3);

  duck.Parameter.ParameterName = AudioParameter::Empty;
  Audio().ApplyEffect(duck, false, arrive);
  EXPECT_EQ(arrived, 4) << "what waits for the end goes on also without a parameter";
}

TEST_F(AudioEffectsTest, AFilterTurnsAllItsParameters) {
  auto& config = Read<AudioEffectsConfig>(R"({ "class": "AudioEffectsConfig", "effects": [
    { "class": "LowpassAudioEffectExt",
      "cutoffFreq": { "parameter": { "parameterName": "MusicLowpass", "value": 700 } },
      "resonance": { "parameter": { "parameterName": "SfxLowpass", "value": 900 } } }] })");
  AudioUtils::Apply(&config, false);
  EXPECT_NEAR(Mixer().Get("MusicLowpass"), 700, 0.1f);
  EXPECT_NEAR(Mixer().Get("SfxLowpass"), 900, 0.1f);
  AudioUtils::Reset(&config, false);
  EXPECT_EQ(Mixer().Get("MusicLowpass"), 22000);
  EXPECT_EQ(Mixer().Get("SfxLowpass"), 22000);
}

TEST_F(AudioEffectsTest, AGroupIsSilencedAfterItsFadeAndBackBeforeIt) {
  auto& config = Read<AudioEffectsConfig>(R"({ "class": "AudioEffectsConfig", "effects": [
    { "class": "SwitchActiveGroupAudioEffectExt", "mixerGroup": "sounds/Mixer#Music", "volumeInfo": {
      "parameter": { "parameterName": "MusicDuck", "range": [-80, 0] },
      "applyInfo": { "duration": 0.5 }, "resetInfo": { "duration": 0.5 } } }] })");
  const GroupContainer& music = *Audio().Groups().at(Group("Music"));
  AudioUtils::Apply(&config, false);
  // 15 frames are half of the 0.5 second fade. The group has to stay enabled until the end, or the
  // fade would be cut off unheard.
  RunFrames(15);
  EXPECT_TRUE(music.IsAudioEnabled());
  RunFrames(20);
  EXPECT_FALSE(music.IsAudioEnabled());
  EXPECT_NEAR(Mixer().Get("MusicDuck"), -80, 0.01f);
  AudioUtils::Reset(&config, false);
  // Checked before another frame runs: the group must be on first, since the rising level could
  // not be heard in a silent group.
  EXPECT_TRUE(music.IsAudioEnabled());
  RunFrames(15);
  // Half way from -80 to 0. One frame moves the level by about 2.7 dB, so the tolerance of 4
  // allows for one frame more or less.
  EXPECT_NEAR(Mixer().Get("MusicDuck"), -40, 4);
  RunFrames(20);
  EXPECT_NEAR(Mixer().Get("MusicDuck"), 0, 0.01f);
}

TEST_F(AudioEffectsTest, OneSoundFadesAwayPausesAndComesBack) {
  auto& config = Read<AudioEffectsConfig>(R"({ "class": "AudioEffectsConfig", "effects": [
    { "class": "Unit_VolumeEffectExt", "key": "Unit", "unit": "audio/MenuMusic", "finalSwitchType": "Temporary",
      "applyData": { "value": 0, "playSetup": { "duration": 0.5 } }, "resetData": { "value": 1 } }] })");
  AudioSystemSource& source = *Audio().Play(&Assets::Load<AudioSystemUnit>("audio/MenuMusic"));
  AudioUtils::Apply(&config, false);
  RunFrames(15);
  EXPECT_NEAR(source.Sound().Volume(), 0.5f, 0.05f);
  // The fade ends 0.5 seconds into the tune and pauses it there. The frames left over do not move
  // the position, which is why it is still near 0.5 after the reset.
  RunFrames(45);
  EXPECT_FALSE(source.IsPlaying());
  AudioUtils::Reset(&config, false);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_NEAR(source.Sound().Position(), 0.5, 0.05);
  RunFrames(2);
  EXPECT_EQ(source.Sound().Volume(), 1);
}

/// A stage whose middle is the origin.
class OriginStage : public GameContainer {
  FIELDS(OriginStage, GameContainer)
 public:
  Transform* PlayableGameCenterPoint() const override { return &GetTransform(); }
};
REGISTER(OriginStage)

class DistanceTest : public AudioTest {
 protected:
  DistanceTest() { Add("Stage").Add<OriginStage>().CreateInitializeEntity(); }
  // The text in more is put behind the last field of Sound3dSfxSource, so it must begin with a
  // comma. The doubled braces are how fmt writes a single one. The collider's radius of 10 is the
  // distance at which the sound reaches silence.
  Sound3dSfxSource& Place(float x, const char* more = "") {
    SceneObject& original = Read<SceneObject>(fmt::format(
        R"({{ "name": "Chest", "SphereCollider": {{ "radius": 10 }}, "Sound3dSfxSource": {{
          "sound": "audio/ChestOpen", "sourceCollider": "#Chest"{} }} }})",
        more));
    return *Instantiate(original, {x, 0, 0}, {1, 0, 0, 0}).Get<Sound3dSfxSource>();
  }
  static AudioSystemSource* Heard() {
    AudioSystemSource* source;
    Audio().TryGetExisted(&Assets::Load<AudioSystemUnit>("audio/ChestOpen"), source);
    return source;
  }
};

TEST_F(DistanceTest, FartherIsQuieter) {
  // The volume is 1 - distance / 10, so 4 gives 0.6, and it stays at 0 beyond the radius. A chest
  // out of earshot plays on in silence, so moving it to 5 makes it heard at 0.5 after one frame.
  for (const auto& [distance, volume] : {std::pair{0.f, 1.f}, {4.f, 0.6f}, {10.f, 0.f}, {30.f, 0.f}}) {
    Sound3dSfxSource& chest = Place(distance);
    chest.Play();
    EXPECT_NEAR(Heard()->Sound().Volume(), volume, 0.001f);
    EXPECT_TRUE(chest.IsPlaying());
    chest.GetTransform().SetPosition({5, 0, 0});
    RunFrames();
    EXPECT_NEAR(Heard()->Sound().Volume(), 0.5f, 0.001f);
    chest.Stop();
    EXPECT_FALSE(Heard());
  }
}

TEST_F(DistanceTest, ASoundOutlivesItsPlaceUnlessToldOtherwise) {
  Sound3dSfxSource& chest = Place(5);
  chest.Play();
  chest.Owner().SetActive(false);
  EXPECT_TRUE(Heard());
  // Both chests play the same unit, so the first sound has to end here or Heard would find it in
  // the last check.
  Audio().Stop(Heard());
  Sound3dSfxSource& fuse = Place(5, R"(, "disableType": "Stop")");
  fuse.Play();
  fuse.Owner().SetActive(false);
  EXPECT_FALSE(Heard());
}

TEST_F(DistanceTest, TheEndOfOneSoundLeavesTheOthersAlone) {
  Sound3dSfxSource& first = Place(0);
  Sound3dSfxSource& second = Place(0);
  first.Play();
  RunFrames(30);
  second.Play();
  const int frames = int(Assets::Load<SoundClip>("sounds/ChestOpen").Length() * 60);
  // The first sound has now run 15 frames longer than the clip, and the second still has about 15
  // to go. Both use the same clip, so an end noticed by unit instead of by source would stop both.
  RunFrames(frames - 15);
  EXPECT_FALSE(first.IsPlaying());
  EXPECT_TRUE(second.IsPlaying());
}

}  // namespace
