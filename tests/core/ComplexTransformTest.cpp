/*
 * Checks that several writers can move, turn, scale and switch one object, each under its own key,
 * without disturbing the others. A test builds the object from JSON, writes shares through the
 * component and reads the combined result from the engine's transform. Further tests cover values
 * written before the object is first active and tweens that drive a single share.
 */
#include "core/scene/ComplexTransform.h"

#include "core/scene/ComplexTransformUtils.h"
#include "tests/core/CoreTest.h"

using namespace game;

namespace {

class ComplexTransformTest : public ContentTest {
 protected:
  // Both arguments are pieces of JSON: fields is a complete object for the component, and pose is
  // one or more members placed before it, so it must not be empty. A later call overwrites
  // thing.json, but objects already instantiated stay.
  ComplexTransform& Make(std::string_view fields = "{}", std::string_view pose = R"("position": [2, 0, 0])") {
    Write("thing.json", fmt::format(R"({{ "name": "thing", {}, "ComplexTransform": {} }})", pose, fields));
    return *Instantiate(Assets::Load<SceneObject>("thing")).Get<ComplexTransform>();
  }
};

TEST_F(ComplexTransformTest, WritersDoNotOverwriteEachOther) {
  ComplexTransform& view = Make();
  const engine::Transform& shown = view.GetTransform();
  view.Positions.SetValue("step", {1, 0, 0});
  view.Positions.SetValue("jump", {0, 3, 0});
  view.Scales.SetValue("breath", glm::vec3(0.25f));
  EXPECT_EQ(shown.Position(), glm::vec3(3, 3, 0));
  // The share 0.25 is added to the original 1; multiplying would have given 0.25.
  EXPECT_EQ(shown.LocalScale(), glm::vec3(1.25f)) << "sizes are added";
  view.Positions.RemoveValue("step");
  EXPECT_EQ(shown.Position(), glm::vec3(2, 3, 0));
  view.ResetPositions();
  // The reset forgets the shares but not the place: what was shown becomes the new starting point,
  // and "jump" reads zero again.
  EXPECT_EQ(shown.Position(), glm::vec3(2, 3, 0));
  EXPECT_EQ(view.Positions.GetValue("jump"), glm::vec3(0));
}

TEST_F(ComplexTransformTest, TurnsFollowOneAnother) {
  ComplexTransform& view = Make("{}", R"("rotation": [90, 0, 0])");
  view.Rotations.SetValue("turn", FromAngles({0, 90, 0}));
  // The written turn acts first and the object's own rotation after it. Quarter turns about
  // different axes do not commute, so the reverse order would face elsewhere.
  const glm::vec3 ahead = FromAngles({90, 0, 0}) * (FromAngles({0, 90, 0}) * glm::vec3(0, 0, 1));
  EXPECT_LT(glm::distance(view.GetTransform().Forward(), ahead), 1e-5f);
}

TEST_F(ComplexTransformTest, WhatComesBeforeItsFirstDayCountsFromThenOn) {
  Write("parent.json", R"({ "name": "parent", "position": [10, 0, 0], "children": [
    { "name": "sleeper", "active": false, "position": [1, 0, 0], "ComplexTransform": { "isPositionsLocal": true,
      "exts": [{ "class": "PositionOffsetComplexTransformExt", "key": "chance", "offset": { "x": [2, 2], "y": [0, 0], "z": [0, 0] } }] } }] })");
  SceneObject& sleeper = *Instantiate(Assets::Load<SceneObject>("parent")).Child(0);
  auto& view = *sleeper.Get<ComplexTransform>();
  view.Positions.SetValue("early", {0, 5, 0});
  // The value is kept but not yet shown, because the object has not been active.
  EXPECT_EQ(sleeper.GetTransform().LocalPosition(), glm::vec3(1, 0, 0));
  sleeper.SetActive(true);
  // The offset range 2 to 2 leaves nothing to chance: x is 1 + 2 = 3, and the early value adds 5
  // to y.
  EXPECT_EQ(sleeper.GetTransform().LocalPosition(), glm::vec3(3, 5, 0));
}

TEST_F(ComplexTransformTest, ActivityNeedsAllOrAny) {
  for (const auto& [fields, mode] : {std::pair("{}", "And"), {R"({ "boolListType": "None" })", "None is And"}}) {
    ComplexTransform& view = Make(fields);
    view.Activity().SetValue("shop", false);
    view.Activity().SetValue("menu", true);
    EXPECT_FALSE(view.Owner().IsActive()) << mode;
    view.Activity().SetValue("shop", true);
    EXPECT_TRUE(view.Owner().IsActive()) << mode;
  }
  ComplexTransform& any = Make(R"({ "boolListType": "Or" })");
  // An Or over no values would be false, yet an object nobody has written to stays active.
  EXPECT_TRUE(any.Owner().IsActive()) << "until somebody says a word";
  any.Activity().SetValue("shop", false);
  EXPECT_FALSE(any.Owner().IsActive());
  any.Activity().SetValue("menu", true);
  EXPECT_TRUE(any.Owner().IsActive());
}

TEST_F(ComplexTransformTest, TweensMoveOnlyTheirOwnShare) {
  ComplexTransform& view = Make();
  view.Positions.SetValue("shake", {0, 0, 7});
  ComplexTransformUtils::TweenMoveY(view, "shake", 4, 0.1f);
  ComplexTransformUtils::TweenScale(view, "grow", 0.5f, 0.1f);
  ComplexTransformUtils::TweenPath(view, "path", {{1, 0, 0}, {1, 1, 0}}, 0.1f, Path::Kind::Linear, -1);
  RunFrames(10);
  EXPECT_EQ(view.Positions.GetValue("shake"), glm::vec3(0, 4, 7));
  // The starting place (2, 0, 0), the shake (0, 4, 7) and the path's end (1, 1, 0) add up to (3,
  // 5, 7).
  EXPECT_EQ(view.GetTransform().Position(), glm::vec3(3, 5, 7));
  EXPECT_EQ(view.GetTransform().LocalScale(), glm::vec3(1.5f));
  ComplexTransformUtils::TweenMove(view, "shake", {0, 0, 0}, 1);
  // Killed before a frame has run, so the share must not have begun to move to zero.
  Tween::KillAll(view);
  RunFrames(10);
  EXPECT_EQ(view.Positions.GetValue("shake"), glm::vec3(0, 4, 7)) << "found by the component";
}

}  // namespace
