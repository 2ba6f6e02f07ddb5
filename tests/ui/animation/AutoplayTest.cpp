/*
 * Plays scale animations frame by frame and compares the course of the size with an expected
 * string of digits. Each digit is the scale in quarters at the end of a quarter of a second, so 0
 * is gone, 2 is half and 4 is full size. The tests cover players that start with a screen, a
 * progress element that reacts to changes, an endless idle motion and children that follow one
 * another. Frames are a quarter of a second long and plays half a second, so each play passes
 * through its middle and its end.
 */
#include "tests/Allocations.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/animation/DynamicAutoplay.h"
#include "ui/animation/kinds/Children.h"

using namespace game;

namespace {

/// Half a second there, and half a second back.
class AutoplayTest : public WidgetsTest {
 protected:
  // The component under test, the sequence and the element sit on one object, which is why the
  // fields can name "#Player" as the sequence. The fields are pasted into "autoplayInfo" as bare
  // JSON members.
  SceneObject& MakePlayer(std::string_view component, std::string_view fields) {
    return Make(
        fmt::format(R"({{ "name": "Player", "{}": {{ "autoplayInfo": {{ {} }} }}, "DynamicUiElementsSequence": {{}},
      "DynamicUiElement": {{ "animationsSettings": [{{ "class": "Scale", "duration": 0.5 }}] }} }})",
                    component, fields));
  }
  /// The size at the end of each quarter of a second, in quarters.
  static std::string Watch(const SceneObject& object, int quarters) {
    std::string sizes;
    while (quarters-- > 0) {
      RunFrames(1, 0.25);
      // Rounding keeps one digit per frame and hides small float errors; a scale of 0.5 gives "2".
      sizes += std::to_string(std::lround(object.GetTransform().LocalScale().x * 4));
    }
    return sizes;
  }
};

TEST_F(AutoplayTest, PlaysOnceOrOnAndOnWhileItsScreenIsShown) {
  // A single play stops at 4, and a ping-pong without a loop stops back at 0. A plain loop never
  // shows a 4, since the frame that reaches the end already stands at the start of the next round.
  // Without a sequence nothing plays and the object keeps its own size.
  const std::map<std::string, std::string> plays{
      {R"("sequence": "#Player")", "2444444"},
      {R"("sequence": "#Player", "isPingPong": true)", "2420000"},
      {R"("sequence": "#Player", "isLoop": true)", "2020202"},
      {R"("sequence": "#Player", "isLoop": true, "isPingPong": true)", "2420242"},
      {R"("isLoop": true)", "4444444"},
  };
  for (const auto& [fields, sizes] : plays) {
    SCOPED_TRACE(fields);
    SceneObject& object = MakePlayer("DynamicAutoPlayScreen", fields);
    auto& player = *object.Get<DynamicAutoPlayScreen>();
    static_cast<IScreenComponent&>(player).Create(nullptr);
    player.Show();
    EXPECT_EQ(Watch(object, 7), sizes);
    player.Hide();
    // Hide may leave the object at whatever size it has reached; what counts is that the size no
    // longer changes afterwards.
    const std::string stopped = Watch(object, 1);
    EXPECT_EQ(Watch(object, 3), stopped + stopped + stopped);
  }
}

TEST_F(AutoplayTest, ProgressStirsOnceForAllChangesDuringItsPlay) {
  SceneObject& object = MakePlayer("DynamicProgressUiElement", R"("sequence": "#Player")");
  auto& progress = *object.Get<DynamicProgressUiElement>();
  progress.Create();
  for (int change = 0; change < 2; ++change) {
    progress.ApplyProgress(0.1f);
    EXPECT_EQ(Watch(object, 1), "2");
    // This change comes in the middle of the play and must not restart it. The play then ends on
    // time and reads "44", where a restart would read "24". The second round shows that a change
    // after the end does start a new play.
    progress.ApplyProgress(0.2f);
    EXPECT_EQ(Watch(object, 2), "44");
  }
}

TEST_F(AutoplayTest, AnIdleMotionWithoutEndCostsNoMemory) {
  SceneObject& object = Make(R"({ "name": "Idle", "rect": {}, "DynamicUiElementsSequence": {},
    "DynamicAutoPlayScreen": { "autoplayInfo": { "sequence": "#Idle" } },
    "DynamicUiElement": { "showLoopsCount": -1, "animationsSettings": [
      { "class": "Scale", "startValue": 1, "endValue": 2, "duration": 0.5, "curve": [[0, 0], [0.5, 1], [1, 0]] },
      { "class": "LocalRotation", "endValue": [0, 0, 90], "duration": 0.5, "sequenceType": "Successively" }] } })");
  auto& player = *object.Get<DynamicAutoPlayScreen>();
  static_cast<IScreenComponent&>(player).Create(nullptr);
  player.Show();
  // The curve peaks in the middle, so the scale reads 8 after a quarter and 4 after a half. The
  // rotation then takes the other half second, in which the size rests: "8444" per round, three
  // rounds in all.
  EXPECT_EQ(Watch(object, 12), "844484448444");
  // The count starts after three full rounds, so whatever is allocated at the start of the play or
  // in its first rounds is not held against the steady motion.
  const size_t before = AllocationCount();
  RunFrames(200);
  EXPECT_EQ(AllocationCount() - before, 0u);
  player.Hide();
}

TEST_F(AutoplayTest, ChildrenComeOneAfterAnother) {
  constexpr std::string_view kChild =
      R"("ChildrenTweenContainer": { "dynamic": "#Self" }, "DynamicUiElementsSequence": {},
    "DynamicUiElement": { "animationsSettings": [{ "class": "Scale", "duration": 0.5 }] })";
  std::string children;
  for (const char* name : {"a", "b", "c"}) {
    std::string child(kChild);
    // The container of each child refers to the child itself, so the placeholder after "#" is
    // replaced by its name; 4 is the length of "Self".
    child.replace(child.find("Self"), 4, name);
    children += fmt::format(R"({}{{ "name": "{}", {} }})", children.empty() ? "" : ", ", name, child);
  }
  const auto watch = [](const SceneObject& root, int quarters) {
    std::string sizes;
    while (quarters-- > 0) {
      RunFrames(1, 0.25);
      for (int i = 0; i < 3; ++i)
        sizes += std::to_string(std::lround(root.Child(i)->GetTransform().LocalScale().x * 4));
      sizes += quarters ? " " : "";
    }
    return sizes;
  };
  // The first string is for showing, the second for hiding, with one group of three digits per
  // quarter of a second. With a delay of 0.25 the children overlap: when "a" is full, "b" is half
  // and "c" has not begun, which reads "420". In a row each waits for the one before, so three
  // halves take six groups. Hiding begins with the first child too.
  const std::map<std::string, std::array<std::string, 2>> plays{
      {R"("childrenDelayBetween": 0.25)", {"200 420 442 444", "244 024 002 000"}},
      {R"("childrenSequenceType": "Successively")", {"200 400 420 440 442 444", "244 044 024 004 002 000"}},
      {R"("childrenSequenceType": "None")", {"222 444", "222 000"}},
  };
  for (const auto& [fields, sizes] : plays) {
    SCOPED_TRACE(fields);
    SceneObject& root = Make(fmt::format(
        R"({{ "DynamicUiElement": {{ "animationsSettings": [{{ "class": "ChildrenTweenSettings", {} }}] }}, "children": [{}] }})",
        fields, children));
    auto& element = *root.Get<DynamicUiElement>();
    int ended = 0;
    for (const bool isShow : {true, false}) {
      const std::string& expected = sizes[isShow ? 0 : 1];
      using enum AnimationTargetValueType;
      element.StartAnimation(isShow ? Start : Target, isShow ? Target : Start, {&owner, [&] { ++ended; }});
      // A group takes three digits and a blank, except for the last one, so 15 characters make (15
      // + 1) / 4 = 4 quarters.
      EXPECT_EQ(watch(root, int(expected.size() + 1) / 4), expected);
    }
    EXPECT_EQ(ended, 2);
  }
}

}  // namespace
