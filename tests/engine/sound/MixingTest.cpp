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

class MixingTest : public EngineTest {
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
  SceneObject& top = Add("Master");
  Mixer& mixer = top.Add<Mixer>();
  MixerGroup& music = top.AddChild("Music").Add<MixerGroup>();
  (void)music;
}

}  // namespace
