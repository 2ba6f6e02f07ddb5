#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"

#include "engine/physics/Body.h"
#include "tests/ui/WidgetsTest.h"
#include "ui/animation/DynamicUiElement.h"

using namespace game;

namespace {

constexpr std::string_view kSparks = R"("ParticleSystem": { "seconds": 9, "rate": 100, "life": [9, 9] })";

class EffectsTest : public WidgetsTest {
 protected:
  EffectsTest() { Write("Sparks.json", fmt::format(R"({{ "name": "Sparks", "scale": [2, 2, 2], {} }})", kSparks)); }
  EffectSpawner& MakeSpawner(std::string_view fields = "") {
    SceneObject& object = Make(fmt::format(
        R"({{ "name": "spawner", "position": [1, 2, 3], "EffectSpawner": {{ "info": {{ "sourceEffect": "Sparks" {} }} }} }})",
        fields));
    object.SetParent(nullptr);
    return *object.Get<EffectSpawner>();
  }
};

TEST_F(EffectsTest, GoBackToTheirPoolWhenTheirTimeIsUp) {
  EffectSpawner& spawner = MakeSpawner(R"(, "lifeTime": 0.5, "scaleMultiplier": 3)");
  int spawned = 0;
  spawner.Info().OnSpawned.Add(&owner, [&](SpawnedEffect&) { ++spawned; });
  Ref<SpawnedEffect> effect = spawner.Spawn();
  const Ref<ParticleSystem> first = effect->Effect;
  EXPECT_EQ(first->GetTransform().Position(), spawner.GetTransform().Position());
  EXPECT_EQ(first->GetTransform().LocalScale(), glm::vec3(6));
  RunFrames(4, 0.1);
  EXPECT_TRUE(first->IsAlive());
  RunFrames(3, 0.1);
  EXPECT_FALSE(effect);
  EXPECT_FALSE(first->Owner().IsActive());
  EXPECT_EQ(spawner.Spawn()->Effect.Get(), first.Get());
  EXPECT_TRUE(first->Particles().empty()) << "nothing is left of the first time";
  EXPECT_EQ(spawned, 2);
}

TEST_F(EffectsTest, OneOfTheSceneThatPlaysAgainHasItsWholeTimeAgain) {
  SceneObject& object = Make(fmt::format(R"({{ "name": "spawner",
      "EffectSpawner": {{ "info": {{ "sourceEffect": "#Own", "lifeTime": 0.5 }} }},
      "children": [{{ "name": "Own", {} }}] }})",
                                         kSparks));
  auto& spawner = *object.Get<EffectSpawner>();
  const SceneObject& own = *object.FindChild("Own");
  spawner.Spawn();
  RunFrames(4, 0.1);
  spawner.Spawn();
  RunFrames(3, 0.1);
  EXPECT_TRUE(own.IsActive());
  RunFrames(3, 0.1);
  EXPECT_FALSE(own.IsActive());
}

TEST_F(EffectsTest, AColourAndAPlaceGoBackWithTheCopy) {
  EffectSpawner& spawner = MakeSpawner(R"(, "hasSortingData": true, "sortingData": ["Default", 7])");
  const Ref<SpawnedEffect> first = spawner.Spawn();
  const Ref<ParticleSystem> copy = first->Effect;
  copy->SetStartColor(Color(1, 0, 0));
  EXPECT_EQ(copy->GetSorting().order, 7);
  first->DestroyEffectImmediate(true);
  const Ref<ParticleSystem> next = MakeSpawner().Spawn()->Effect;
  ASSERT_EQ(next.Get(), copy.Get());
  EXPECT_EQ(next->StartColor(), Color());
  EXPECT_EQ(next->GetSorting().order, 0);
}

TEST_F(EffectsTest, AreLeftBehindByASpawnerThatEnds) {
  for (const bool isFollowing : {true, false}) {
    EffectSpawner& spawner = MakeSpawner(fmt::format(R"(, "useSourceTransform": {})", isFollowing));
    const Ref<SpawnedEffect> effect = spawner.Spawn();
    Destroy(spawner.Owner());
    RunFrames();
    EXPECT_EQ(bool(effect->Effect), !isFollowing);
    effect->DestroyEffectImmediate(true);
    EXPECT_FALSE(effect);
  }
}

TEST_F(EffectsTest, EndWithTheAnimationThatControlsThem) {
  for (const bool isControlled : {true, false}) {
    SceneObject& object = Make(fmt::format(R"({{ "EffectSpawner": {{ "info": {{ "sourceEffect": "Sparks" }} }},
        "DynamicUiElement": {{ "animationsSettings": [
          {{ "class": "Effect", "duration": 0.2, "shouldControlEffect": {} }}] }} }})",
                                           isControlled));
    object.SetParent(nullptr);
    auto& spawner = *object.Get<EffectSpawner>();
    auto& element = *object.Get<DynamicUiElement>();
    Ref<SpawnedEffect> effect;
    spawner.Info().OnSpawned.Add(&owner, [&](SpawnedEffect& spawned) { effect = &spawned; });
    element.Animate(AnimationTargetValueType::Target);
    RunFrames(1, 0.1);
    EXPECT_FALSE(effect);
    RunFrames(2, 0.1);
    ASSERT_TRUE(effect);
    element.StopAnimating(false);
    EXPECT_EQ(bool(effect), !isControlled);
  }
}

TEST_F(EffectsTest, AHitIsSeenWhereItHappensButNotWhileThingsSettle) {
  Write("Hits.json", R"({ "class": "CollisionEffectSettings", "collisionEffects": [
    { "layerMask": "Wall", "effect": { "sourceEffect": "Sparks" } }] })");
  for (const double age : {0.0, 3.0}) {
    SceneObject& floor =
        Make(R"({ "name": "floor", "layer": "Wall", "position": [0, -1, 0], "BoxCollider": { "size": [9, 1, 9] } })");
    SceneObject& ball = Make(R"({ "name": "ball", "position": [0, 0.5, 0], "Body": { "useGravity": false },
      "SphereCollider": {}, "ObjectCollisionEffect": { "effectSettings": "Hits" } })");
    for (SceneObject* object : {&floor, &ball}) object->SetParent(nullptr, false);
    RunFrames(int(age * 60) + 1);
    ball.Get<Body>()->SetVelocity({0, -5, 0});
    RunFrames(30);
    bool isSeen = false;
    for (const ParticleSystem* sparks : Scenes::FindAll<ParticleSystem>()) {
      isSeen = true;
      EXPECT_NEAR(sparks->GetTransform().Position().y, -0.5f, 0.1f);
    }
    EXPECT_EQ(isSeen, age > 2);
    for (SceneObject* object : {&floor, &ball}) DestroyNow(*object);
  }
}

}  // namespace
