#include "engine/animation/TimelineDirector.h"

#include <gmock/gmock.h>

#include "engine/animation/TimelineTracks.h"
#include "engine/objects/Method.h"
#include "engine/sound/AudioSource.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

std::vector<std::string> heard;
std::vector<std::string> Heard() { return std::exchange(heard, {}); }

class LateMarker : public TimelineMarker {
  FIELDS(LateMarker, TimelineMarker)
 public:
  MarkerFlags Flags() const override { return MarkerFlags::Retroactive; }
};
REGISTER(LateMarker)

class Stage : public Component, public ITimelineReceiver {
  FIELDS(Stage, Component, _light)
 public:
  void OnMarker(const TimelineMarker& marker) override {
    heard.push_back(fmt::format("{} {}", marker.Class().name, marker.Time()));
    if (stops) GetTransform().Owner().Get<TimelineDirector>()->Stop();
  }
  void Bang(const std::string& text) { heard.push_back(text); }

  float _light = 5;
  bool stops = false;
};
REGISTER(Stage)
METHOD(Stage, Bang)

class Hum : public SoundClip {
  FIELDS(Hum, SoundClip)
 public:
  double Length() const override { return 1; }
  Maker GetMaker() const override { return {}; }
};
REGISTER(Hum)

class TimelineTest : public ContentTest {
 protected:
  TimelineTest() {
    heard.clear();
    Write("up.json", R"({"class": "AnimationClip", "curves": {"Stage.light": [[0, 0], [1, 10]]}})");
    Write("flat.json", R"({"class": "AnimationClip", "curves": {"Stage.light": [[0, 4]]}})");
    Write("play.json", R"({"class": "Timeline", "length": 2, "tracks": [
      {"class": "AnimationTrack", "target": "Stage", "clips": [[0.5, "up"], [1.5, "flat", 0.2]]},
      {"class": "ActivationTrack", "target": "Curtain", "spans": [[0, 0.5], [1.5, 9]]},
      {"class": "SignalTrack", "target": "Stage", "signals": [[0, "Bang", "first"], [1, "Bang", "second"]]}],
      "markers": [{"class": "LateMarker", "time": 2}, {"class": "TimelineMarker", "time": 0.8}, {"class": "LateMarker", "time": 0.7}]})");
  }
  TimelineDirector& Make(std::string_view more = "") {
    Write("stage.json", fmt::format(R"({{"Stage": {{}}, "children": [{{"name": "Curtain"}}], "TimelineDirector":
      {{"timeline": "play", "targets": {{"Stage": "#stage", "Curtain": "#Curtain"}}{}}}}})",
                                    more));
    stage = &Instantiate(Assets::Load<Stage>("stage"));
    return *stage->Owner().Get<TimelineDirector>();
  }
  bool IsCurtainDown() const { return stage->Owner().FindChild("Curtain")->IsActive(); }

  Ref<Stage> stage;
};

TEST_F(TimelineTest, AllTracksRunSideBySide) {
  TimelineDirector& director = Make();
  RunFrames(4, 0.1);
  EXPECT_EQ(stage->_light, 5) << "before its first clip a track moves nothing";
  EXPECT_TRUE(IsCurtainDown());
  EXPECT_THAT(Heard(), testing::ElementsAre("first"));
  RunFrames(6, 0.1);
  EXPECT_NEAR(stage->_light, 5, 0.01);
  EXPECT_FALSE(IsCurtainDown());
  EXPECT_THAT(Heard(), testing::ElementsAre("LateMarker 0.7", "TimelineMarker 0.8", "second"));
  RunFrames(6, 0.1);
  EXPECT_NEAR(stage->_light, 7, 0.01) << "half way between two clips";
  RunFrames(9, 0.1);
  EXPECT_FALSE(director.IsPlaying());
  EXPECT_EQ(director.CurrentTime(), 2);
  EXPECT_EQ(stage->_light, 4);
  EXPECT_THAT(Heard(), testing::ElementsAre("LateMarker 2"));
  director.Play();
  RunFrames(1, 0.1);
  EXPECT_THAT(Heard(), testing::ElementsAre("first")) << "anew after the end";
}

TEST_F(TimelineTest, AJumpSkipsAllButRetroactiveMarkers) {
  TimelineDirector& director = Make(R"(, "playsOnStart": false)");
  director.SetCurrentTime(1.2);
  director.Play();
  RunFrames(1, 0.1);
  EXPECT_THAT(Heard(), testing::ElementsAre("LateMarker 0.7"));

  // As one mutes a track while it plays.
  const double time = director.CurrentTime();
  director.GetTimeline()->Tracks()[0]->SetMuted(true);
  director.Rebuild();
  director.SetCurrentTime(time);
  stage->_light = 1;
  RunFrames(1, 0.1);
  EXPECT_EQ(stage->_light, 1);
  EXPECT_NEAR(director.CurrentTime(), 1.4, 1e-6);
  EXPECT_THAT(Heard(), testing::ElementsAre());
}

TEST_F(TimelineTest, SoundsFollowTheTimeUntilTheirTrackIsMuted) {
  Write("hum.json", R"({"class": "Hum"})");
  Write("play.json", R"({"class": "Timeline", "length": 3, "tracks": [
    {"class": "AudioTrack", "target": "Stage", "clips": [[0.5, "hum"], [2, "hum"]]}]})");
  TimelineDirector& director = Make(R"(}, "AudioSource": {"volume": 1)");
  AudioSource& source = *stage->Owner().Get<AudioSource>();
  RunFrames(4, 0.1);
  EXPECT_FALSE(source.IsPlaying());
  RunFrames(4, 0.1);
  EXPECT_NEAR(source.Position(), 0.3, 0.06);
  director.SetCurrentTime(2.6);
  RunFrames(1, 0.1);
  EXPECT_NEAR(source.Position(), 0.7, 0.06);
  for (const bool muted : {true, false}) {
    director.GetTimeline()->Tracks()[0]->SetMuted(muted);
    director.Rebuild();
    RunFrames(1, 0.01);
    EXPECT_EQ(source.IsPlaying(), !muted);
  }
  EXPECT_NEAR(source.Position(), 0.72, 0.06);
  director.Stop();
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(TimelineTest, LoopsAndStopsFromInside) {
  TimelineDirector& director = Make(R"(, "loop": true)");
  RunFrames(1, 0.3);
  Heard();
  Time::SetMaximumDelta(10);
  RunFrames(1, 4);
  EXPECT_THAT(Heard(), testing::ElementsAre("second", "LateMarker 0.7", "TimelineMarker 0.8", "LateMarker 2", "first",
                                            "second", "LateMarker 0.7", "TimelineMarker 0.8", "LateMarker 2", "first"));
  stage->stops = true;
  RunFrames(1, 1.5);
  EXPECT_FALSE(director.IsPlaying());
  EXPECT_THAT(Heard(), testing::ElementsAre("second", "LateMarker 0.7"));
}

}  // namespace
