/*
 * Writes small JSON files into a content folder and checks what Assets and Scenes make of them:
 * objects built from templates, lists filled from a folder, scenes loaded over several frames, and
 * the exact text of error messages. The classes at the top exist to be named in that JSON, and
 * their fields cover the kinds of value a file can hold. Files that refer to each other may be
 * written in either order, as they are read only when a test loads or checks them. Failures are
 * part of the contract here: a message must name the file, the line and the path to the fault.
 */
#include <gmock/gmock.h>

#include "engine/loop/Task.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Within.h"
#include "tests/Fixture.h"

using namespace engine;

namespace {

// The values are bits, so a file may join them: "Burst|Loud" is 1 | 2 = 3.
enum class Fire { Single = 0, Burst = 1, Loud = 2 };
ENUM(Fire, Single, Burst, Loud)

struct Range {
  // Can be written as a list in this order, [2, 3], or as an object. An object may leave fields
  // out: {"max": 9} keeps min at 0.
  VALUE(Range, min, max)
  float min = 0, max = 1;
};

class Rule : public Object {
  FIELDS(Rule, Object)
 public:
  virtual float Apply(float value) const = 0;
};
REGISTER(Rule)

class Clamp : public Rule {
  FIELDS(Clamp, Rule, _range)
 public:
  // std::clamp requires min to be no greater than max.
  float Apply(float value) const override { return std::clamp(value, _range.min, _range.max); }

 private:
  Range _range;
};
REGISTER(Clamp)

class Double : public Rule {
  FIELDS(Double, Rule)
 public:
  float Apply(float value) const override { return value * 2; }
};
REGISTER(Double)

class AmmoConfig : public Asset {
  FIELDS(AmmoConfig, Asset, Shots, Next)
 public:
  int Shots = 0;
  // A reference and not a value, so two configs can name each other in a circle.
  Ref<AmmoConfig> Next;
};
REGISTER(AmmoConfig)

class AmmoBox : public Asset {
  FIELDS(AmmoBox, Asset, Kinds)
 public:
  std::vector<Ref<AmmoConfig>> Kinds;
};
REGISTER(AmmoBox)

class Limit : public Rule {
  FIELDS(Limit, Rule, _of)
 public:
  // Uses _of without a check, because loading refuses a Limit that lacks "of". With a Double
  // inside, 3 gives 6, while 5 gives 10 and is cut to 9.
  float Apply(float value) const override { return std::min(_of->Apply(value), 9.f); }

 private:
  Needed<Rule> _of;
};
REGISTER(Limit)

class TestGun : public Component {
  FIELDS(TestGun, Component, _speed, _fire, _spread, _rules, _holder, _ammo, _costs, _recoil, _tracer)
 public:
  // The bounds are part of the type, so loading refuses a speed of -1 with a message that names
  // both ends.
  Within<0.f, 1000.f> _speed = 1;
  Fire _fire = Fire::Single;
  Range _spread;
  // The gun owns its rules, whereas the references below point to things that live elsewhere.
  std::vector<std::unique_ptr<Rule>> _rules;
  Ref<TestGun> _holder;
  Ref<AmmoConfig> _ammo;
  std::map<std::string, int> _costs;
  Curve _recoil;
  Gradient _tracer;
};
REGISTER(TestGun)

class TestSight : public Component {
  FIELDS(TestSight, Component, _gun)
 public:
  void OnFieldsSet() override {
    // The text before the colon becomes part of the reported place: "gun: is missing" turns into
    // "TestSight/gun: is missing", with the line at which "gun" stands.
    if (!_gun) throw std::invalid_argument("gun: is missing");
  }
  // Relies on OnFieldsSet having refused a missing gun before.
  void OnCreated() override { _gun->_speed = 2; }

 private:
  Ref<TestGun> _gun;
};
REGISTER(TestSight)

class LaserGun : public TestGun {
  // Derives from TestGun, so it can take a TestGun's place in a template and still be found where
  // a TestGun is asked for. The other direction is refused.
  FIELDS(LaserGun, TestGun, _watts)
 public:
  float _watts = 5;
};
REGISTER(LaserGun)

class AssetsTest : public ContentTest {
 protected:
  // Loads the text as "guard.json" and returns the message without the leading folder name, which
  // differs from the file's own path. Only AssetError is caught, so another kind of exception
  // fails the test. If the message had no slash, find would give npos, and npos + 1 wraps to 0,
  // which keeps the whole text.
  std::string ErrorOf(std::string_view text) {
    Write("guard.json", text);
    try {
      Assets::Load<SceneObject>("guard");
    } catch (const AssetError& error) {
      const std::string message = error.what();
      return message.substr(message.find('/') + 1);
    }
    return "no error";
  }
};

TEST_F(AssetsTest, ATemplateBuildsOnAnother) {
  // The two configs refer to each other, so loading one must be able to refer to the other before
  // both are finished.
  Write("ammo/Small.json", R"({"class": "AmmoConfig", "Shots": 3, "Next": "ammo/Big"})");
  Write("ammo/Big.json", R"({"class": "AmmoConfig", "Shots": 30, "Next": "ammo/Small"})");
  // A recoil key is [time, value], or [time, value, in, out] when it states its slopes. The first
  // entry of "rules" is just a class name and takes the defaults.
  Write("base.json", R"({
    "layer": "Character",
    "TestGun": { "speed": 4, "fire": "Burst|Loud", "spread": [2, 3], "holder": "#Hand", "ammo": "ammo/Small",
                 "rules": ["Clamp", {"class": "Clamp", "range": {"max": 9}}], "costs": {"Coins": 5},
                 "recoil": [[0, 0], [0.5, 2], [1, 0, -4, 0]], "tracer": [[0, "#ff0000"], [1, "#0000ff80"]] },
    "children": [ {"name": "Hand", "TestGun": {}}, {"name": "Hat"} ] })");
  // Changes only what it names: speed goes from 4 to 8 while fire, spread and the others come from
  // the base. The remark inside the text also checks that files may hold comments.
  Write("boss.json", R"({
    "template": "base", "remove": ["Hat"],
    "TestGun": { "speed": 8 },   // the rest stays
    "parts": { "Hand": {"position": [0, 1, 0]} }, "children": [ {"name": "Crown"} ] })");

  SceneObject& boss = Instantiate(Assets::Load<SceneObject>("boss"));
  const TestGun& gun = *boss.Get<TestGun>();
  // Neither file gives a name, so the object takes that of the file it was loaded from.
  EXPECT_EQ(boss.Name(), "boss");
  EXPECT_EQ(Layers::Name(boss.Layer()), "Character");
  EXPECT_EQ(gun._speed, 8);
  EXPECT_EQ(int(gun._fire), 3);
  EXPECT_EQ(gun._spread.max, 3);
  // The range states only max, so 20 is cut to 9 and min keeps its default.
  EXPECT_EQ(gun._rules[1]->Apply(20), 9);
  EXPECT_EQ(gun._costs.at("Coins"), 5);
  EXPECT_EQ(gun._recoil.Keys()[1], (Curve::Key{0.5f, 2, 0, 0})) << "smooth at its top";
  EXPECT_EQ(gun._recoil.Keys()[2].in, -4);
  EXPECT_EQ(gun._tracer(1).ToText(), "#0000ff80");
  // "#Hand" must lead to the child of this very instance and not to one in the template.
  EXPECT_EQ(&gun._holder->Owner(), boss.FindChild("Hand"));
  EXPECT_EQ(gun._ammo->Next->Next, gun._ammo) << "assets may name each other";
  EXPECT_EQ(boss.FindChild("Hand")->GetTransform().Position(), glm::vec3(0, 1, 0));
  EXPECT_EQ(boss.FindChild("Hat"), nullptr);
  // The Hand from the base and the added Crown; the Hat was removed.
  EXPECT_EQ(boss.ChildCount(), 2u);
}

TEST_F(AssetsTest, ATemplateChangesAllPartsOfAKindAtOnce) {
  // Two guns, on the root and on Hand, so that a change to the whole kind can be told from a
  // change to one object.
  Write("base.json", R"({
    "TestGun": { "speed": 4, "holder": "#Hand", "rules": [{"class": "Clamp", "range": [0, 5]}] },
    "children": [ {"name": "Hand", "TestGun": {"speed": 2}} ] })");
  // "becomes" turns both guns into LaserGuns, and "each" then reaches them under the name of their
  // base class. "rules" is an object with class names as keys here: it changes the Clamp already
  // present and adds a Double, instead of replacing the list.
  Write("laser.json", R"({
    "template": "base", "becomes": {"TestGun": "LaserGun"},
    "parts": { "Hand": {"LaserGun": {"speed": 9}} },
    "each": { "TestGun": {"costs": {"Gems": 1}}, "layer": "Character" },
    "LaserGun": { "watts": 7, "rules": { "Double": {}, "Clamp": {"range": {"max": 3}} } } })");

  SceneObject& laser = Instantiate(Assets::Load<SceneObject>("laser"));
  const LaserGun* gun = laser.Get<LaserGun>();
  const SceneObject& hand = *laser.FindChild("Hand");
  // An ASSERT, since the lines below follow the pointers.
  ASSERT_TRUE(gun && hand.Get<LaserGun>());
  EXPECT_EQ(gun->_speed, 4);
  EXPECT_EQ(gun->_watts, 7);
  EXPECT_EQ(gun->_holder, hand.Get<TestGun>()) << "references go along";
  EXPECT_EQ(hand.Get<TestGun>()->_speed, 9) << "what a part says for itself counts more than what all get";
  EXPECT_EQ(hand.Get<TestGun>()->_costs.at("Gems"), 1);
  EXPECT_EQ(Layers::Name(hand.Layer()), "Character");
  ASSERT_EQ(gun->_rules.size(), 2u);
  // Clamp keeps its place at index 0, although the file names Double first, and its max went from
  // 5 to 3. Double comes after it and makes 40 of 20.
  EXPECT_EQ(gun->_rules[0]->Apply(20), 3);
  EXPECT_EQ(gun->_rules[1]->Apply(20), 40);
}

TEST_F(AssetsTest, AListMayNameAFolder) {
  for (const char* name : {"Tiny", "Small", "Big"})
    Write(fmt::format("ammo/{}.json", name), R"({"class": "AmmoConfig"})");
  Write("ammo/old/Stone.json", R"({"class": "AmmoConfig"})");
  Write("box.json", R"({"class": "AmmoBox", "Kinds": ["ammo/Small", "ammo/*"]})");
  std::vector<std::string> names;
  // Small was named first and is not repeated by the star. The rest follows by name, Big before
  // Tiny, and not in the order of writing.
  for (const AmmoConfig* one : Assets::Load<AmmoBox>("box").Kinds) names.push_back(one->Name());
  EXPECT_EQ(names, (std::vector<std::string>{"Small", "Big", "Tiny"})) << "those named keep their place";
}

TEST_F(AssetsTest, ErrorsNameFilePlaceAndTheNearestName) {
  // Both files serve the template cases below: "base" has no gun at all, and "laser" has one of
  // the derived class.
  Write("base.json", R"({"name": "Base"})");
  Write("laser.json", R"({"LaserGun": {}})");
  // Pairs of a file's text and its whole message. The line breaks inside the texts are placed so
  // that the reported line shows where the fault was found. Numbers in a path count from 0, so
  // "rules/1" is the second rule. For a missing comma the column is the end of the next token:
  // "active" with its quotes ends at column 8.
  const std::pair<const char*, const char*> cases[] = {
      {"{\n\"TestGun\": {\n\"speeed\": 1}}",
       "guard.json:3: TestGun/speeed: TestGun has no such field; did you mean \"speed\"?"},
      {"{\"TestGun\": {\"speed\": \"fast\"}}", "guard.json:1: TestGun/speed: expected a number, found \"fast\""},
      {"{\"BoxColider\": {}}",
       "guard.json:1: BoxColider: Component class \"BoxColider\" is unknown; did you mean \"BoxCollider\"?"},
      {"{\"TestGn\": {}}", "guard.json:1: TestGn: Component class \"TestGn\" is unknown"},  // the game has no TestGun
      {"{\"TestGun\": {\"speed\": -1}}", "guard.json:1: TestGun/speed: expected a number from 0 to 1000, found -1"},
      {"{\"TestGun\": {\"speed\": 1e300}}", "guard.json:1: TestGun/speed: expected a smaller number, found 1e+300"},
      {"{\"TestGun\": {\n\"speed\": 1e999}}", "guard.json:2: number overflow parsing '1e999'"},
      {"{\"TestGun\": {\n\"rules\": [\"Clamp\",\n{\"class\": \"Clam\"}]}}",
       "guard.json:3: TestGun/rules/1/class: Rule class \"Clam\" is unknown; did you mean \"Clamp\"?"},
      {"{\"TestGun\": {\"rules\": [{\"class\": \"Limit\", \"of\": \"Double\"},\n\"Limit\"]}}",
       "guard.json:2: TestGun/rules/1: Limit lacks \"of\", a kind of Rule"},
      {"{\"TestGun\": {\"fire\": \"Brust\"}}",
       "guard.json:1: TestGun/fire: Fire has no \"Brust\"; did you mean \"Burst\"?"},
      {"{\"TestGun\": {\"holder\": \"#Nobody\"}}", "guard.json:1: TestGun/holder: no object is called \"Nobody\" here"},
      {"{\"TestGun\": {\"holder\": \"#Hnad\"}, \"children\": [{\"name\": \"Hand\"}]}",
       "guard.json:1: TestGun/holder: no object is called \"Hnad\" here; did you mean \"Hand\"?"},
      {"{\"TestGun\": {\"ammo\": \"guar\"}}",
       "guard.json:1: TestGun/ammo: there is no asset \"guar\"; did you mean \"guard\"?"},
      {"{\"TestGun\": {\"rules\": [\"Clamp\",\n\"rule/*\"]}}",
       "guard.json:2: TestGun/rules/1: \"rule/*\" stands for no asset"},
      {"{\"children\": [{\"nam\": \"x\"}]}", "guard.json:1: children/0/nam: unknown; did you mean \"name\"?"},
      {"{\"TestGun\": {\"recoil\": [[0, 1],\n[1, \"x\"]]}}",
       "guard.json:2: TestGun/recoil/1/1: expected a number, found \"x\""},
      {"{\"TestGun\": {\"recoil\": [[2, 1], [2, 3]]}}", "guard.json:1: TestGun/recoil: two keys stand at 2"},
      {"{\"TestGun\": {\"tracer\": [[0, \"#red\"]]}}",
       "guard.json:1: TestGun/tracer/0/1: expected a Color, found \"#red\""},
      {"{\"template\": \"base\", \"becomes\": {\"TestGun\": \"LaserGun\"}}",
       "guard.json:1: becomes/TestGun: the template has no TestGun"},
      {"{\"template\": \"base\", \"becomes\": {\"LaserGun\": \"TestGun\"}}",
       "guard.json:1: becomes/LaserGun: LaserGun class \"TestGun\" is of another kind"},
      {"{\"template\": \"laser\", \"TestGun\": {}}",
       "guard.json:1: TestGun: would be added beside the template's LaserGun"},
      {"{\"children\": [\n{\"template\": \"guard\"}]}",
       "guard.json:2: children/0/template: \"guard\" is a template of itself"},
      {"{\"name\": \"a\",\n\"name\": \"b\"}", "guard.json:2: \"name\" is there twice"},
      {"{\"TestSight\": {\n\"gun\": null}}", "guard.json:2: TestSight/gun: is missing"},
      {"{\"template\": 3}", "guard.json:1: template: expected an asset's path, found 3"},
      {"{\"class\": 3}", "guard.json:1: class: expected the name of a class, found 3"},
      {"{\"objects\": 3}", "guard.json:1: objects: expected a list, found 3"},
      {"{\"name\": ", "guard.json:1: the file ends before all brackets and braces are closed"},
      {"{\"name\": \"a\"\n\"active\": true}", "guard.json:2: a comma is missing before column 8"},
      {"{\"children\": [{},\n]}", "guard.json:2: there is a comma too many before column 1"},
      {"{\"name\": {\n}, \"tags\": []}}", "guard.json:2: the file should end before column 15"},
      {"{\"name\": {\"a\": []\n]}", "guard.json:2: a '}' is missing before column 1"},
      {"{\"name\"\n\"a\"}", "guard.json:2: a colon is missing before column 3"},
      {"{\"name\": \"a,\n\"b\": 1}", "guard.json:1: the text that begins here is never closed"},
      {"{\"name\": “a”}", "guard.json:1: column 10: expected a text in double quotes, a number, true, false or null"},
      {"{\"speed\": 2,5}", "guard.json:1: column 13: unexpected number literal; expected string literal"},
      {"{ /* \"name\": \"a\" }", "guard.json:1: column 19: invalid comment; missing closing '*/'"},
      {"\n", "guard.json:1: is empty"},
  };
  // Each case writes guard.json anew, so the cases do not build on each other.
  for (const auto& [text, expected] : cases) EXPECT_EQ(ErrorOf(text), expected);
}

TEST_F(AssetsTest, WhatIsBrokenIsToldOnceAndInItsOwnFile) {
  // The only fault in these files. Others reach it directly, through a template or through a list,
  // and must not report it again.
  Write("ammo/Small.json", "{\"class\": \"AmmoConfig\",\n\"Shotz\": 3}");
  Write("base.json", R"({"TestGun": {"ammo": "ammo/Small"}, "children": [{"name": "Hand"}]})");
  Write("guard.json", R"({"template": "base", "parts": {"Hand": {"TestGun": {}}}, "TestGun": {"holder": "#Hand"}})");
  Write("hall.json", R"({"objects": [{"template": "guard"}, {"TestGun": {"ammo": "ammo/Small"}}]})");
  Write("box.json", R"({"class": "AmmoBox", "Kinds": ["ammo/Small", "ammo/Small"]})");
  Write("range.json", R"({"objects": [{"TestSight": {"gun": "base"}}, {"TestSight": {"gun": "base"}}]})");
  // Holds the folder's name too, because Check is compared directly and not through ErrorOf.
  const std::string error =
      _folder.filename().string() + "/ammo/Small.json:2: Shotz: AmmoConfig has no such field; did you mean \"Shots\"?";
  // Comparing with a vector of one also proves that no further message came.
  EXPECT_EQ(Assets::Check(), std::vector{error});
  try {
    Assets::LoadAny("box");
    // Reached only if the load did not throw, which would otherwise pass unnoticed.
    ADD_FAILURE() << "it holds what is broken";
  } catch (const BrokenAsset& thrown) {
    EXPECT_EQ(thrown.what(), error) << "whoever refers to it twice tells it once";
  }
}

TEST_F(AssetsTest, ACircleOfTemplatesIsToldOnce) {
  Write("egg.json", R"({"template": "hen"})");
  Write("hen.json", R"({"template": "egg"})");
  // Both files are part of the circle, but one message is enough.
  EXPECT_EQ(Assets::Check().size(), 1U);
}

TEST_F(AssetsTest, ASceneBuildsInTheBackgroundAndWaitsForItsActivation) {
  // A refers to B, which comes later in the list, so references have to be resolved after the
  // objects exist.
  Write("hall.json", R"({"objects": [ {"name": "A", "TestGun": {"holder": "#B"}}, {"name": "B", "TestGun": {}} ]})");
  SceneObject& old = Add("old");
  SceneObject& kept = Add("kept");
  Scenes::Keep(kept);
  // Follows the old object's life and turns null once it is destroyed.
  const Ref<SceneObject> reference = &old;
  const auto load = Scenes::Load("hall");
  load->AllowActivation(false);
  // Gives the load time to finish, yet it has to stop at 0.9 and keep its objects out of Find
  // until activation is allowed.
  RunFrames(5);
  EXPECT_FLOAT_EQ(load->Progress(), 0.9f);
  EXPECT_EQ(Scenes::Find("A"), nullptr);
  load->AllowActivation(true);
  // One frame is enough to swap: the old object goes, the one marked with Keep stays, and A and B
  // appear.
  RunFrames();
  EXPECT_TRUE(load->IsDone());
  EXPECT_EQ(reference, nullptr);
  EXPECT_EQ(Scenes::Find("kept"), &kept);
  EXPECT_EQ(Scenes::Find("A")->Get<TestGun>()->_holder, Scenes::Find("B")->Get<TestGun>());
}

TEST_F(AssetsTest, ASceneGoesOnWithoutWhatIsFaulty) {
  // Three different faults: A's sight has no gun, B misspells the field, and C's gun refers to a
  // broken asset.
  Write("hall.json", R"({"objects": [ {"name": "A", "TestSight": {}},
                                      {"name": "B", "TestSight": {"gum": 1}, "TestGun": {}},
                                      {"name": "C", "TestGun": {"ammo": "broken"}} ]})");
  Write("broken.json", R"({"class": "AmmoConfig", "Shotz": 3})");
  Scenes::Load("hall");
  RunFrames(2);
  // The faults of the scene arrive together as one error.
  EXPECT_EQ(errors.size(), 1U);
  // The exchange takes the expected error out of the list while checking it.
  EXPECT_THAT(std::exchange(errors, {}).front(),
              testing::AllOf(testing::HasSubstr("gun: is missing"), testing::HasSubstr("\"gun\"?")));
  // Only the faulty component is left out: the objects are still there, and B keeps its gun beside
  // the failed sight.
  EXPECT_FALSE(Scenes::Find("A")->Get<TestSight>());
  EXPECT_TRUE(Scenes::Find("B")->Get<TestGun>());
  EXPECT_FALSE(Scenes::Find("C")->Get<TestGun>()) << "it would complain a second time";
}

TEST_F(AssetsTest, ScenesLoadedInOneFrameStandTogetherInTheNext) {
  Write("hall.json", R"({"objects": [{"name": "Hall"}]})");
  Write("lamps.json", R"({"objects": [{"name": "Lamps"}]})");
  Scenes::Load("hall");
  // Additive, so it joins the scene asked for just before. That first load replaces what stood
  // there, but must not clear away the second one.
  Scenes::Load("lamps", LoadMode::Additive);
  RunFrames();
  EXPECT_TRUE(Scenes::Find("Hall"));
  EXPECT_TRUE(Scenes::Find("Lamps"));
}

}  // namespace
