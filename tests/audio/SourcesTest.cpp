/*
 * Checks how units get sources and lose them: overlapping one-shots, loops that keep their source,
 * fades on stopping, refused plays and groups that are silenced by request. A request carries a
 * key, and a group is heard once no request holds it or the group above it. Positions and volumes
 * are compared after counted frames, sixty to a second. The last test shows that a repeated play,
 * once warmed up, takes no memory from the heap.
 */
#include "tests/Allocations.h"
#include "tests/audio/AudioTest.h"

using namespace game;

namespace {

class SourcesTest : public AudioTest {
 protected:
  // The key stands for whoever asks. A request with isActive false holds the group silent until
  // the same key asks again with true.
  static void Switch(const char* group, int32_t key, bool isActive, GroupSwitchType type = GroupSwitchType::Temporary) {
    Audio().SwitchMixerGroup(Group(group), {key, isActive, type});
  }
};

TEST_F(SourcesTest, OneShotsOverlapAndLoopsStartOver) {
  AudioSystemUnit& shot = MakeUnit();
  AudioSystemSource* first = Audio().Play(&shot);
  EXPECT_NE(Audio().Play(&shot), first);
  RunFrames(60);
  EXPECT_EQ(Audio().Play(&shot), first) << "free sources are taken in order";

  AudioSystemUnit& loop = MakeLoop();
  AudioSystemSource* music = Audio().Play(&loop);
  RunFrames(30);
  EXPECT_EQ(Audio().Play(&loop), music);
  // Play on a running loop keeps the source but starts the tune over, so the 30 frames before do
  // not count. PlayExisted further down leaves the position running.
  EXPECT_LT(music->Sound().Position(), 0.1);
  RunFrames(30);
  EXPECT_EQ(Audio().PlayExisted(&loop), music);
  EXPECT_GT(music->Sound().Position(), 0.4) << "a source that plays already is left alone";
}

TEST_F(SourcesTest, ATuneThatStillFadesOutGoesOn) {
  AudioSystemUnit& loop = MakeLoop();
  loop.IsSaveStop = true;
  AudioSystemSource* music = AudioUtils::PlayOn(&loop);
  RunFrames(60);
  AudioUtils::Stop(&loop);
  RunFrames(5);
  EXPECT_EQ(AudioUtils::PlayOn(&loop), music);
  // The position runs on during the fade: 60 + 5 frames are 65/60, about 1.08 seconds. After 60
  // more it is 2.08, so PlayOn did not start over.
  EXPECT_NEAR(music->Sound().Position(), 1.08, 0.03);
  RunFrames(60);
  EXPECT_EQ(music->Sound().Volume(), 1);
  EXPECT_NEAR(music->Sound().Position(), 2.08, 0.03);
  AudioUtils::Stop(&loop);
  // Long enough for the fade to end, so the next PlayOn finds nothing to carry on with.
  RunFrames(60);
  AudioUtils::PlayOn(&loop);
  EXPECT_EQ(music->Sound().Position(), 0) << "what has ended begins anew";
}

TEST_F(SourcesTest, WhatCannotPlaySaysWhy) {
  AudioPlayResult result;
  AudioSystemUnit& unit = MakeUnit();
  const auto play = [&](AudioSystemUnit* played) { return Audio().Play(played, result); };
  EXPECT_EQ(play(nullptr), nullptr);
  EXPECT_EQ(result, AudioPlayResult::EmptyUnit);
  EXPECT_TRUE(play(&unit));
  EXPECT_EQ(result, AudioPlayResult::Success);
  unit.Pause = 1;
  EXPECT_TRUE(play(&unit));
  // The play just before started the pause, and this one falls into it within the same frame. It
  // is refused with None, which names no further reason.
  EXPECT_EQ(play(&unit), nullptr);
  EXPECT_EQ(result, AudioPlayResult::None);
  unit.Pause = 0;
  Switch("Ui", 5, false);
  EXPECT_EQ(play(&unit), nullptr);
  EXPECT_EQ(result, AudioPlayResult::DisableGroup);
  unit.DisabledPlayType = DisabledGroupPlayType::Default;
  // The group is still silenced. With this play type a source is returned all the same, yet the
  // result stays DisableGroup, so a caller cannot tell from the result alone whether a source was
  // given.
  EXPECT_TRUE(play(&unit));
  EXPECT_EQ(result, AudioPlayResult::DisableGroup);
  unit.Clips.clear();
  EXPECT_EQ(play(&unit), nullptr);
  // Ui is still silenced here, so the missing clips are reported ahead of the group.
  EXPECT_EQ(result, AudioPlayResult::EmptyUnit);
  unit.MixerGroup = nullptr;
  EXPECT_EQ(play(&unit), nullptr);
}

TEST_F(SourcesTest, SilencedSoundsWaitAndComeBack) {
  struct Case {
    const char* what;
    std::vector<GroupSwitchType> blocks;
    bool goesOn;  // from where it was; else from the start
  };
  using enum GroupSwitchType;
  // A temporary block pauses the loop and a full one makes it start over. When both come under one
  // key, the full one decides.
  for (const Case& one : {Case{"for a while", {Temporary}, true}, Case{"for good", {Full}, false},
                          Case{"for a while, then for good", {Temporary, Full}, false}}) {
    SCOPED_TRACE(one.what);
    AudioSystemSource& source = *Audio().Play(&MakeLoop());
    RunFrames(60);
    for (const GroupSwitchType type : one.blocks) Switch("Sfx", 7, false, type);  // the group above
    EXPECT_FALSE(source.IsPlaying());
    EXPECT_FALSE(source.IsFree()) << "it keeps its sound";
    RunFrames(60);
    Switch("Sfx", 7, true);
    EXPECT_TRUE(source.IsPlaying());
    // The loop had played 60 frames, one second. Another 60 passed in silence and must not count,
    // or the position would be near 2.
    EXPECT_NEAR(source.Sound().Position(), one.goesOn ? 1 : 0, 0.05);
  }
}

TEST_F(SourcesTest, AGroupIsHeardWhenTheLastRequestIsGone) {
  GroupContainer& ui = *Audio().Groups().at(Group("Ui"));
  Switch("Sfx", 1, false);
  Switch("Sfx", 1, false);
  Switch("Ui", 2, false);
  Switch("Ui", 2, true);
  EXPECT_FALSE(ui.IsAudioEnabled()) << "the group above is still silenced";
  // Key 9 never asked for silence, so letting go with it must change nothing.
  Switch("Ui", 9, true, GroupSwitchType::None);
  Switch("Sfx", 1, true);
  EXPECT_TRUE(ui.IsAudioEnabled()) << "the same request twice counts once";

  Audio().SwitchSessionActivity(false);
  Audio().GetEntity(Group("Sfx"))->SetIsAudioEnabled(false);
  Audio().SwitchSessionActivity(true);
  // The end of the session pause takes back just its own request. Ui lies below Sfx and stays
  // silent with it, while Music returns.
  EXPECT_FALSE(ui.IsAudioEnabled()) << "a channel that was switched off during an advert stays off";
  EXPECT_TRUE(Audio().Groups().at(Group("Music"))->IsAudioEnabled());
}

TEST_F(SourcesTest, StopFadesOutWhereTheSoundAsksForIt) {
  AudioSystemUnit& loop = MakeLoop();
  loop.IsSaveStop = true;
  loop.Volume = 0.5f;
  AudioSystemSource& source = *Audio().Play(&loop);
  Time::SetScale(0);  // real time counts
  Audio().Stop(&loop);
  RunFrames(6);
  EXPECT_NEAR(source.Sound().Volume(), 0.25f, 0.06f);
  EXPECT_FALSE(source.IsFree());
  // A second Stop must not begin the fade anew. About half was done after 6 frames, so 14 in all
  // are enough, while a fresh fade would still be running.
  Audio().Stop(&loop);
  RunFrames(8);
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_TRUE(source.IsFree());

  EXPECT_EQ(Audio().Play(&loop), &source);
  EXPECT_EQ(source.Sound().Volume(), 0.5f) << "the next sound is heard in full";
  Audio().Stop(&loop);
  Switch("Ui", 3, false);
  EXPECT_FALSE(source.IsPlaying()) << "silence does not wait for a fade";
  Switch("Ui", 3, true);
  EXPECT_FALSE(source.IsPlaying()) << "and what was stopped does not come back";
}

TEST_F(SourcesTest, PitchClimbsWithQuickPlaysAndFallsBack) {
  AudioSystemUnit& coin = MakeUnit();
  coin.HasPitch = true;
  coin.PitchStartValue = 1;
  const auto play = [&] { return Audio().Play(&coin)->Sound().Pitch(); };
  // Each play climbs by 0.5 before it sounds, so the first is heard at 1.5 although the start
  // value is 1.
  EXPECT_EQ(play(), 1.5f);
  EXPECT_EQ(play(), 2);
  RunFrames(30);
  // The pitch falls by 1 per second: 30 frames take it from 2 to 1.5. The next 40 would lead below
  // the start value, but it stops at 1, and the play after that is 1.5 again.
  EXPECT_NEAR(coin.PitchValue(), 1.5f, 0.01f);
  RunFrames(40);
  EXPECT_EQ(play(), 1.5f);
  for (int i = 0; i < 9; ++i) play();
  // Eleven climbs of 0.5 from 1 would give 6.5, so the pitch is held at 4.
  EXPECT_EQ(play(), 4);

  Restart();
  EXPECT_EQ(play(), 1.5f) << "a new run begins at the start";
}

TEST_F(SourcesTest, SteadyFramesAndPlaysAllocateNothing) {
  AudioSystemUnit& coin = MakeUnit();
  coin.HasPitch = true;
  const auto round = [&] {
    Audio().Play(&coin);
    RunFrames(60);
  };
  // The first rounds create the sources and let containers grow. What the third allocates would be
  // allocated on each later play too.
  round();
  round();
  const size_t before = AllocationCount();
  round();
  EXPECT_EQ(AllocationCount(), before);
}

}  // namespace
