#include "engine/sound/AudioSource.h"
#include "engine/sound/SoundDesk.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

/// A sine whose periods fit its length, so that it may loop; or a steady level.
class ToneClip : public SoundClip {
  FIELDS(ToneClip, SoundClip)
 public:
  double Length() const override { return seconds; }
  Maker GetMaker() const override {
    return [*this] {
      std::vector<int16_t> data;
      for (int i = 0; i < int(seconds * kSoundRate); ++i)
        for (int channel = 0; channel < 2; ++channel)
          data.push_back(int16_t(std::lround(16384 * (hertz > 0 ? std::sin(i * hertz * 2 * M_PI / kSoundRate) : 1))));
      return data;
    };
  }
  double seconds = 1;
  double hertz = 0;
};
REGISTER(ToneClip)

class MixingTest : public ContentTest {
 protected:
  MixingTest() { SoundDesk::Record(heard); }
  ~MixingTest() override { SoundDesk::Close(); }

  AudioSource& AddSource(double seconds = 1, double hertz = 0) {
    ToneClip& clip = *clips.emplace_back(std::make_unique<ToneClip>());
    clip.seconds = seconds;
    clip.hertz = hertz;
    clip.PrepareNow();
    AudioSource& source = Add("source").Add<AudioSource>();
    source.SetClip(&clip);
    return source;
  }
  /// Runs for this long and gives the left side of what was heard.
  std::vector<float> Hear(double seconds) {
    heard.clear();
    RunFrames(int(std::lround(seconds * 60)));
    std::vector<float> left;
    for (size_t i = 0; i < heard.size(); i += 2) left.push_back(heard[i]);
    return left;
  }
  static float Peak(const std::vector<float>& sound, size_t from = 0) {
    float peak = 0;
    for (size_t i = from; i < sound.size(); ++i) peak = std::max(peak, std::abs(sound[i]));
    return peak;
  }
  /// The largest step from one sample to the next: a click is a large one.
  static float Step(const std::vector<float>& sound) {
    float step = 0;
    for (size_t i = 1; i < sound.size(); ++i) step = std::max(step, std::abs(sound[i] - sound[i - 1]));
    return step;
  }
  static float Level(const std::vector<float>& sound) {
    double sum = 0;
    for (const float one : sound) sum += double(one) * double(one);
    return float(std::sqrt(sum / double(sound.size())));
  }

  std::vector<float> heard;
  std::vector<std::unique_ptr<ToneClip>> clips;
};

TEST_F(MixingTest, TheSameCallsGiveTheSameSamples) {
  const auto play = [&] {
    AudioSource& source = AddSource(0.5, 440);
    source.SetLoop(true);
    source.SetPitch(1.37f);
    source.Play();
    AddSource(0.3, 100).Play();
    std::vector<float> sound = Hear(0.5);
    source.SetVolume(0.3f);
    const std::vector<float> rest = Hear(0.5);
    sound.insert(sound.end(), rest.begin(), rest.end());
    return sound;
  };
  const std::vector<float> first = play();
  Frame::Clear();
  Frame::Start(true, 0);
  Scenes::Create("Again");
  SoundDesk::Record(heard);
  EXPECT_EQ(first, play());
  EXPECT_GT(Peak(first), 0.5f);
}

TEST_F(MixingTest, TheClockMovesASourceAndItsSoundAlike) {
  AudioSource& source = AddSource(1);
  source.SetPitch(2);
  source.Play();
  EXPECT_NEAR(Hear(0.25).back(), 0.5f, 1e-3f);
  EXPECT_NEAR(source.Position(), 0.5, 1e-6);
  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_EQ(Hear(1).back(), 0);
  EXPECT_NEAR(source.Position(), 0.5, 1e-6);
  source.Unpause();
  EXPECT_TRUE(source.IsPlaying());
  const std::vector<float> rest = Hear(0.5);
  const auto sounding = std::count_if(rest.begin(), rest.end(), [](float one) { return one > 0.01f; });
  EXPECT_NEAR(double(sounding) / kSoundRate, 0.25, 0.02) << "half of the clip was left, at twice its speed";
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_EQ(source.Position(), 0);
  source.SetPitch(1);
  EXPECT_FALSE(source.IsPlaying()) << "a change does not revive what has ended";
}

TEST_F(MixingTest, NothingClicks) {
  AudioSource& source = AddSource(0.5, 220);
  source.SetLoop(true);
  source.Play();
  const float natural = Step(Hear(1.2));
  const std::vector<std::pair<const char*, std::function<void()>>> changes{
      {"pause", [&] { source.Pause(); }},
      {"unpause", [&] { source.Unpause(); }},
      {"jump", [&] { source.SetPosition(0.1234); }},
      {"volume", [&] { source.SetVolume(0.2f); }},
      {"louder", [&] { source.SetVolume(1); }},
      {"begin again", [&] { source.Play(); }},
      {"stop", [&] { source.Stop(); }},
  };
  for (const auto& [name, change] : changes) {
    change();
    EXPECT_LT(Step(Hear(0.2)), natural * 1.5f) << name;
  }
  source.Play();
  source.Pause();
  EXPECT_EQ(Peak(Hear(0.1)), 0) << "a start that is taken back in the same frame is never heard";
}

TEST_F(MixingTest, GroupsAndTheirParametersShapeTheSound) {
  Write("Mixer.json", R"({ "name": "Master", "Mixer": {}, "children": [
    { "name": "Music", "MixerGroup": { "parameters": [
      ["Volume", "Volume", 0], ["Duck", "Volume", -6.0206], ["Low", "Lowpass", 22000], ["High", "Highpass", 10],
      ["Room", "Reverb", -80]] }, "children": [{ "name": "Menu", "MixerGroup": {} }] }] })");
  auto& mixer = Assets::Load<Mixer>("Mixer");
  ASSERT_EQ(mixer.Groups().size(), 3u);
  EXPECT_EQ(mixer.Groups()[2]->Name(), "Menu");
  EXPECT_EQ(mixer.Get("Duck"), -6.0206f);
  EXPECT_EQ(mixer.Get("Nobody"), 0);

  AudioSource& source = AddSource(1, 1000);
  source.SetLoop(true);
  source.SetGroup(mixer.Groups()[2]);
  source.Play();
  const float full = Level(Hear(0.5)) * 2;
  EXPECT_NEAR(full, 0.5f / std::sqrt(2.f), 0.01f) << "two groups up, the volume is halved";
  const struct {
    const char* parameter;
    float value, level;  // what is left of the tone, of what is heard without the parameter
  } cases[] = {{"Volume", -80, 0},     {"Volume", -20, 0.1f},  {"Low", 100, 0.01f}, {"Low", 1000, 0.707f},
               {"High", 10000, 0.01f}, {"High", 1000, 0.707f}, {"Duck", 0, 2},      {"Nobody", -80, 1}};
  for (const auto& [parameter, value, level] : cases) {
    mixer.Set(parameter, value);
    Hear(0.2);  // it glides there
    EXPECT_NEAR(Level(Hear(0.5)) / full * 2, level, 0.01f) << parameter << " " << value;
    mixer.Clear(parameter);
    Hear(0.2);
  }
  EXPECT_EQ(mixer.Get("Volume"), 0);

  mixer.Set("Room", 0);
  Hear(0.5);
  source.Stop();
  Hear(0.1);
  EXPECT_GT(Peak(Hear(0.1)), 0.001f) << "the room goes on sounding";
  Hear(3);
  EXPECT_LT(Peak(Hear(0.1)), 1e-5f) << "but not for ever";
}

TEST_F(MixingTest, ManySoundsAtOnceDoNotOverflow) {
  for (int i = 0; i < 20; ++i) AddSource(1, 50).Play();
  EXPECT_LE(Peak(Hear(0.5)), 1);
}

TEST_F(MixingTest, APausedGameIsSilentAndGoesOnFromThere) {
  AudioSource& source = AddSource(1);
  source.Play();
  Hear(0.3);
  Frame::SetPaused(true);
  EXPECT_EQ(Hear(2).size(), 0u);
  EXPECT_NEAR(source.Position(), 0.3, 1e-6);
  Frame::SetPaused(false);
  EXPECT_NEAR(Hear(0.3).back(), 0.5f, 1e-3f);
  EXPECT_NEAR(source.Position(), 0.6, 1e-6);
}

TEST_F(MixingTest, WithoutAnOutputSourcesBehaveTheSame) {
  SoundDesk::Close();
  AudioSource& source = AddSource(1);
  source.Play();
  RunFrames(30);
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_NEAR(source.Position(), 0.5, 1e-6);
  SoundDesk::Record(heard);
  const std::vector<float> rest = Hear(1);
  EXPECT_NEAR(double(std::count_if(rest.begin(), rest.end(), [](float one) { return one > 0.01f; })) / kSoundRate, 0.5,
              0.02)
      << "an output that comes later joins in the middle";
  EXPECT_FALSE(source.IsPlaying());
}

namespace {
/// How often it goes through zero upwards.
float PitchOf(const std::vector<float>& sound) {
  int count = 0;
  for (size_t i = 1; i < sound.size(); ++i) count += sound[i - 1] < 0 && sound[i] >= 0;
  return float(count) * kSoundRate / float(sound.size());
}
}  // namespace

TEST_F(MixingTest, AGroupChangesHowItsSoundsSound) {
  Write("Knobs.json", R"({ "Mixer": {}, "children": [{ "name": "Group", "MixerGroup": { "parameters": [
    ["echo", "Echo", -80], ["chorus", "Chorus", -80], ["pitch", "Pitch", 1], ["distortion", "Distortion", 0]] } }] })");
  Mixer& mixer = *Assets::Load<SceneObject>("Knobs").Get<Mixer>();
  MixerGroup* group = mixer.Groups()[1];
  const auto play = [&](double seconds, double hear) {
    AudioSource& source = AddSource(seconds, 200);
    source.SetGroup(group);
    source.Play();
    return Hear(hear);
  };
  const std::vector<float> plain = play(0.2, 1);
  EXPECT_EQ(Peak(plain, size_t(0.25 * kSoundRate)), 0);

  mixer.Set("echo", -6);
  const std::vector<float> echo = play(0.2, 1);
  EXPECT_GT(Peak(echo, size_t(0.35 * kSoundRate)), 0.2f);
  EXPECT_GT(Peak(echo, size_t(0.35 * kSoundRate)), 1.5f * Peak(echo, size_t(0.68 * kSoundRate))) << "it dies away";
  mixer.Clear("echo");
  Hear(4);
  EXPECT_EQ(Peak(play(0.2, 1), size_t(0.25 * kSoundRate)), 0) << "it is forgotten";

  mixer.Set("pitch", 1.5f);
  Hear(0.5);
  const std::vector<float> high = play(0.6, 0.5);
  EXPECT_NEAR(PitchOf(high), 300, 15);
  mixer.Clear("pitch");
  Hear(0.5);

  mixer.Set("distortion", 0.5f);
  Hear(0.5);
  const std::vector<float> rough = play(0.6, 0.5);
  EXPECT_GT(Level(rough) / Peak(rough), 0.85f) << "a sine is nearly a square now";
  mixer.Clear("distortion");

  mixer.Set("chorus", 0);
  EXPECT_GT(Peak(play(0.6, 0.5)), 0.55f) << "several voices";
}

}  // namespace
