/*
 * Checks when animated UI elements, groups of them and show/hide pairs start, end and call back. A
 * made-up tween kind writes down when each of its marks first moves, and callbacks add their text
 * to a shared list, so the tests can compare times and order. Time moves in frames of a hundredth
 * of a second through the fixture, which keeps its own clock. The tests climb from entries within
 * one element to groups and then to pairs of groups, ending with callbacks that interfere with the
 * play and a long run that looks for leftover objects.
 */
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "tests/Fixture.h"
#include "ui/animation/DynamicShowHideUiElementsSequence.h"

namespace {

using namespace game;

constexpr auto kShown = AnimationTargetValueType::Target;
constexpr auto kHidden = AnimationTargetValueType::Start;

/// Notes when its change begins and ends; the value is where the play stands.
class MarkTweenSettings : public UiTweenSettings {
  // The JSON of the tests names this kind "Mark" and the field "mark", although the class is
  // registered under a longer name and the field has a capital.
  FIELDS(MarkTweenSettings, UiTweenSettings, Mark)
 public:
  std::string Mark;
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};
REGISTER_AS(MarkTweenSettings, "MarkUiTweenSettings")

std::vector<std::string> told;
std::map<std::string, double> began;  // seconds of real time since the test's start
// Advanced by ElementsTest::Run alone; frames run in another way do not move it.
double now = 0;

// Setting the end value by force changes the value without touching the list of beginnings, so a
// mark in that list proves that a tween has really played.
class MarkTween : public UiAnimationTween<MarkTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  float value = -1;
  void ForceSetTargetValue(AnimationTargetValueType direction) override { value = direction == kShown ? 1 : 0; }

 protected:
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    const float from = direction == kShown ? 0 : 1;
    return Tween::Between(this, from, 1 - from, seconds, [this](float at) {
      // Called on every step, but try_emplace keeps the first time, so a mark holds its beginning
      // even when it moves on or loops. Entries without a mark share the empty key.
      began.try_emplace(KindSettings().Mark, now);
      value = at;
    });
  }
};
// Stands below MarkTween because making one needs the complete class.
std::unique_ptr<UiAnimationTweenBase> MarkTweenSettings::TweenImplementation() {
  return std::make_unique<MarkTween>(*this);
}

class ElementsTest : public ContentTest {
 protected:
  // The notes are globals and outlive a test, so each one starts by emptying them.
  ElementsTest() {
    told.clear();
    began.clear();
    now = 0;
  }
  // Each call overwrites the same file before loading it, so a test may build several different
  // things in a row.
  SceneObject& Make(std::string_view json) {
    Write("thing.json", json);
    return Instantiate(Assets::Load<SceneObject>("thing"));
  }
  void Run(double seconds) {
    // Rounded rather than cut: 0.57 * 100 comes out just below 57 as a double and would lose a
    // frame.
    for (int frames = int(std::lround(seconds * 100)); frames > 0; --frames) {
      RunFrames(1, 0.01);
      // The clock moves on after the frame, so whatever happens within a frame is noted with the
      // time at which that frame began.
      now += 0.01;
    }
  }
  // The text is captured by value, as the callback may run long after the caller's string is gone.
  Callback<> Note(std::string text) {
    return {&_listener, [text] { told.push_back(text); }};
  }
  // Owner of the noted callbacks. It belongs to the fixture and not to the animated object, so it
  // is still there when a test destroys that object.
  Object _listener;
};

// One case: the entries as JSON, the direction to play, the expected beginning of each mark and
// the moment of the final callback, both in seconds after the start. A mark missing from the
// starts must not play at all.
struct Timing {
  const char* name;
  const char* entries;
  AnimationTargetValueType direction;
  std::map<std::string, double> starts;
  double end;
};
class EntriesTest : public ElementsTest, public testing::WithParamInterface<Timing> {};

TEST_P(EntriesTest, StartAndEndInTime) {
  DynamicUiElement& element =
      *Make(fmt::format(R"({{"DynamicUiElement": {{"animationsSettings": [{}]}}}})", GetParam().entries))
           .Get<DynamicUiElement>();
  double end = -1;
  Run(0.05);
  // The clock is set back right before the play, so the expected times count from the call of
  // Animate and not from the creation of the element.
  now = 0;
  element.Animate(GetParam().direction, {&element, [&] { end = now; }});
  // Stops at the callback or after five seconds, well beyond the longest case of 1.7. If the
  // callback never comes, the end stays at -1 and the check below fails.
  for (int i = 0; i < 500 && end < 0; ++i) Run(0.01);
  for (const auto& [mark, start] : GetParam().starts) {
    ASSERT_TRUE(began.contains(mark)) << mark;
    // The tolerance allows for two frames of a hundredth of a second.
    EXPECT_NEAR(began[mark], start, 0.021) << mark;
  }
  // Catches entries that played although they should have been left out.
  EXPECT_EQ(began.size(), GetParam().starts.size());
  EXPECT_NEAR(end, GetParam().end, 0.021);
  EXPECT_FALSE(element.IsRunning());
}

// Side by side, delays add up from entry to entry: 0, 0.1, 0.2, and the last ends at 0.2 + 0.5 =
// 0.7. In a row each delay counts from the end of the entry before: 0.5 + 0.1 = 0.6, then 0.6 +
// 0.5 + 0.1 = 1.2. An unset ease drops an entry in its own direction only, so "b" still shows. On
// the way back "a" uses its hide times, while "b" has none and falls back on 0.5 and 0.1, ending
// at 0.6.
INSTANTIATE_TEST_SUITE_P(
    , EntriesTest,
    testing::Values(
        Timing{"None", "", kShown, {}, 0},
        Timing{"SideBySide",
               R"({"class": "Mark", "mark": "a", "duration": 0.2}, {"class": "Mark", "mark": "b", "duration": 0.3})",
               kShown,
               {{"a", 0}, {"b", 0}},
               0.3},
        Timing{"OneAfterAnother",
               R"({"class": "Mark", "mark": "a", "duration": 0.2, "sequenceType": "Successively"},
                  {"class": "Mark", "mark": "b", "duration": 0.3, "sequenceType": "Successively"})",
               kShown,
               {{"a", 0}, {"b", 0.2}},
               0.5},
        Timing{"DelaysSideBySideAddUp",
               R"({"class": "Mark", "mark": "a", "duration": 0.5},
                  {"class": "Mark", "mark": "b", "duration": 0.5, "delay": 0.1},
                  {"class": "Mark", "mark": "c", "duration": 0.5, "delay": 0.1})",
               kShown,
               {{"a", 0}, {"b", 0.1}, {"c", 0.2}},
               0.7},
        Timing{"DelaysInARowWaitForTheEnd",
               R"({"class": "Mark", "mark": "a", "duration": 0.5, "sequenceType": "Successively"},
                  {"class": "Mark", "mark": "b", "duration": 0.5, "delay": 0.1, "sequenceType": "Successively"},
                  {"class": "Mark", "mark": "c", "duration": 0.5, "delay": 0.1, "sequenceType": "Successively"})",
               kShown,
               {{"a", 0}, {"b", 0.6}, {"c", 1.2}},
               1.7},
        Timing{"AnUnsetEaseLeavesADirectionOut",
               R"({"class": "Mark", "mark": "a", "duration": 0.5, "ease": "Unset"},
                  {"class": "Mark", "mark": "b", "duration": 0.2, "hideEase": "Unset"},
                  {"class": "Mark", "mark": "c", "duration": 0.2, "sequenceType": "None"})",
               kShown,
               {{"b", 0}},
               0.2},
        Timing{"TheWayBackHasItsOwnTimes",
               R"({"class": "Mark", "mark": "a", "duration": 0.5, "hideDuration": 0.2, "delay": 1, "hideDelay": 0},
                  {"class": "Mark", "mark": "b", "duration": 0.5, "delay": 0.1})",
               kHidden,
               {{"a", 0}, {"b", 0.1}},
               0.6}),
    [](const auto& info) { return std::string(info.param.name); });

TEST_F(ElementsTest, LoopsAndTimeScaleOfAnElement) {
  // Seconds the element should run for a tween of 0.2. Zero loops count as one, half the time
  // scale doubles the time, and a scale as tiny as 0.0005 is not applied. The 9 stands for no end:
  // anything above 2 is expected to be still running.
  const std::tuple<const char*, double> cases[] = {
      {R"("showLoopsCount": 3)", 0.6}, {R"("showLoopsCount": 0)", 0.2},      {R"("tweenTimeScale": 0.5)", 0.4},
      {R"("showLoopsCount": 1)", 0.2}, {R"("tweenTimeScale": 0.0005)", 0.2}, {R"("showLoopsCount": -1)", 9}};
  for (const auto& [field, seconds] : cases) {
    SCOPED_TRACE(field);
    DynamicUiElement& element =
        *Make(fmt::format(
                  R"({{"DynamicUiElement": {{{}, "animationsSettings": [{{"class": "Mark", "duration": 0.2}}]}}}})",
                  field))
             .Get<DynamicUiElement>();
    element.Animate(kShown);
    // Looks just before and just after the expected end, 0.03 to either side; an endless play is
    // followed for about two seconds.
    Run(std::min(seconds, 2.0) - 0.03);
    EXPECT_TRUE(element.IsRunning());
    Run(0.06);
    EXPECT_EQ(element.IsRunning(), seconds > 2);
  }
}

TEST_F(ElementsTest, ListenersOfAPlayJoinAfterItsStartAndHearItOnce) {
  DynamicUiElement& element =
      *Make(R"({"DynamicUiElement": {"animationsSettings": [{"class": "Mark", "duration": 0.2}]}})")
           .Get<DynamicUiElement>();
  const auto listen = [&](std::string text) {
    element.OnSequenceCompleteEvent.Add(&element, [text](DynamicUiElement&) { told.push_back(text); });
  };
  // Added before the start and never heard: a start drops the listeners it finds. Code that wants
  // to hear the end of a play has to add itself after starting it.
  listen("too early");
  element.StartAnimation(kHidden, kShown, Note("callback"));
  listen("event");
  Run(0.3);
  // The event comes before the callback given to the start. Taking the list also empties it for
  // the second half.
  EXPECT_EQ(std::exchange(told, {}), (std::vector<std::string>{"event", "callback"}));
  element.Animate(kHidden, Note("interrupted"));
  listen("interrupted");
  Run(0.1);
  // Starting anew ends the play under way without a word: neither its callback nor its listener is
  // told, and the "event" listener of the first play is gone too.
  element.Animate(kShown, Note("again"));
  Run(0.3);
  EXPECT_EQ(told, std::vector<std::string>{"again"});
}

TEST_F(ElementsTest, EntriesWithATargetOfTheirOwnKeepIt) {
  SceneObject& thing = Make(R"({"DynamicUiElement": {"animationsSettings": [
      {"class": "Scale", "endValue": 2}, {"class": "Scale", "endValue": 3, "target": "#Arm"}]},
    "children": [{"name": "Arm"}, {"name": "Leg"}]})");
  DynamicUiElement& element = *thing.Get<DynamicUiElement>();
  element.Setup();
  // The new target replaces the default one, so the first entry scales Leg and the object itself
  // stays at 1. The second entry names Arm and is not redirected.
  element.SetTarget(thing.FindChild("Leg"));
  element.ForceSetTargetValue(kShown);
  EXPECT_EQ(thing.GetTransform().LocalScale().x, 1);
  EXPECT_EQ(thing.FindChild("Leg")->GetTransform().LocalScale().x, 2);
  EXPECT_EQ(thing.FindChild("Arm")->GetTransform().LocalScale().x, 3);
}

// ---- Groups

constexpr std::string_view kGroup = R"({
  "DynamicUiElementsSequence": { "sequenceInfo": { "elementInfos": ["#One", ["#Two", 0.1]], "commonDelay": 0.2 },
                                 "startShowDelay": 0.5 },
  "children": [
    { "name": "One", "DynamicUiElement": { "animationsSettings": [{"class": "Mark", "mark": "a", "duration": 0.3}] } },
    { "name": "Two", "DynamicUiElement": { "animationsSettings": [{"class": "Mark", "mark": "b", "duration": 0.3}] } }
  ] })";

TEST_F(ElementsTest, AGroupAddsItsDelaysToEachElement) {
  auto& group = *Make(kGroup).Get<DynamicUiElementsSequence>();
  group.AnimateShow(Note("shown"));
  // Showing adds the start delay, the common delay and the element's own: 0.5 + 0.2 = 0.7 for One
  // and 0.8 for Two, which ends at 1.1. The two runs look at 1.05 and at 1.15.
  Run(1.05);
  EXPECT_TRUE(told.empty());
  EXPECT_TRUE(group.IsAnimating());
  Run(0.1);
  EXPECT_EQ(told, std::vector<std::string>{"shown"});
  EXPECT_NEAR(began["a"], 0.7, 0.021);
  EXPECT_NEAR(began["b"], 0.8, 0.021);
  EXPECT_FALSE(group.IsAnimating());

  // A mark keeps its first time, so the old ones must go before the way back can be measured.
  began.clear();
  const double start = now;
  group.AnimateHide(Note("hidden"));
  Run(0.5);
  // Hiding uses neither the start delay nor the common one; what remains is the 0.1 of Two.
  EXPECT_NEAR(began["a"] - start, 0, 0.021);
  EXPECT_NEAR(began["b"] - start, 0.1, 0.021);
  EXPECT_EQ(told.back(), "hidden");
}

TEST_F(ElementsTest, AGroupShowsAsOftenAsItsLoopsSayAndHidesOnce) {
  auto& group = *Make(R"({ "DynamicUiElementsSequence": { "showLoopsCount": 2, "sequenceInfo": { "elementInfos": [
        ["#One", 0, "Successively"], ["#Two", 0.1, "Successively"], ["#Slow", 0, "None"]] } },
      "children": [
        { "name": "One", "DynamicUiElement": { "animationsSettings": [{"class": "Mark", "duration": 0.2}] } },
        { "name": "Two", "DynamicUiElement": { "animationsSettings": [{"class": "Mark", "duration": 0.2}] } },
        { "name": "Slow", "DynamicUiElement": { "animationsSettings": [{"class": "Mark", "duration": 2}] } } ] })")
                     .Get<DynamicUiElementsSequence>();
  group.AnimateShow(Note("shown"));
  // One round takes 0.2 + 0.1 + 0.2 = 0.5, so two rounds end at 1.0. The element of type None
  // takes 2 seconds and does not hold up the end.
  Run(0.97);
  EXPECT_TRUE(told.empty());
  Run(0.06);
  EXPECT_EQ(told, std::vector<std::string>{"shown"});
  EXPECT_TRUE(group.Owner().FindChild("Slow")->Get<DynamicUiElement>()->IsRunning()) << "nobody waits for it";
  group.AnimateHide(Note("hidden"));
  // Hiding plays a single round of 0.5 despite the two loops.
  Run(0.53);
  EXPECT_EQ(told.back(), "hidden");
}

/// Owner of a pair, as screens are.
class Panel : public Component {
  FIELDS(Panel, Component, _animation)
 public:
  // Filled from the "animation" field of the JSON, without the underscore.
  DynamicShowHideUiElementsSequence _animation;
};
REGISTER(Panel)

constexpr std::string_view kWindow = R"("DynamicUiElement": { "animationsSettings": [
      { "class": "Fade", "duration": 0.2 },
      { "class": "Scale", "startValue": 0.5, "duration": 0.3, "hideDuration": 0.1 } ] },
    "DynamicUiElementsSequence": {}, "CanvasGroup": {}, "rect": {})";

// A window that fades and grows, together with a second group, "Leave", that moves the same window
// away. Leave is played only when the fields of the panel name it.
class PairTest : public ElementsTest {
 protected:
  // The fields go into the panel. A single reference uses one group for both directions, a list of
  // two gives one for showing and one for hiding. The returned pair lives inside the panel and is
  // gone with it.
  DynamicShowHideUiElementsSequence& MakePair(std::string_view fields = R"("animation": "#Window")") {
    SceneObject& object = Make(fmt::format(R"({{ "Panel": {{ {} }}, "children": [ {{ "name": "Window", {} }},
      {{ "name": "Leave", "DynamicUiElementsSequence": {{}}, "DynamicUiElement": {{ "animationsSettings": [
           {{ "class": "AnchoredMove", "endValue": [0, 500, 0], "duration": 0.4, "target": "#Window" }} ] }} }} ] }})",
                                           fields, kWindow));
    window = object.FindChild("Window");
    auto& pair = object.Get<Panel>()->_animation;
    // Must come before the first use; it also brings the window into its hidden state.
    pair.Create();
    return pair;
  }
  float Alpha() const { return window->Get<CanvasGroup>()->Alpha(); }
  float Scale() const { return window->GetTransform().LocalScale().x; }
  float Y() const { return RectOf(*window)->AnchoredPosition().y; }

  // The window of the latest MakePair. The accessors above read through it, so they need a pair to
  // have been made.
  SceneObject* window = nullptr;
};

TEST_F(PairTest, StartsHiddenShowsAndHides) {
  auto& pair = MakePair();
  // Nothing has been shown yet, so these values come from creating the pair: the start values of
  // both entries, and no hold on the pointer.
  EXPECT_EQ(Alpha(), 0);
  EXPECT_EQ(Scale(), 0.5f);
  EXPECT_FALSE(window->Get<CanvasGroup>()->BlocksRaycasts());
  pair.Show(Note("shown"));
  EXPECT_TRUE(window->Get<CanvasGroup>()->BlocksRaycasts()) << "it stops the pointer from the start on";
  // Half of the fade of 0.2. The scale takes 0.3, so the whole play is over by 0.35.
  Run(0.1);
  EXPECT_NEAR(Alpha(), 0.5f, 0.06f);
  EXPECT_TRUE(pair.IsAnimating());
  Run(0.25);
  EXPECT_EQ(Alpha(), 1);
  EXPECT_EQ(Scale(), 1);
  EXPECT_EQ(told, std::vector<std::string>{"shown"});
  EXPECT_FALSE(pair.IsAnimating());

  pair.Hide(Note("hidden"));
  // At 0.15 the scale is done, as it hides in 0.1, but the fade still has 0.05 to go. The window
  // lets the pointer through only when the last entry has ended.
  Run(0.15);
  EXPECT_EQ(Scale(), 0.5f) << "its own, shorter time";
  EXPECT_GT(Alpha(), 0);
  EXPECT_TRUE(window->Get<CanvasGroup>()->BlocksRaycasts());
  Run(0.1);
  EXPECT_EQ(Alpha(), 0);
  EXPECT_FALSE(window->Get<CanvasGroup>()->BlocksRaycasts());
  EXPECT_EQ(told.back(), "hidden");
}

TEST_F(PairTest, AForcedOneCallsBackBeforeItReturns) {
  auto& pair = MakePair();
  EXPECT_FALSE(pair.Show(Note("shown"), true));
  EXPECT_EQ(told, std::vector<std::string>{"shown"});
  EXPECT_EQ(Alpha(), 1);
  EXPECT_FALSE(pair.IsAnimating());
  pair.Show(Note("interrupted"));
  Run(0.1);
  // A forced hide in the middle of a show sets the end state at once and drops the callback of the
  // show. The second that follows proves that it does not come late.
  EXPECT_FALSE(pair.Hide(Note("hidden"), true));
  EXPECT_EQ(Alpha(), 0);
  Run(1);
  EXPECT_EQ(told, (std::vector<std::string>{"shown", "hidden"}));
}

TEST_F(PairTest, AGroupForLeavingPlaysToItsOwnEnd) {
  auto& pair = MakePair(R"("animation": ["#Window", "#Leave"])");
  EXPECT_EQ(Y(), 0);
  pair.Show({}, true);
  pair.Hide(Note("hidden"));
  Run(0.2);
  // Halfway through the move of 0.4 to a height of 500. The alpha stays at 1 because the window's
  // own group does not take part in hiding here.
  EXPECT_NEAR(Y(), 250, 20);
  EXPECT_EQ(Alpha(), 1);
  Run(0.25);
  EXPECT_EQ(told, std::vector<std::string>{"hidden"});
  EXPECT_EQ(Y(), 500);
  pair.Show();
  // Read without running a frame: the show itself undoes the move of the other group before it
  // plays.
  EXPECT_EQ(Y(), 0) << "back where it appears";
}

TEST_F(PairTest, WithoutAnimationCallsBackAtOnce) {
  auto& nothing = MakePair("");
  // With nothing to play, Show and Hide return false and call back before they return, so callers
  // need no special case.
  EXPECT_FALSE(nothing.IsValid());
  EXPECT_FALSE(nothing.Show(Note("shown")));
  EXPECT_FALSE(nothing.Hide(Note("hidden")));
  nothing.OnShowFinished(Note("finished"));
  auto& pair = MakePair(R"("animation": {"showAnimation": "#Window", "shouldAnimateHide": false})");
  pair.Show();
  // Here the show still has its animation but hiding is switched off, so Hide ends at once even
  // while the show is playing.
  EXPECT_FALSE(pair.Hide(Note("hidden at once")));
  EXPECT_EQ(told, (std::vector<std::string>{"shown", "hidden", "finished", "hidden at once"}));
}

TEST_F(PairTest, FinishHooksRunOnceAfterThePlayThatEndsByItself) {
  auto& pair = MakePair();
  // With no play under way the hook runs right away. During a play it waits, and a later hook
  // takes the place of the earlier one, so "replaced" is never told. The hook runs after the
  // callback.
  pair.OnShowFinished(Note("idle"));
  pair.Show(Note("shown"));
  pair.OnShowFinished(Note("replaced"));
  pair.OnShowFinished(Note("finished"));
  Run(0.4);
  EXPECT_EQ(std::exchange(told, {}), (std::vector<std::string>{"idle", "shown", "finished"}));
  pair.Hide();
  pair.OnHideFinished(Note("interrupted"));
  // Interrupts the hiding, so its hook is dropped. The hook of the first show does not return
  // either, which leaves the list empty.
  pair.Show();
  Run(0.4);
  EXPECT_TRUE(told.empty());
}

/// What screens do in their callbacks, at every place where one may run.
TEST_F(PairTest, CallbacksMayStartStopAndDestroy) {
  enum Place { Shown, ShownByForce, ElementEvent, Finished, kPlaces };
  // The order matters: the check at the end takes every deed up to HideByForce as one that starts
  // a new play and so must note "next".
  enum Deed { HideIt, ShowAgain, HideByForce, CloseIt, DestroyIt, DestroyElement, kDeeds };
  for (int place = 0; place < kPlaces; ++place)
    for (int deed = 0; deed < kDeeds; ++deed) {
      SCOPED_TRACE(fmt::format("place {}, deed {}", place, deed));
      auto& pair = MakePair();
      SceneObject& object = *window->Parent();
      told.clear();
      // Owned by the listener of the fixture, so it does not depend on the panel it may destroy.
      // It must run exactly once, even when it starts the same pair again from within.
      const Callback<> act(&_listener, [&] {
        told.push_back("act");
        if (deed == HideIt) pair.Hide(Note("next"));
        if (deed == ShowAgain) pair.Show(Note("next"));
        if (deed == HideByForce) pair.Hide(Note("next"), true);
        if (deed == CloseIt) pair.Close();
        if (deed == DestroyIt) DestroyNow(object);
        if (deed == DestroyElement) DestroyNow(*window);
      });
      pair.Show(place == Shown || place == ShownByForce ? act : Callback<>(), place == ShownByForce);
      // Added after Show, since starting drops earlier listeners. After a forced Show the deed has
      // already been done and the window may be destroyed, so it is touched for this one place
      // only.
      if (place == ElementEvent)
        window->Get<DynamicUiElement>()->OnSequenceCompleteEvent.Add(&_listener, [act](DynamicUiElement&) { act(); });
      if (place == Finished) pair.OnShowFinished(act);
      Run(1);
      EXPECT_EQ(told,
                deed <= HideByForce ? (std::vector<std::string>{"act", "next"}) : std::vector<std::string>{"act"});
    }
}

TEST_F(PairTest, AThousandShowsAndHidesLeaveNothingBehind) {
  auto& pair = MakePair(R"("animation": ["#Window", "#Leave"])");
  // The remainders mix forced and played, interrupted and finished: 0.35 outlasts the show of 0.3
  // and 0.45 the leaving of 0.4, while 0.02 breaks off. Divisors 7, 3, 5 and 2 repeat after 210
  // rounds, so a thousand rounds meet every combination.
  const auto round = [&](int i) {
    pair.Show(Note("shown"), i % 7 == 0);
    pair.OnShowFinished(Note("finished"));
    Run(i % 3 ? 0.02 : 0.35);
    pair.Hide(Note("hidden"), i % 5 == 0);
    Run(i % 2 ? 0.02 : 0.45);
    pair.Close();
    RunFrames(2);
    told.clear();
  };
  // Ten rounds first, so that objects made once and then kept are already in the count.
  for (int i = 0; i < 10; ++i) round(i);
  const auto before = Object::Living();
  for (int i = 0; i < 1000; ++i) round(i);
  // The count must match exactly, so a single object left behind in any one round is enough to
  // fail.
  EXPECT_EQ(Object::Living(), before);
}

}  // namespace
