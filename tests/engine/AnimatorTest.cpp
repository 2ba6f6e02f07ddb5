/*
 * Runs the Animator on small clips and controllers and compares fields, angles and event order
 * with numbers worked out by hand. A test first writes its JSON assets, then usually builds an
 * instance through Make, which loads them, and then moves time on with Evaluate(seconds) or
 * RunFrames. Lamp is the target that most curves move and Noting is a state behaviour; both append
 * calls they receive to one shared list. The assets have to be written before the instance is
 * made, as loading the figure pulls in the controller and its clips.
 */
#include "engine/animation/Animator.h"

#include <gmock/gmock.h>

#include "engine/maths/Color.h"
#include "engine/objects/Method.h"
#include "tests/Allocations.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

// Global, since the engine creates the Lamps and Notings and a test needs one place to collect
// their calls in order. The fixture's constructor clears it, so nothing carries over from the test
// before.
std::vector<std::string> told;

enum class Mood { Calm, Angry };
ENUM(Mood, Calm, Angry)

class Lamp : public Component {
  // Content names the fields without the underscore, so a curve for _power is written
  // "Lamp.power".
  FIELDS(Lamp, Component, _power, _color, _mood, _label)
 public:
  // Counts the notices that fields were written, which lets a test show that an unchanged pose
  // sends none.
  void OnFieldsSet() override { ++changes; }
  void OnAttack() { told.push_back("attack"); }
  void OnEvent(const std::string& key) { told.push_back(key); }

  // The rest value: a state without a curve for this field blends it back to 7, and several
  // expected numbers below build on that.
  float _power = 7;
  Color _color;
  Mood _mood = Mood::Calm;
  std::string _label = "lamp";
  int changes = 0;
};
REGISTER(Lamp)
METHOD(Lamp, OnAttack)
METHOD(Lamp, OnEvent)

class Noting : public StateBehaviour {
  FIELDS(Noting, StateBehaviour, _set)
 public:
  void OnStateEntered(Animator& animator, const AnimatorStateInfo& info) override {
    told.push_back(fmt::format("+{}", info.name));
    // Checks that a behaviour may change parameters while its state is being entered. The 3
    // differs from the default 1 of "Variant" and from the 2 that opens a transition.
    if (!_set.empty()) animator.SetInt(_set, 3);
    ++entered;
  }
  void OnStateLeft(Animator&, const AnimatorStateInfo& info) override { told.push_back(fmt::format("-{}", info.name)); }

  int entered = 0;

 private:
  std::string _set;
};
REGISTER(Noting)

class AnimatorTest : public ContentTest {
 protected:
  AnimatorTest() { told.clear(); }
  void WriteClip(const std::string& name, const std::string& fields) {
    Write(name + ".json", R"({"class": "AnimationClip", )" + fields + "}");
  }
  // The text goes between the brackets of "layers" as it is, so it may hold several layers parted
  // by commas.
  void WriteStates(const std::string& layers) {
    Write("states.json", R"({"class": "AnimatorController", "parameters": {"Speed": "float", "Attack": "bool",
      "Variant": "int 1", "Hit": "trigger"}, "layers": [)" +
                             layers + "]}");
  }
  /// A root with the animator and a lamp; "Arm" with a lamp below it.
  Animator& Make() {
    Write("figure.json",
          R"({"Animator": {"controller": "states"}, "Lamp": {}, "children": [{"name": "Arm", "Lamp": {}}]})");
    SceneObject& object = Instantiate(Assets::Load<SceneObject>("figure"));
    // Another Make overwrites both references, so they belong to the newest figure only.
    root = object.Get<Lamp>();
    arm = object.FindChild("Arm")->Get<Lamp>();
    return *object.Get<Animator>();
  }

  Ref<Lamp> root, arm;
};

// Hands out the calls so far and leaves the list empty, so that a test can compare round by round.
std::vector<std::string> Told() { return std::exchange(told, {}); }

TEST_F(AnimatorTest, ClipsMoveFieldsOfAllKinds) {
  // Numbers, colours, positions and angles run evenly between keys, while enums and texts jump
  // when a key's time is reached. At 0.5 power is half of 10, mood is already "Angry" because its
  // key stands exactly there, and label stays "first" until 0.75.
  WriteClip("all", R"("curves": {
    "Lamp.power": [[0, 0], [1, 10]],
    "Lamp.color": [[0, "#000000"], [1, "#ffffff"]],
    "Arm:Lamp.mood": [[0, "Calm"], [0.5, "Angry"]],
    "Arm:Lamp.label": [[0, "first"], [0.75, "last"]],
    "Arm:Transform.rotation": [[0, [0, 0, 0]], [1, [0, 0, 90]]],
    "Arm:Transform.position": [[0, [0, 0, 0]], [1, [4, 0, 0]]],
    "Arm:active": [[0, true], [0.9, false]] })");
  WriteStates(R"({"start": "Only", "states": {"Only": {"clip": "all"}}})");
  Animator& animator = Make();
  animator.Evaluate(0.5f);
  EXPECT_NEAR(root->_power, 5, 1e-4);
  EXPECT_NEAR(root->_color.g, 0.5, 1e-4);
  EXPECT_EQ(arm->_mood, Mood::Angry);
  EXPECT_EQ(arm->_label, "first");
  EXPECT_NEAR(arm->GetTransform().LocalAngles().z, 45, 1e-3);
  EXPECT_NEAR(arm->GetTransform().Position().x, 2, 1e-4);
  const int changes = root->changes;
  animator.Evaluate(0);
  EXPECT_EQ(root->changes, changes) << "nothing changed, so nobody is told";
  // Time adds up to 3.5, beyond the last key at 1; the clip does not loop, so its last keys hold.
  animator.Evaluate(3);
  EXPECT_EQ(arm->_label, "last");
  EXPECT_FALSE(arm->Owner().IsActiveSelf());
  EXPECT_NEAR(root->_power, 10, 1e-4) << "the end holds";
}

TEST_F(AnimatorTest, TransitionsOpenAtTheirTimeInAnyStep) {
  WriteClip("loop", R"("loop": true, "length": 1, "curves": {"Lamp.power": [[0, 1]]})");
  WriteClip("hit", R"("length": 0.5, "curves": {"Lamp.power": [[0, 2]]})");
  WriteStates(R"({"start": "Idle", "states": {
    "Idle": {"clip": "loop", "next": [{"to": "Ready", "when": ["Attack"], "after": 0.5, "over": 0}]},
    "Ready": {"clip": "loop", "next": [{"to": "Idle", "when": ["!Attack", "Speed < 0.5"], "over": 0}]},
    "Hit": {"clip": "hit", "next": [{"to": "Idle", "over": 0.25}]}},
    "any": [{"to": "Hit", "when": ["Hit"], "over": 0.1}]})");
  // Steps of 0.3 jump over the moments at which transitions open. Both step sizes must give the
  // same states and progress, so time left over after a transition has to go to the next state.
  for (const float step : {0.05f, 0.3f}) {
    Animator& animator = Make();
    const auto pass = [&](float seconds) {
      // The last step is cut to what remains: 0.8 in steps of 0.3 is 0.3, 0.3 and 0.2. The small
      // bound keeps a rounding remainder from becoming an extra step.
      for (; seconds > 1e-5f; seconds -= step) animator.Evaluate(std::min(step, seconds));
    };
    pass(0.6f);
    // Idle stands at 0.6, past its "after" of 0.5, so setting Attack now opens nothing in this
    // round.
    animator.SetBool("Attack", true);
    pass(0.8f);
    EXPECT_EQ(animator.State().name, "Idle") << "the moment to leave comes again in the next round, at 1.5";
    // From 1.4 to 1.6: the transition opens at 1.5 and Ready gets the remaining 0.1, a progress of
    // 0.1 in a clip of length 1.
    pass(0.2f);
    EXPECT_EQ(animator.State().name, "Ready");
    EXPECT_NEAR(animator.State().progress, 0.1, 1e-3);
    animator.SetTrigger("Hit");
    pass(0.3f);
    EXPECT_EQ(animator.State().name, "Hit");
    animator.SetTrigger("Hit");
    // 0.1 of a clip of length 0.5 is a progress of 0.2. Without the new start it would be 0.4 /
    // 0.5 = 0.8.
    pass(0.1f);
    EXPECT_NEAR(animator.State().progress, 0.2, 1e-3) << "a trigger starts the state anew";
    // Hit has 0.4 left to its end, and Idle gets the other 0.1.
    pass(0.5f);
    EXPECT_EQ(animator.State().name, "Idle") << "without conditions at the end; the trigger is used up";
    EXPECT_NEAR(animator.State().progress, 0.1, 1e-3);
  }
}

TEST_F(AnimatorTest, EventsComeOnceInAnyStep) {
  WriteClip("loop", R"("loop": true, "length": 1, "curves": {"Lamp.power": [[0, 1]]},
    "events": [[0, "OnEvent", "start"], [0.5, "OnAttack"], [1, "OnEvent", "end"]])");
  WriteStates(R"({"start": "Only", "states": {"Only": {"clip": "loop"}}})");
  // What falls in the first 2.1 seconds: start at 0, attack at 0.5, end and the next start at 1,
  // attack at 1.5, end and start at 2.
  const std::vector<std::string> expected = {"start", "attack", "end", "start", "attack", "end", "start"};
  for (const float step : {0.05f, 0.25f, 0.7f, 2.1f}) {
    Animator& animator = Make();
    animator.Evaluate(0);
    // The steps add up to about 2.1, or to 2.25 for 0.25: past the start at 2 and before the
    // attack at 2.5. The bound is 2.09 so that a sum rounded to just below 2.1 does not add
    // another step.
    for (float time = 0; time < 2.09f; time += step) animator.Evaluate(step);
    EXPECT_EQ(Told(), expected) << step;
  }
}

TEST_F(AnimatorTest, StatesBlendAndHoldWhatOthersMove) {
  WriteClip("one", R"("curves": {"Lamp.power": [[0, 10]], "Arm:Transform.rotation": [[0, [0, 0, 350]]]})");
  WriteClip("two", R"("curves": {"Arm:Lamp.power": [[0, 3]], "Arm:Transform.rotation": [[0, [0, 0, 20]]]})");
  WriteStates(R"({"start": "One", "states": {
    "One": {"clip": "one", "next": [{"to": "Two", "when": ["Attack"], "over": 1}]},
    "Two": {"clip": "two", "next": [{"to": "One", "when": ["!Attack"], "over": 1}]},
    "Mixed": {"blend": "Speed", "clips": [[2, "two"], [1, "one"]]} }})");
  Animator& animator = Make();
  animator.SetBool("Attack", true);
  // "Two" has no curve for the root's power, which heads from 10 to its rest: (10 + 7) / 2 = 8.5.
  // The arm's power goes from its rest of 7 to 3 and stands at 5. From 350 to 20 degrees the
  // shorter way is 30 degrees across zero, and half of it ends at 5.
  animator.Evaluate(0.5f);
  EXPECT_NEAR(root->_power, 8.5, 1e-3) << "half way back to its rest of 7";
  EXPECT_NEAR(arm->_power, 5, 1e-3);
  EXPECT_NEAR(arm->GetTransform().LocalAngles().z, 5, 0.1) << "the shorter way";
  animator.SetBool("Attack", false);
  // A step of zero is enough to open the way back, and it must not make the pose jump.
  animator.Evaluate(0);
  EXPECT_NEAR(root->_power, 8.5, 1e-3) << "a blend that is cut short goes on from what showed";
  animator.Evaluate(1);
  EXPECT_NEAR(root->_power, 10, 1e-3);

  // The file lists the clips out of order, 2 before 1, and they must still work as if sorted. At 0
  // "one" counts alone (10), at 5 "two" counts alone (7, the rest), and 1.5 mixes them evenly.
  for (const auto& [speed, power] : std::map<float, float>{{0, 10}, {1.5f, 8.5f}, {5, 7}}) {
    animator.Play("Mixed");
    animator.SetFloat("Speed", speed);
    animator.Evaluate(0);
    EXPECT_NEAR(root->_power, power, 1e-3) << speed;
  }
}

TEST_F(AnimatorTest, LayersCoverTheirMask) {
  WriteClip("low", R"("curves": {"Lamp.power": [[0, 1]], "Arm:Lamp.power": [[0, 1]]})");
  WriteClip("high", R"("curves": {"Lamp.power": [[0, 5]], "Arm:Lamp.power": [[0, 5]]})");
  WriteStates(R"({"start": "Low", "states": {"Low": {"clip": "low"}}},
    {"mask": ["Arm"], "weight": 0.5, "start": "None", "states": {"None": {}, "High": {"clip": "high"}}})");
  Animator& animator = Make();
  animator.Evaluate(0);
  // State "None" has no clip, so the upper layer leaves the arm at 1 in spite of its weight of
  // 0.5.
  EXPECT_EQ(arm->_power, 1);
  animator.Play("High");
  animator.Evaluate(0);
  // The mask keeps the second layer off the root. The arm goes half way from 1 to 5: 1 + 0.5 * (5
  // - 1) = 3.
  EXPECT_EQ(root->_power, 1);
  EXPECT_EQ(arm->_power, 3);
  // Layers count from 0, so index 1 is the masked one.
  animator.SetLayerWeight(1, 1);
  animator.Evaluate(0);
  EXPECT_EQ(arm->_power, 5);
}

TEST_F(AnimatorTest, BlendsFromAPoseThatItDidNotMake) {
  WriteClip("clip", R"("curves": {"Lamp.power": [[0, 10]], "Arm:Transform.rotation": [[0, [0, 0, 90]]]})");
  WriteStates(R"({"start": "Only", "states": {"Only": {"clip": "clip"}}})");
  Animator& animator = Make();
  RunFrames();
  // Switched off while the pose is set by hand, so that the animator does not write over it.
  animator.SetEnabled(false);
  root->_power = 20;
  arm->GetTransform().SetAngles({0, 0, -90});

  animator.SetEnabled(true);
  // Has to come before the next Evaluate, which would otherwise put the clip's pose over the one
  // to blend from.
  animator.BlendFromHere(1);
  animator.Evaluate(0.001f);
  EXPECT_NEAR(root->_power, 20, 0.01f);
  // -90 and 270 are the same angle.
  EXPECT_NEAR(arm->GetTransform().Angles().z, 270, 0.1f);
  animator.Evaluate(0.5f);
  EXPECT_NEAR(root->_power, 15, 0.1f);
  // The time is now 1.001, past the blend of 1, so power must be exactly the clip's 10.
  animator.Evaluate(0.5f);
  EXPECT_EQ(root->_power, 10);
  EXPECT_NEAR(arm->GetTransform().Angles().z, 90, 0.1f);
}

TEST_F(AnimatorTest, RebindingStartsAnew) {
  WriteClip("show", R"("curves": {"Lamp.power": [[0, 0], [1, 1]]})");
  WriteClip("hide", R"("curves": {"Lamp.power": [[0, 1], [1, 0]], "Arm:Lamp.power": [[0, 0]]})");
  WriteClip("other", R"("curves": {"Lamp.power": [[0, 42]]})");
  WriteStates(
      R"({"start": "Show", "states": {"Show": {"clip": "show", "behaviours": [{"class": "Noting", "set": "Variant"}]},
    "Hide": {"clip": "hide"}}, "any": [{"to": "Hide", "when": ["Variant == 2"], "over": 0}]})");
  Animator& animator = Make();
  // "Hide" also moves the arm's power, which "Show" does not touch. A restart therefore has to
  // bring back the 7 by itself.
  const auto hide = [&] {
    animator.SetInt("Variant", 2);
    RunFrames(30);
    EXPECT_EQ(animator.State().name, "Hide");
    EXPECT_EQ(arm->_power, 0);
  };
  const auto expectStart = [&] {
    EXPECT_EQ(animator.State().name, "Show");
    EXPECT_EQ(root->_power, 0);
    EXPECT_EQ(arm->_power, 7);
    EXPECT_EQ(animator.GetInt("Variant"), 3) << "set by the behaviour of the first state";
  };
  RunFrames();
  hide();
  animator.Rebind();
  // No time may pass here, as the power in "Show" is 0 only at its very start.
  animator.Evaluate(0);
  expectStart();
  hide();
  animator.SetEnabled(false);
  RunFrames();
  animator.SetEnabled(true);
  RunFrames();
  EXPECT_EQ(animator.State().name, "Hide") << "a disabled animator only waits";
  // Switching off the whole object starts the animator over, as Rebind does, unlike switching off
  // the component above.
  animator.Owner().SetActive(false);
  RunFrames();
  animator.Owner().SetActive(true);
  RunFrames(1, 0);
  expectStart();
  // Entered at the first start, after Rebind and after the object came back.
  EXPECT_EQ(animator.GetBehaviour<Noting>()->entered, 3);

  animator.ReplaceClip("show", &Assets::Load<AnimationClip>("other"));
  animator.Evaluate(0);
  EXPECT_EQ(root->_power, 42);
  Animator& second = Instantiate(animator);
  second.Evaluate(0);
  EXPECT_EQ(second.Owner().Get<Lamp>()->_power, 0) << "a replacement counts for one animator";
  // Null takes the replacement away. The state's time still stood at 0, so half a second on the
  // curve from 0 to 1 gives 0.5.
  animator.ReplaceClip("show", nullptr);
  animator.Evaluate(0.5f);
  EXPECT_NEAR(root->_power, 0.5, 1e-3);
}

TEST_F(AnimatorTest, ASteadyFrameAllocatesNothing) {
  // The long text does not fit into the buffer that a std::string holds in itself, so a fresh copy
  // in a frame would show up in the count.
  WriteClip("one", R"("loop": true, "length": 1, "curves": {"Lamp.power": [[0, 0], [0.5, 1]],
    "Arm:Lamp.label": [[0, "a text that is too long to stand in the object itself"], [0.5, "off"]]})");
  WriteClip("two",
            R"("loop": true, "length": 1, "curves": {"Arm:Transform.rotation": [[0, [0, 0, 0]], [0.5, [0, 0, 90]]]})");
  WriteStates(R"({"start": "One", "states": {"One": {"clip": "one", "next": [{"to": "Two", "after": 0.5, "over": 0.4}]},
    "Two": {"clip": "two", "next": [{"to": "One", "after": 0.5, "over": 0.4}]}}})");
  Make();
  // A warm-up, in which buffers may still grow; only the frames after it have to do without
  // allocations.
  RunFrames(150);
  const size_t before = AllocationCount();
  RunFrames(150);
  EXPECT_EQ(AllocationCount(), before);
}

TEST_F(AnimatorTest, PosesTurnPartsAndRepeatMirrored) {
  // A pose gives its angles in the order x, z, y, times the part's signs: ArmL's [30, 10] with
  // [-1, -1, 1] becomes x -30 and z -10, and Chest's [5, 0, 8] becomes x 5 and y 8. "Way" lifts
  // the same Chest object by 0.5.
  Write("body.json", R"({"class": "Avatar", "parts": {
    "ArmL": {"object": "LeftArm", "signs": [-1, -1, 1]}, "ArmR": {"object": "RightArm", "signs": [-1, 1, -1]},
    "Chest": {"object": "Chest"}, "Way": {"object": "Chest", "moves": true}}})");
  WriteClip("walk", R"("avatar": "body", "loop": true, "mirror": true, "length": 2,
    "poses": [[0, {"ArmL": [30, 10], "ArmR": -20, "Chest": [5, 0, 8], "Way": 0.5}]])");
  WriteStates(R"({"start": "Walk", "states": {"Walk": {"clip": "walk"}}})");
  Write("walker.json", R"({"Animator": {"controller": "states"}, "children": [
    {"name": "Chest", "position": [0, 1, 0], "children": [{"name": "LeftArm"}, {"name": "RightArm"}]}]})");
  SceneObject& walker = Instantiate(Assets::Load<SceneObject>("walker"));
  const auto expectAngles = [&](const char* name, glm::vec3 angles) {
    // Turns a vector instead of comparing angle by angle, since different angles, or quaternions
    // of opposite sign, can stand for the same rotation.
    EXPECT_LT(glm::distance(FromAngles(angles) * glm::vec3(1, 2, 3),
                            walker.FindChild(name)->GetTransform().LocalRotation() * glm::vec3(1, 2, 3)),
              1e-4f)
        << name;
  };
  walker.FindChild("Chest")->GetTransform().SetPosition({9, 9, 9});  // as physics does before the animator runs
  walker.Get<Animator>()->Evaluate(0);
  expectAngles("Chest", {5, 8, 0});
  expectAngles("Chest/LeftArm", {-30, 0, -10});
  expectAngles("Chest/RightArm", {20, 0, 0});
  const auto place = [&] { return walker.FindChild("Chest")->GetTransform().LocalPosition(); };
  // Counted from the position in walker.json, 1 + 0.5, and not from the 9 set above.
  EXPECT_EQ(place(), glm::vec3(0, 1.5, 0));
  // Half of the length of 2 is over, so the mirrored half begins. ArmR takes ArmL's [30, 10] with
  // its own signs [-1, 1, -1], which gives x -30 and z 10, and the chest's y turns round.
  walker.Get<Animator>()->Evaluate(1);
  EXPECT_EQ(place(), glm::vec3(0, 1.5, 0));
  expectAngles("Chest", {5, -8, 0});
  expectAngles("Chest/RightArm", {-30, 0, 10});
}

TEST_F(AnimatorTest, MistakesAreReportedWithTheirPlace) {
  WriteClip("good", R"("curves": {"Lamp.power": [[0, 1]]})");
  const auto error = [&](const std::string& asset) {
    try {
      Assets::LoadAny(asset);
    } catch (const std::exception& problem) {
      return std::string(problem.what());
    }
    return std::string("none");
  };
  Write("figure.json",
        R"({"Animator": {"controller": "states"}, "Lamp": {}, "children": [{"name": "Arm", "Lamp": {}}]})");
  WriteStates(R"({"start": "Only", "states": {"Only": {"clip": "clip"}}})");
  const std::pair<const char*, const char*> clips[] = {
      {R"("Lamp.pover": [[0, 1]])", "Lamp has no field \"pover\"; did you mean \"power\"?"},
      {R"("Lmap.power": [[0, 1]])", "\"figure\" has no component \"Lmap\"; did you mean \"Lamp\"?"},
      {R"("Aarm:Lamp.power": [[0, 1]])", "\"figure\" has below it no object \"Aarm\"; did you mean \"Arm\"?"},
      {R"("Lamp.mood": [[0, "Angri"]])", "Mood has no \"Angri\"; did you mean \"Angry\"?"},
      {R"("Lamp.power": [[0, [1, 2]]])", "expected 1 number a key"},
  };
  for (const auto& [curve, message] : clips) {
    // In fmt a doubled brace stands for a single one, so the curve ends up inside one pair.
    WriteClip("clip", fmt::format(R"("curves": {{{}}})", curve));
    const std::string found = error("figure");
    EXPECT_THAT(found, testing::HasSubstr(message));
    // Whether a curve fits shows only against the objects it moves, so the place named is the
    // figure that uses the clip.
    EXPECT_THAT(found, testing::HasSubstr("figure.json:1: Animator: clip: "));
  }
  WriteClip("clip", R"("curves": {"Lamp.power": [[0, 1]]}, "events": [[0, "OnAtack"]])");
  // Event names are checked when the clip is loaded by itself, without a figure.
  EXPECT_THAT(error("clip"), testing::HasSubstr("nothing can be called \"OnAtack\"; did you mean \"OnAttack\"?"));
  const std::pair<const char*, const char*> states[] = {
      {R"({"start": "Onli", "states": {"Only": {}}})", "layers/0: start: no state \"Onli\"; did you mean \"Only\"?"},
      {R"({"start": "A", "states": {"A": {"next": [{"to": "A", "when": ["Sped > 1"]}]}}})",
       "layers/0/states/A: no parameter \"Sped\"; did you mean \"Speed\"?"},
  };
  for (const auto& [layers, message] : states) {
    WriteStates(layers);
    EXPECT_THAT(error("states"), testing::HasSubstr(message));
  }
}

}  // namespace
