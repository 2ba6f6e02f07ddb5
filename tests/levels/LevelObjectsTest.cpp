#include <set>

#include "audio/AudioSystemManager.h"
#include "audio/AudioSystemUnit.h"
#include "audio/Sound3dSfxSource.h"
#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/movement/MovementControllerBase.h"
#include "characters/movement/PatrolController.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/sight/CharacterTargetingController.h"
#include "characters/slicing/CharacterLocalSlicer.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "characters/weapons/FirearmsWeapon.h"
#include "characters/weapons/bullets/BulletBase.h"
#include "core/config/GameContainer.h"
#include "feedback/AnimationFeedback.h"
#include "levels/damage/ExplosionComponent.h"
#include "levels/fights/LevelBase.h"
#include "levels/map/LevelMap.h"
#include "levels/model/LevelEntityId.h"
#include "levels/objects/breakables/Barrel.h"
#include "levels/objects/breakables/BreakableObject.h"
#include "levels/objects/obstacles/LaserObstacle.h"
#include "levels/objects/obstacles/PatrolObstacle.h"
#include "levels/objects/obstacles/PendulumObstacle.h"
#include "levels/objects/obstacles/VisionTargetingObstacleExt.h"
#include "levels/objects/pickups/CurrencyTriggers.h"
#include "resources/currencies/Currencies.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// Levels drawn in a few letters, with the game's own pieces.
class LevelObjectsTest : public ServicesTest {
 protected:
  /// `more` stands among the level's children.
  LevelBase& Play(const std::string& rows, const std::string& more = "", const std::string& places = "") {
    const std::string yard = fmt::format(R"({{ "template": "weaponsBoard/Stage", "name": "Yard", "children": [
      {{ "template": "Prefabs/fight/Player" }}, {}
      {{ "name": "Map", "LevelMap": {{ "pieces": "configs/levels/Pieces", "places": {{ "P": "#Player"{} }},
        "rows": [ {} ] }} }} ] }})",
                                         more, places, rows);
    if (_yard.empty()) {
      Write("Yard.json", _yard = yard);
      Start(SOURCE_FOLDER "/gallery");
    }
    if (yard != _yard) throw std::logic_error("a case has one map: it would play the first one again");
    _level = Instantiate(Assets::Load<SceneObject>("Yard")).Get<LevelBase>();
    GameContainer::Instance().SetDefaultSpawnObjectsRoot(_level->SpawnObjectsRoot());
    _level->Create();
    _level->FinishSetup();
    _level->Initialize();
    _level->StartLevel();
    RunFrames(2);
    return *_level;
  }
  template <class T>
  T& Find() {
    T* found = _level->Owner().GetInTree<T>(true);
    if (!found) throw std::runtime_error("the level has none");
    return *found;
  }

  Ref<LevelBase> _level;

 private:
  std::string _yard;
};

constexpr const char* kShooter = R"(
  { "template": "weaponsBoard/Marksman", "name": "A", "Character": { "existedWeapons": ["#Gun"], "id": "configs/ids/Boss" },
    "parts": { "HandR": { "children": [{ "template": "Prefabs/weapons/Pistol", "name": "Gun",
      "FirearmsWeapon": { "bulletsInQueue": 3, "queueFrequency": 0.1, "shotFrequency": 1, "shotDelay": 0.2 } }] } } },)";

TEST_F(LevelObjectsTest, AFirearmShootsBurstsAndItsBulletsForgetWhoFiredThem) {
  Play(R"(".........", "A.......P")", kShooter, R"(, "A": "#A")");
  auto& gun = Find<FirearmsWeapon>();
  std::vector<double> shots;
  std::set<BulletBase*> flying;
  for (int frame = 0; frame < 150 && shots.size() < 4; ++frame) {
    RunFrames();
    std::set<BulletBase*> now;
    for (BulletBase* bullet : _level->Owner().GetAllInTree<BulletBase>()) {
      if (!flying.contains(bullet)) shots.push_back(Time::Scaled());
      now.insert(bullet);
    }
    flying = std::move(now);
  }
  ASSERT_EQ(shots.size(), 4u);
  EXPECT_NEAR(shots[2] - shots[0], 0.2, 0.05);
  EXPECT_NEAR(shots[3] - shots[0], 1.2, 0.08);  // the pause, and the delay of the next burst
  EXPECT_LT(_level->Player()->HealthComponent()->HealthRatio(), 1);

  BulletBase& last = **flying.rbegin();
  Collider& shooter = *gun.OwnerCharacter->CharacterRagdollController()->HipsEntitiy().Colliders().front();
  EXPECT_TRUE(last.Collider().Ignores(shooter));
  last.DestroyBullet(true);
  EXPECT_FALSE(last.Collider().Ignores(shooter));
  EXPECT_FALSE(last.Owner().IsActive());
}

TEST_F(LevelObjectsTest, AnAttackHurtsEachVictimOnceAndNeitherHisOwnMasterNorWhomItSpares) {
  const std::string kind = R"({ "template": "Prefabs/weapons/Axe", "name": "Kind", "ThrowableWeapon": {
    "excludeEntityIds": ["configs/ids/Boss"], "hasDeattachBounds": true, "deAttachColliderBounds": { "min": [-1, -2, -3], "max": [1, 2, 3] } } },)";
  Play(R"(".........", "A.......P")", kShooter + kind, R"(, "A": "#A")");
  Character &player = *_level->Player(), &victim = *_level->Enemies().front();
  auto& weapon = *player.CharacterWeaponController()->MainWeapon();
  auto& sparing = *_level->Owner().FindChild("Kind")->Get<WeaponBase>();
  sparing.Initialize();
  const auto hurts = [](WeaponBase& by, const Character& whom, size_t part) {
    DamageInfo info;
    info.Damage = 1;
    info.SetVelocity({9, 0, 0});
    info.FillDefault(whom.CharacterRagdollController()->RagdollEntities()[part]->Owner());
    return by.CalculateDamage(info);
  };
  EXPECT_FALSE(hurts(weapon, player, 0));
  EXPECT_FALSE(hurts(sparing, victim, 0));
  EXPECT_TRUE(hurts(sparing, player, 0));
  EXPECT_TRUE(hurts(weapon, victim, 0));
  EXPECT_FALSE(hurts(weapon, victim, 1)) << "another part of him, in the same attack";
  weapon.WeaponBase::Attack({});
  EXPECT_TRUE(hurts(weapon, victim, 1));

  sparing.SwitchAttaching(false);
  EXPECT_EQ(sparing.Owner().Get<BoxCollider>()->Size(), glm::vec3(2, 4, 6)) << "what lies about may have another shape";
}

TEST_F(LevelObjectsTest, ABlowThrowsHimBackByItsSpeedAndTheStrengthBehindIt) {
  Play(R"(".........", "A.......P")", kShooter, R"(, "A": "#A")");
  const CollisionEntity& hips = _level->Enemies().front()->CharacterRagdollController()->HipsEntitiy();
  WeaponBase& weapon = *_level->Player()->CharacterWeaponController()->MainWeapon();
  weapon.Pushing = 2;
  DamageInfo info;
  info.Damage = 1;
  info.SetVelocity({9, 0, 0});
  info.FillDefault(hips.Owner());
  EXPECT_TRUE(weapon.CalculateDamage(info));
  EXPECT_EQ(info.Push(), glm::vec3(18, 0, 0));
  RunFrames(2);
  EXPECT_GT(hips.Rigidbody().Velocity().x, 1);
}

TEST_F(LevelObjectsTest, WhoIsCutInTwoFallsWithWhatCamerasFollow) {
  const auto guard = [](const char* name) {
    return fmt::format(
        R"({{ "template": "Prefabs/fight/Guard", "name": "{}", "PatrolController": {{ "patrolPoints": ["#Player"] }} }},)",
        name);
  };
  Play(R"("A.......B", ".........", ".........", ".........", "....P....")", guard("A") + guard("B"),
       R"(, "A": "#A", "B": "#B")");
  const std::vector<Ref<Character>> victims = _level->Enemies();
  ASSERT_EQ(victims.size(), 2u);
  const float height = victims.front()->CenterPoint()->Position().y;
  float up = 1;
  for (const auto& victim : victims) {
    victim->HealthComponent()->ForceKill();
    // Above the hips, and below them.
    const glm::vec3 normal(0, up, 0);
    up = -1;
    CharacterLocalSlicer& slicer = *victim->HealthComponent()->LocalSlicer();
    slicer.Slice(Plane::Through(victim->CenterPoint()->Position() - normal * 0.3f, normal));
    for (int frame = 0; frame < 1000 && !slicer.IsDead(); ++frame) RunFrames();
    EXPECT_TRUE(slicer.IsDead());
  }
  RunFrames(90);
  for (const auto& victim : victims) EXPECT_LT(victim->CenterPoint()->Position().y, height - 2);
}

TEST_F(LevelObjectsTest, OnlyABlowToTheHeadCountsAsOne) {
  Play(R"(".........", "A.......P")", kShooter, R"(, "A": "#A")");
  const Character& victim = *_level->Enemies().front();
  for (const auto& part : victim.CharacterRagdollController()->RagdollEntities()) {
    DamageInfo info;
    info.Damage = 1;
    info.DamagedRigidbody = &part->Rigidbody();
    ASSERT_TRUE(victim.HealthComponent()->TryDamage(info));
    EXPECT_EQ(victim.HealthComponent()->IsHeadShot(), part->Owner().Name() == "Head") << part->Owner().Name();
  }
}

TEST_F(LevelObjectsTest, ACoinThatTwoPartsOfHimTouchIsTakenOnce) {
  Play(R"(".........", "P.......$")");
  auto& coin = Find<MainCurrencyTrigger>();
  const double before = CoinsCurrencyHandler::Instance().Balance();
  coin.DamageTrigger(*_level->Player());
  const double once = CoinsCurrencyHandler::Instance().Balance();
  EXPECT_GT(once, before);
  coin.DamageTrigger(*_level->Player());
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance(), once);
}

TEST_F(LevelObjectsTest, WhatFallsOutOfACrateOutlivesItAndComesToThePlayer) {
  Play(R"(".........", "P.......x")");
  const double before = CoinsCurrencyHandler::Instance().Balance();
  auto& crate = Find<BreakableObject>();
  const Ref<SceneObject> object = &crate.Owner();
  crate.TriggerBreak({1, 0, 0}, 10, 20);
  crate.TriggerBreak();  // once is enough
  EXPECT_EQ(crate.FragmentsRigidbodies().size(), 8u);
  const size_t drops = _level->Owner().GetAllInTree<MainCurrencyTrigger>().size();
  RunFrames(200);
  EXPECT_FALSE(object);
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance() - before, 2. * double(drops));
  EXPECT_TRUE(_level->Owner().GetAllInTree<MainCurrencyTrigger>().empty());
}

TEST_F(LevelObjectsTest, ASwitchOpensTheDoorsAndPutsTheBeamsOut) {
  Play(R"("........|", ">.......|", "P...!...|")");
  RunFrames(130);
  EXPECT_TRUE(Find<LaserObstacle>().IsActive());
  const auto gateHeight = [&] {
    return _level->Owner().FindChild("Map/Door/Frame/Gate")->Get<Collider>()->WorldBounds().Size().y;
  };
  EXPECT_NEAR(gateHeight(), 3, 0.01f);  // one door, as high as its letters
  CharacterWeaponControllerGame& weapons = *_level->Player()->CharacterWeaponController();
  weapons.StartAttack();
  RunFrames(30);
  weapons.Attack({{-1, 0.1f}, 0.5f});  // the screen's right is -x
  RunFrames(240);
  EXPECT_FALSE(Find<LaserObstacle>().IsActive());
  EXPECT_LT(gateHeight(), 0.1f);
}

TEST_F(LevelObjectsTest, ADoorWaitsForItsKey) {
  Play(R"("..k.....|", "P.......|")");
  const SceneObject& gate = *_level->Owner().FindChild("Map/Door/Frame/Gate");
  RunFrames(60);
  EXPECT_EQ(gate.GetTransform().LocalScale().y, 1);
  Find<LockKeyTrigger>().DamageTrigger(*_level->Player());
  RunFrames(60);
  EXPECT_LT(gate.GetTransform().LocalScale().y, 0.1f);
}

TEST_F(LevelObjectsTest, WhoStandsAtAWallIsNotHalfInIt) {
  LevelBase& level = Play(R"("A.......P")", R"({ "template": "Prefabs/fight/Guard", "name": "A" },)", R"(, "A": "#A")");
  const Bounds room = level.Owner().GetInTree<LevelMap>()->Room();
  EXPECT_GT(room.max.x - level.Owner().FindChild("A")->GetTransform().Position().x, 0.7f);
  EXPECT_GT(level.Player()->GetTransform().Position().x - room.min.x, 0.7f);
}

class ClosedDoorTest : public LevelObjectsTest, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(, ClosedDoorTest, testing::Values("Guard", "StealthGuard"));

TEST_P(ClosedDoorTest, HidesWhoIsBehind) {
  Play(
      R"("..|......", "..|......", "A.|.P...k")",
      fmt::format(
          R"({{ "template": "Prefabs/fight/{}", "name": "A", "PatrolController": {{ "patrolPoints": ["#Player"] }} }},)",
          GetParam()),
      R"(, "A": "#A")");
  auto& sight = Find<CharacterTargetingControllerBase>();
  int sightings = 0;
  sight.OnSwitchTargeting.Add(&sight, [&](Character&, bool isVisible) { sightings += isVisible; });
  RunFrames(60);
  EXPECT_EQ(sightings, 0);
  Find<LockKeyTrigger>().DamageTrigger(*_level->Player());
  RunFrames(60);
  EXPECT_GT(sightings, 0);
}

TEST_F(LevelObjectsTest, WhoThrowsAtAClosedDoorFromCloseByStaysOnHisSide) {
  Play(R"(".........", ".........", "....|....", "....|....", "....|....", "P...|....")");
  const float door = Find<ObstacleBase>().Owner().GetTransform().Position().x;
  Character& player = *_level->Player();
  CharacterWeaponControllerGame& weapons = *player.CharacterWeaponController();
  for (const float away : {0.45f, 0.6f, 0.8f, 1.1f})
    for (const float height : {1.2f, 2.5f})
      for (const float up : {-0.5f, 0.f, 0.5f}) {
        weapons.MainWeapon()->GetTransform().SetPosition({door + away, height, 0});
        weapons.StartAttack();
        RunFrames(20);
        weapons.Attack({glm::normalize(glm::vec2(-1, up)), 1});
        RunFrames(60);
        weapons.StartAttack();
        RunFrames(20);
        EXPECT_GT(player.CenterPoint()->Position().x, door) << away << " " << height << " " << up;
        weapons.Attack({{0, 0}, 0});
        RunFrames(20);
      }
}

TEST_F(LevelObjectsTest, APendulumIsDrawnBackAsFastWhateverTheFrameRate) {
  const auto angleAfter = [&](double frame) {
    Play(R"("....Y....", ".........", "P........")");
    RunFrames(int(0.5 / frame), frame);
    const float angle = Find<PendulumObstacle>().GetTransform().Angles().z;
    _level->Dispose();
    DestroyNow(_level->Owner());
    return angle;
  };
  EXPECT_NEAR(angleAfter(1 / 30.), angleAfter(1 / 120.), 5);
}

TEST_F(LevelObjectsTest, AnExplosionPushesFromItsMiddleAndSparesWhomItIsTold) {
  Play(R"(".........", "P.......o")");
  const Character& player = *_level->Player();
  const float before = player.HealthComponent()->CurrentHealth();
  auto& explosion = Find<ExplosionComponent>();
  explosion.GetTransform().SetPosition(player.CenterPoint()->Position() + glm::vec3(-1, 0, 0));
  explosion.ExcludeIds = {player.Id()};
  explosion.Explode();
  EXPECT_EQ(player.HealthComponent()->CurrentHealth(), before);
  explosion.ExcludeIds.clear();
  explosion.Explode();
  EXPECT_LT(player.HealthComponent()->CurrentHealth(), before);
  EXPECT_GT(player.HealthComponent()->LastDamageInfo()->Direction.x, 0.7f);
  EXPECT_FALSE(explosion.Owner().IsActive());
}

TEST_F(LevelObjectsTest, ABarrelThatIsGoneDoesNotAnswerItsLever) {
  Play(R"(".........", "P.......o")");
  const Character& player = *_level->Player();
  const float before = player.HealthComponent()->CurrentHealth();
  auto& barrel = Find<Barrel>();
  barrel.Explode();
  barrel.GetTransform().SetPosition(player.CenterPoint()->Position() + glm::vec3(-1, 0, 0));
  barrel.Explode();
  EXPECT_EQ(player.HealthComponent()->CurrentHealth(), before);
}

TEST_F(LevelObjectsTest, WhomABarrelHurtsWasHurtByWhoSetItOffUnlessThatIsHimself) {
  for (const bool isOwnFault : {false, true}) {
    Play(R"(".........", "A...o.oP.")", kShooter, R"(, "A": "#A")");
    const Character& player = *_level->Player();
    const Ref<Character> enemy = _level->Enemies().front();
    DamageInfo hit;
    hit.CharacterDamageBy = isOwnFault ? _level->Player() : enemy.Get();
    for (Barrel* barrel : _level->Owner().GetAllInTree<Barrel>())
      if (glm::distance(barrel->GetTransform().Position(), player.GetTransform().Position()) > 2) barrel->Damage(hit);
    const DamageInfo* last = player.HealthComponent()->LastDamageInfo();
    ASSERT_TRUE(last) << "one sets off the other";
    EXPECT_EQ(last->CharacterDamageBy, isOwnFault ? nullptr : enemy.Get());
    DestroyNow(_level->Owner());
  }
}

// Where each stood still, or what he looked at, and for how many seconds; he begins between the two points.
TEST_F(LevelObjectsTest, WhoPatrolsWaitsOnlyWhereHeHasArrived) {
  constexpr std::pair<const char*, const char*> kWays[] = {
      {"Rewind", " 0:0.5 -1:0.5 1:1.0 -1:0.5 0:1.0 -1:0.5"},  // twice at each end
      {"Loop", " 0:0.5 -1:0.5 1:0.5 0:0.5 -1:0.5 1:0.5"},
      {"FacingOnly", " -1:0.5 1:0.5 -1:0.5 1:0.5 -1:0.5 1:0.5"}};
  for (const auto& [type, stops] : kWays)
    Write(fmt::format("{}.json", type), fmt::format(R"({{ "name": "Yard", "children": [
      {{ "name": "Left", "position": [-1, 0, 0] }}, {{ "name": "Right", "position": [1, 0, 0] }},
      {{ "name": "Drone", "rotation": [0, 90, 0], "TransformMovementController": {{ "moveSpeed": 4, "rotationSpeed": 60, "movingAccuracy": 0.05, "controlPoint": "#Drone" }},
        "MovementImplementationBase": {{}}, "CameraObstacle": {{ "movementController": "#Drone", "patrolController": "#Drone" }},
        "PatrolController": {{ "type": "{}", "movementController": "#Drone", "waitTime": 0.5, "patrolPoints": ["#Left", "#Right"] }} }} ] }})",
                                                    type));
  Start();
  for (const auto& [type, stops] : kWays) {
    SceneObject& yard = Instantiate(Assets::Load<SceneObject>(type));
    const Transform& drone = yard.FindChild("Drone")->GetTransform();
    std::string found;
    float before = 9, still = 0;
    for (int frame = 0; frame < 600 && found.size() < std::strlen(stops); ++frame) {
      RunFrames();
      const float now = std::string_view(type) == "FacingOnly" ? drone.Forward().x : drone.Position().x;
      const bool moves = std::abs(now - before) > 1e-3f;
      if (moves && still > 0.2f) found += fmt::format(" {}:{:.1f}", std::lround(before), still);
      before = now;
      still = moves ? 0 : still + Time::Delta();
    }
    EXPECT_EQ(found, stops) << type;
    DestroyNow(yard);
  }
}

TEST_F(LevelObjectsTest, WhoIsHeldUpOnHisPatrolTurnsBack) {
  Play(
      R"(".........", "P..A.#..a")",
      R"({ "name": "a" }, { "template": "Prefabs/fight/Runner", "name": "A", "PatrolController": { "type": "Rewind", "patrolPoints": ["#a"] } },)",
      R"(, "A": "#A", "a": "#a")");
  const Transform& runner = _level->Enemies().front()->GetTransform();
  const float start = runner.Position().x;
  const auto goes = [&](float from, float to) {
    int frames = 0;
    while (++frames < 600 &&
           (std::abs(runner.Position().x - start) < from || std::abs(runner.Position().x - start) > to))
      RunFrames();
    return frames < 600;
  };
  EXPECT_TRUE(goes(0.5f, 2)) << "to the stone";
  EXPECT_TRUE(goes(0, 0.2f)) << "and back";
}

TEST_F(LevelObjectsTest, WhoGoesOnWithHisPatrolLooksWhereHeWalks) {
  Play(
      R"(".........", "P.A.....a")",
      R"({ "name": "a" }, { "template": "Prefabs/fight/Runner", "name": "A", "PatrolController": { "type": "Rewind", "patrolPoints": ["#a"] } },)",
      R"(, "A": "#A", "a": "#a")");
  Transform& runner = _level->Enemies().front()->GetTransform();
  const float way =
      std::copysign(1.f, _level->Owner().FindChild("a")->GetTransform().Position().x - runner.Position().x);
  RunFrames(60);
  const float start = runner.Position().x;
  auto& patrol = *runner.Owner().Get<PatrolController>();
  patrol.BreakPatrol();
  runner.SetRotation(LookRotation({way * 0.1f, 0, 1}));  // at the player
  patrol.ContinuePatrol();
  RunFrames(30);
  EXPECT_GT((runner.Position().x - start) * way, 0.5f);
  EXPECT_GT(runner.Forward().x * way, 0.9f);
}

constexpr const char* kDrone = R"({ "template": "Prefabs/traps/Drone" },)";
constexpr const char* kBelowIt = R"(".........", "....1....", ".........", ".........", "P........")";

TEST_F(LevelObjectsTest, TheLightOfADroneFindsWhoeverCanBeHurt) {
  Play(kBelowIt, kDrone, R"(, "1": "#Drone")");
  Character& player = *_level->Player();
  const auto stepBelow = [&](bool isImmortal) {
    player.SetImmortally(ImmortalReasons::Entry, isImmortal);
    const glm::vec3 place = player.GetTransform().Position();
    player.GetTransform().SetPosition(
        {Find<PatrolObstacle>().MovementController()->ControlPoint->Position().x, place.y, 0});
    RunFrames(5);
    player.GetTransform().SetPosition(place);
    RunFrames(5);
    return _level->IsLevelFinished();
  };
  EXPECT_FALSE(stepBelow(true));
  EXPECT_TRUE(stepBelow(false));
}

TEST_F(LevelObjectsTest, ALeverStopsADroneWhereItIs) {
  Play(kBelowIt, kDrone, R"(, "1": "#Drone")");
  auto& drone = Find<PatrolObstacle>();
  const Transform& flyer = *drone.MovementController()->ControlPoint;
  const auto flies = [&] {
    const glm::vec3 before = flyer.Position();
    RunFrames(30);
    return glm::distance(flyer.Position(), before) > 0.3f;
  };
  EXPECT_TRUE(flies());
  drone.Deactivate();
  EXPECT_FALSE(flies());
  drone.Activate();
  EXPECT_TRUE(flies());
}

TEST_F(LevelObjectsTest, ACameraThatALeverHasShutSeesNobody) {
  Play(R"("....V....", ".........", ".........", "....P....")");
  auto& camera = Find<PendulumWithDelayedObstacle>();
  const auto seesWhoStandsBelow = [&] {
    camera.Halt();
    camera.Owner().FindChild("Head")->GetTransform().SetLocalRotation(glm::quat(1, 0, 0, 0));
    RunFrames(30);
    return camera.Exts().GetExt<VisionTargetingObstacleExt>()->IsTargetVisible.Value();
  };
  camera.Deactivate();
  EXPECT_FALSE(seesWhoStandsBelow());
  camera.Activate();
  EXPECT_TRUE(seesWhoStandsBelow());
}

TEST_F(LevelObjectsTest, StepsSoundLikeTheGroundAndSawsAreHeard) {
  LevelBase& level =
      Play(R"(".........", "....P....", "..=====..", ".*.......", ".........", ".........", ".......*.")");
  const auto hears = [](const char* unit) {
    AudioSystemSource* source;
    return AudioSystemManager::Instance().TryGetExisted(&Assets::Load<AudioSystemUnit>(unit), source);
  };
  auto& feet = *level.Player()->Owner().Get<StepsEventHandler>();
  feet.OnEvent("Step");
  EXPECT_TRUE(hears("audio/StepWood"));
  EXPECT_FALSE(hears("audio/StepGrass"));
  level.Player()->GetTransform().SetPosition(level.Owner().GetInTree<LevelMap>()->CellToWorld(6, 4));
  feet.OnEvent("Step");
  EXPECT_TRUE(hears("audio/StepGrass"));

  const auto saws = level.Owner().GetAllInTree<Sound3dSfxSource>();
  ASSERT_EQ(saws.size(), 2u);
  for (auto* saw : saws) EXPECT_TRUE(saw->IsPlaying());  // each by itself: no saw is as loud as another
}

TEST_F(LevelObjectsTest, AMirrorThrowsBackWhatHitsIt) {
  Write("Mirror.json", R"({ "name": "Mirror", "layer": "Wall", "BoxCollider": { "size": [9, 1, 2] },
    "RicochetComponent": { "targetLayers": "Bullets", "velocityCoef": 0.5 } })");
  Start();
  Instantiate(Assets::Load<SceneObject>("Mirror"));
  SceneObject& bullet = Instantiate(Assets::Load<SceneObject>("Prefabs/weapons/bullets/Bullet"));
  bullet.GetTransform().SetPosition({0, 2, 0});
  bullet.Get<Body>()->SetVelocity({3, -9, 0});
  RunFrames(30);
  const glm::vec3 velocity = bullet.Get<Body>()->Velocity();
  EXPECT_NEAR(velocity.x, 1.5f, 0.05f);
  EXPECT_NEAR(velocity.y, 4.5f, 0.05f);
}

}  // namespace
