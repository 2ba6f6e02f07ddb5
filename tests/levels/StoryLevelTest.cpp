#include <set>

#include "characters/Character.h"
#include "characters/CharacterAnimatorController.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/markers/CharacterMarkers.h"
#include "characters/movement/CharacterMovementController.h"
#include "characters/movement/MovementImplementationBase.h"
#include "characters/ragdoll/CollisionEntity.h"
#include "characters/sight/VisionFan.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "characters/weapons/ThrowableWeapon.h"
#include "core/states/GameStateManager.h"
#include "core/time/CommonDateManager.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"
#include "levels/camera/CameraController.h"
#include "levels/conditions/LevelConditions.h"
#include "levels/damage/LayerNames.h"
#include "levels/fights/LevelBonus.h"
#include "levels/hud/BossHealthBarUiController.h"
#include "levels/hud/CharacterHealthBarUi.h"
#include "levels/hud/DamageInfoUiElement.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/map/LevelMap.h"
#include "levels/markers/WocConnectorBase.h"
#include "levels/objects/BonusFinishTrigger.h"
#include "levels/objects/pickups/CurrencyTriggers.h"
#include "levels/provider/LevelsManager.h"
#include "meta/idle/IdleController.h"
#include "modes/arena/fight/LevelArena.h"
#include "modes/arena/lobby/ArenaGameStateEntity.h"
#include "modes/arena/screens/ReviveScreen.h"
#include "modes/daily/DailyEventsManager.h"
#include "modes/stealth/StealthModeManager.h"
#include "resources/currencies/Currencies.h"
#include "skins/kinds/WeaponSkins.h"
#include "tests/services/ServicesTest.h"
#include "ui/pointer/ButtonListeners.h"

using namespace game;

namespace {

/// The game from its menu on, with the story's own levels.
class StoryLevelTest : public ServicesTest {
 protected:
  StoryLevelTest() {
    Start();
    Sent("result");
    GameStateManager::Instance().SetState(GameState::Menu);
    RunFrames(60);
  }
  static LevelBase& Level() { return *LevelsManager::Instance().GetCurrentLevel<LevelBase>(); }
  static void Begin() {
    GameStateManager::Instance().SetState(GameState::Game);
    RunFrames(60);
  }
  static void BeginLevel(const std::string& name) {
    auto info = CommonCreateLevelInfo::Default();
    const auto found = LevelsManager::Instance().Provider().Config().LevelInfoByName(name);
    info->LocationInfo = found.Location;
    info->LevelInfo = found.Level;
    LevelsManager::Instance().Provider().CreateLevel(info);
    Begin();
  }
  static void BeginArena() {
    GameStateManager::Instance().SetState(GameState::Revive);
    ArenaGameStateEntity::Instance().StartFight();
    for (int i = 0; i < 600 && GameStateManager::Instance().State() != GameState::Game; ++i) RunFrames();
  }
  static void Kill(Character& character) {
    character.HealthComponent()->ForceKill();
    RunFrames(150);
  }
  /// A finger comes down on the picture, and stays.
  static void Press() {
    auto* area = ScreensManager::Instance().CurrentScreen.Value()->Owner().GetInTree<ButtonPointerListener>();
    area->ProcessPointerDown({}, CurrentControlType::Ui);
    RunFrames(30);
  }
  static ThrowableWeapon& Axe() {
    return dynamic_cast<ThrowableWeapon&>(*Level().Player()->CharacterWeaponController()->MainWeapon());
  }
  static Words Results() {
    Words events = Sent("result");
    std::erase_if(events, [](const std::string& event) { return !event.starts_with("level_"); });
    return events;
  }
  static std::string Screen() {
    const ScreenBase* screen = ScreensManager::Instance().CurrentScreen.Value();
    return screen ? std::string(screen->Class().name) : "";
  }
  static void Next() {
    Click("Next");
    RunFrames(120);
  }
};

TEST_F(StoryLevelTest, TheLastEnemyWinsTheLevelAndTheNextOneFollows) {
  EXPECT_EQ(Screen(), "MenuScreen");
  EXPECT_EQ(Level().Name(), "t1");
  const auto isStarted = [] {
    const CommonConditionBase* last = nullptr;
    return LevelStartedCondition().IsSuccess(last);
  };
  EXPECT_FALSE(isStarted());
  Begin();
  EXPECT_TRUE(isStarted());
  EXPECT_EQ(Screen(), "GameScreen");
  const auto enemies = Level().Enemies();
  ASSERT_EQ(enemies.size(), 2u);
  Kill(*enemies.front());
  EXPECT_EQ(Screen(), "GameScreen");
  Kill(*enemies.back());
  EXPECT_EQ(Level().KilledEnemiesCount(), 2);
  EXPECT_TRUE(Level().Player()->IsImmortally());
  EXPECT_EQ(Screen(), "WinScreen");
  Next();
  EXPECT_EQ(Screen(), "MenuScreen");
  EXPECT_EQ(Level().Name(), "g1");
  EXPECT_EQ(Results(), (Words{"level_start", "level_finish win"}));
}

TEST_F(StoryLevelTest, ANewWeaponComesIntoHisHandWhereHeStands) {
  Character& player = *Level().Player();
  const glm::vec3 place = player.CenterPoint()->Position();
  player.ComboSkinController()->SetSkin(*Assets::Load<WeaponSkinReward>("skins/weapons/Spear").SkinInfo(), true);
  RunFrames(60);
  EXPECT_EQ(player.CharacterState(), CharacterState::Idle);
  EXPECT_LT(glm::distance(player.CenterPoint()->Position(), place), 0.1f);
  const WeaponBase& spear = *player.CharacterWeaponController()->MainWeapon();
  EXPECT_LT(glm::distance(spear.GetTransform().Position(), player.AttachPoint().GetTransform().Position()), 0.2f);
}

TEST_F(StoryLevelTest, MarksStandOverWhateverHatHeWears) {
  Character& player = *Level().Player();
  const auto markIn = [&](const char* skin) {
    player.ComboSkinController()->SetSkin(*Assets::Load<CharacterSkinReward>(skin).SkinInfo(), true);
    return player.WorldObjectPosition().y;
  };
  const float hair = markIn("skins/characters/Rookie");
  EXPECT_GT(markIn("skins/characters/Paladin"), hair + 0.3f);  // his plume
  EXPECT_EQ(markIn("skins/characters/Rookie"), hair);
}

TEST_F(StoryLevelTest, ThePlayersMarkLiesAboveThoseOfTheOthers) {
  BeginLevel("w6");
  const auto* marks =
      ScreensManager::Instance().CurrentScreen.Value()->Owner().GetInTree<CharacterWorldObjectConnectorUiController>();
  const auto isOnTop = [marks] { return marks->Owner().GetAllInTree<WocView>().back()->Target() == Level().Player(); };
  EXPECT_TRUE(isOnTop());
  auto* targets = Level().GetWorldObjectConnector<WocConnectorBase>(WocTypes::Default);
  targets->RemoveTarget(*Level().Player());
  RunFrames();
  targets->AddTarget(*Level().Player());
  EXPECT_TRUE(isOnTop()) << "after he came back into the fight";
}

TEST_F(StoryLevelTest, AThrownWeaponComesToRest) {
  Begin();
  CharacterWeaponControllerGame& weapons = *Level().Player()->CharacterWeaponController();
  weapons.StartAttack();
  RunFrames(30);
  weapons.Attack({{0, 1}, 1});
  RunFrames(30);
  EXPECT_TRUE(Axe().CanDamage());
  RunFrames(180);
  EXPECT_FALSE(Axe().CanDamage());
}

TEST_F(StoryLevelTest, AHitEndsTheAim) {
  Begin();
  Press();
  EXPECT_TRUE(Axe().IsThrowableAttached());
  EXPECT_LT(Time::Scale(), 0.5f);
  DamageInfo blow;
  blow.Damage = 1;
  Level().Player()->HealthComponent()->TryDamage(blow);
  RunFrames(30);
  EXPECT_FALSE(Axe().IsThrowableAttached());
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(StoryLevelTest, WhoAimsFallsWhereNothingHoldsHimUp) {
  for (const char* level : {"w6", "c13"}) {  // at whom he sees, and always at the same place
    GameStateManager::Instance().SetState(GameState::Menu);
    BeginLevel(level);
    Character& player = *Level().Player();
    player.SetImmortally(ImmortalReasons::Entry, true);
    Character& enemy = *Level().Enemies().front();
    const float ground = player.GetTransform().Position().y;
    for (const char* before : {"he walks", "he aims"}) {
      enemy.GetTransform().SetPosition(player.GetTransform().Position() + glm::vec3(2.5f, 2, 0));
      enemy.GetTransform().SetRotation(LookRotation({-1, 0, 0}));
      RunFrames(60);
      EXPECT_NEAR(enemy.GetTransform().Position().y, ground, 0.2f) << level << ", " << before;
      RunFrames(60);
      EXPECT_EQ(enemy.CharacterState(), CharacterState::Targeting) << level << ", " << before;
    }
  }
}

TEST_F(StoryLevelTest, WhoSleepsFallsWhereNothingHoldsHimUp) {
  BeginLevel("c15");
  Transform& enemy = Level().Enemies().front()->GetTransform();
  const glm::vec3 place = enemy.Position();
  enemy.SetPosition(place + glm::vec3(0, 1, 0));
  RunFrames(60);
  EXPECT_NEAR(enemy.Position().y, place.y, 0.1f);
}

TEST_F(StoryLevelTest, WhomAWallKeepsFromHisPlaceStaysThere) {
  BeginLevel("r15");
  Character& player = *Level().Player();
  const float wall = player.GetTransform().Position().x + 3;
  Character& enemy = *Level().Enemies().front();
  enemy.GetTransform().SetPose(player.GetTransform().Position() + glm::vec3(4.5f, 0, 0), LookRotation({-1, 0, 0}));
  RunFrames(240);
  const auto& movement = *enemy.Owner().Get<CharacterMovementController>();
  for (int frame = 0; frame < 300; ++frame) {
    RunFrames();
    ASSERT_FALSE(movement.Implementation()->IsMoving.Value()) << frame;
  }
  EXPECT_GT(enemy.GetTransform().Position().x, wall);
}

TEST_F(StoryLevelTest, WhoHangsFromHisWeaponThrowsIt) {
  auto info = CommonCreateLevelInfo::Default();
  const auto found = Assets::Load<CommonLocationsSettings>("configs/levels/DailyLevels").LevelInfoByName("d13");
  info->LocationInfo = found.Location;
  info->LevelInfo = found.Level;
  LevelsManager::Instance().Provider().CreateLevel(info);
  Begin();
  const auto& weapons = *Level().Enemies().front()->CharacterWeaponController();
  int frames = 0;
  while (weapons.IsWeaponReady() && ++frames < 300) RunFrames();
  EXPECT_LT(frames, 300);
}

TEST_F(StoryLevelTest, WhoStandsOnSomethingThatLiesBesideTheFightThrows) {
  BeginLevel("w6");
  Character& player = *Level().Player();
  player.SetImmortally(ImmortalReasons::Entry, true);
  const glm::vec3 place = player.GetTransform().Position() + glm::vec3(2.5f, 0, 0);
  SceneObject& chest = Add("chest");
  chest.GetTransform().SetPosition(place + glm::vec3(0, 0.15f, -0.45f));
  chest.Add<BoxCollider>().SetSize({1, 0.3f, 0.6f});
  chest.Add<Body>().SetKinematic(true);

  Character& enemy = *Level().Enemies().front();
  enemy.GetTransform().SetPose(place + glm::vec3(0, 0.5f, 0), LookRotation({-1, 0, 0}));
  RunFrames(30);
  ASSERT_GT(enemy.GetTransform().Position().y, place.y + 0.1f);
  ASSERT_TRUE(enemy.CharacterWeaponController()->IsWeaponReady());
  RunFrames(120);
  EXPECT_FALSE(enemy.CharacterWeaponController()->IsWeaponReady());
}

TEST_F(StoryLevelTest, WhatFallsWithSomebodyDoesNotCarryHim) {
  BeginLevel("w6");
  Character& enemy = *Level().Enemies().front();
  const glm::vec3 place = Level().Player()->GetTransform().Position() + glm::vec3(2.5f, 2, 0);
  SceneObject& plank = Add("plank");
  plank.GetTransform().SetPosition(place - glm::vec3(0, 0, 0.45f));
  plank.Add<BoxCollider>().SetSize({1, 0.3f, 0.6f});
  plank.Add<Body>();
  enemy.GetTransform().SetPosition(place + glm::vec3(0, 0.15f, 0));
  RunFrames(20);
  ASSERT_NEAR(enemy.GetTransform().Position().y, plank.GetTransform().Position().y, 0.3f);
  EXPECT_FALSE(enemy.Owner().Get<CharacterMovementController>()->IsHeldUp());
}

TEST_F(StoryLevelTest, NobodyStandsOnAWetRoof) {
  BeginLevel("g14");
  Transform& enemy = Level().Enemies().front()->GetTransform();
  const glm::vec3 roof = Level().Owner().FindChild("WetRoof 1")->GetTransform().Position();
  enemy.SetPosition(roof + glm::vec3(0, 0.5f, 0));
  RunFrames(120);
  EXPECT_LT(enemy.Position().y, roof.y - 1);
}

TEST_F(StoryLevelTest, ATurretThatSeesNobodyShowsItsBarrel) {
  BeginLevel("w15");
  RunFrames(60);
  const auto* gunner = Level().Owner().FindChild("C")->Get<CharacterMovementController>();
  EXPECT_GT(std::abs(gunner->EyePoint->Forward().x), 0.95f);
}

TEST_F(StoryLevelTest, TheKeyOfALevelIsNotThereAgainUntilTheLevelIsWon) {
  const auto key = [] { return Level().Owner().GetInTree<KeyCurrencyTrigger>(); };
  BeginLevel("g2");
  ASSERT_TRUE(key());
  key()->DamageTrigger(*Level().Player());
  Kill(*Level().Player());
  BeginLevel("g2");
  EXPECT_FALSE(key());
  BeginLevel("g4");
  ASSERT_TRUE(key()) << "others are";
  key()->DamageTrigger(*Level().Player());
  BeginLevel("g2");
  EXPECT_FALSE(key());
  for (const auto& enemy : std::vector(Level().Enemies())) Kill(*enemy);
  BeginLevel("g2");
  EXPECT_TRUE(key());
}

TEST_F(StoryLevelTest, AHandOrAFootInTheLightIsNotNoticed) {
  Begin();
  Character& player = *Level().Player();
  player.SetCharacterState(CharacterState::Falling);
  RunFrames(60);
  const LayerMask body = {Layers::Mask({"Ragdoll", "Character"})};
  Transform& eye = Instantiate(*SceneObject::Make("Eye")).GetTransform();
  eye.SetRotation(LookRotation({0, 0, -1}));
  std::string noticed;
  for (const char* name : {"Head", "Spine", "HandL", "LowerLegR", "FootL"}) {
    player.Owner().VisitTree([&](const SceneObject& part) {
      if (part.Name() == name) eye.SetPosition(part.Get<Collider>()->WorldBounds().Center() + glm::vec3(0, 0, 3));
    });
    if (VisionFan(0, 1).Sees(player, eye, 5, body, body)) noticed += name;
  }
  EXPECT_EQ(noticed, "HeadSpine");
}

TEST_F(StoryLevelTest, TheSecondTryOfAStealthLevelBeginsWhereTheFirstOneDid) {
  StealthModeManager& stealth = StealthModeManager::Instance();
  stealth.SetEvent(true, CommonDateManager::Instance().Now(), true, true);
  const auto start = [&](bool isRevive) {
    stealth.PlayDay(*stealth.Entities().front(), isRevive);
    RunFrames(180);
    return Level().Player()->GetTransform().Position();
  };
  const glm::vec3 first = start(false);
  EXPECT_LT(glm::distance(start(true), first), 0.01f);
  EXPECT_FALSE(Level().Player()->IsImmortally()) << "only on his way in";
}

TEST_F(StoryLevelTest, WhoTouchesTheScreenOnHisWayIntoTheSecondTryStandsInHisPlace) {
  StealthModeManager& stealth = StealthModeManager::Instance();
  stealth.SetEvent(true, CommonDateManager::Instance().Now(), true, true);
  for (const int frames : {3, 12, 25}) {
    stealth.PlayDay(*stealth.Entities().front(), true);
    for (int i = 0; i < 300 && !(Level().LevelType() == LevelTypes::Stealth &&
                                 Level().CurrentState.Value() == CommonLevelState::Started);
         ++i)
      RunFrames();
    RunFrames(frames);
    Press();
    const glm::vec3 hand = Level().Player()->AttachPoint().GetTransform().Position();
    EXPECT_LT(glm::distance(hand, Axe().GetTransform().Position()), 0.5f) << frames;
    EXPECT_FALSE(Level().IsLevelFinished()) << frames;
    Level().FinishLevel(false, CommonLevelFinishInfo::DestroyFinishType);
  }
}

TEST_F(StoryLevelTest, TheCameraOfTheArenaStepsBackWithoutHalting) {
  BeginArena();
  const Transform& camera = Level().CameraController()->GetTransform();
  for (int frame = 0; frame < 60; ++frame) {
    const float distance = camera.Position().z;
    RunFrames();
    EXPECT_GT(camera.Position().z, distance) << frame;
  }
}

TEST_F(StoryLevelTest, WhoGetsUpAgainInTheArenaScoresOn) {
  BeginArena();
  RunFrames(120);
  Kill(*Level().Player());
  ASSERT_EQ(Screen(), "ReviveScreen");
  const ShowInfo info = ScreensManager::Instance().CurrentScreen.Value()->ShowData();
  std::dynamic_pointer_cast<ReviveScreenShowInfo>(info)->Callback(true);
  DamageInfo blow;
  blow.Damage = 1000;
  blow.CharacterDamageBy = Level().Player();
  Level().Enemies().front()->HealthComponent()->TryDamage(blow);
  const auto& scores = dynamic_cast<const LevelArena&>(Level()).CharacterScores();
  EXPECT_TRUE(std::ranges::any_of(
      scores, [](const PlayerScore& one) { return one.Character == Level().Player() && one.Score == 1; }));
}

TEST_F(StoryLevelTest, ThePlayersDeathLosesIt) {
  Begin();
  Character& enemy = *Level().Enemies().front();
  Kill(*Level().Player());
  EXPECT_EQ(Screen(), "LoseScreen");
  Kill(enemy);  // too late
  EXPECT_EQ(Level().CameraController()->CurrentCameraInfo().Type, CameraTypes::PlayerKilled);
  Next();
  EXPECT_EQ(Screen(), "MenuScreen");
  EXPECT_EQ(Level().Name(), "t1");
  EXPECT_EQ(Level().LevelProgress.AttemptCount, 1);
  EXPECT_EQ(Results(), (Words{"level_start", "level_finish lose"}));
}

TEST_F(StoryLevelTest, AScratchIsSeenAsOne) {
  BeginLevel("g2");
  DamageInfo scratch;
  scratch.Damage = 1;
  for (int i = 0; i < 9; ++i) Level().Enemies().front()->HealthComponent()->TryDamage(scratch);
  const auto numbers = Level().CanvasUiSpawnObjectsRoot()->Owner().GetAllInTree<DamageInfoUiElement>();
  EXPECT_EQ(numbers.size(), 9u);  // what is taken from each differs by chance
  for (const DamageInfoUiElement* number : numbers) EXPECT_EQ(number->Owner().GetInTree<Text>()->GetText(), "-1");
  EXPECT_EQ(scratch.FakeDamage, 1);
}

TEST_F(StoryLevelTest, WhoHangsInTheAirComesDownToCheerOverTheBeaten) {
  BeginLevel("g2");
  Character& enemy = *Level().Enemies().front();
  const glm::vec3 place = enemy.GetTransform().Position();
  enemy.GetTransform().SetPosition(place + glm::vec3(0, 2, 0));
  Kill(*Level().Player());
  EXPECT_NEAR(enemy.GetTransform().Position().y, place.y, 0.05f);
  EXPECT_EQ(enemy.CharacterAnimator()->Animator()->State().name, "Win");
}

TEST_F(StoryLevelTest, TheBarOfABossIsHisOwn) {
  BeginLevel("g8");
  auto* bar = ScreensManager::Instance().CurrentScreen.Value()->Owner().GetInTree<BossHealthBarUiController>();
  ASSERT_TRUE(bar);
  EXPECT_EQ(bar->Owner().Get<CharacterHealthBarUi>()->Character.Get(), Level().CharactersLevelExt()->Boss());
}

TEST_F(StoryLevelTest, ABossComesBackToTheGround) {
  BeginLevel("g8");
  Character& boss = *Level().CharactersLevelExt()->Boss();
  const float ground = boss.GetTransform().Position().y;
  DamageInfo blow;
  blow.Damage = 1;
  boss.HealthComponent()->TryDamage(blow);
  RunFrames(30);
  ASSERT_EQ(boss.CharacterState(), CharacterState::Damaged);
  for (int i = 0; i < 600 && boss.CharacterState() != CharacterState::Idle; ++i) RunFrames();
  RunFrames();
  EXPECT_NEAR(boss.GetTransform().Position().y, ground, 0.05f);
}

TEST_F(StoryLevelTest, ABonusLevelIsWonAtItsChest) {
  BeginLevel("g4");
  auto& level = dynamic_cast<LevelBonus&>(Level());
  EXPECT_NEAR(level.DistanceProgress(), 1, 0.1f);
  Kill(*level.Enemies().front());
  const double before = CoinsCurrencyHandler::Instance().Balance();
  level.BonusFinishTrigger()->TriggerDamaged(*level.Player());
  level.BonusFinishTrigger()->TriggerDamaged(*level.Player());  // the weapon bounces
  RunFrames(300);
  EXPECT_EQ(Screen(), "WinScreen");
  const glm::vec3 chest = level.BonusFinishTrigger()->FinishPoint().Position();
  EXPECT_LT(glm::distance(level.Player()->GetTransform().Position(), chest), 2) << "he cheers beside it";
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance() - before, double(level.BonusReward()));
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(StoryLevelTest, CardsOfTheMenuMakeThePlayerStronger) {
  const auto throwSpeed = [] {
    LevelsManager::Instance().Provider().RestartLevel();
    LevelsManager::Instance().Provider().StartLevel();
    RunFrames(60);
    CharacterWeaponControllerGame& weapons = *Level().Player()->CharacterWeaponController();
    weapons.StartAttack();
    RunFrames(30);
    weapons.Attack({{0, 1}, 1});
    return std::pair(glm::length(weapons.MainWeapon()->Rigidbody().Velocity()), weapons.MainWeapon()->Pushing);
  };
  Begin();
  const auto [usualSpeed, usualPush] = throwSpeed();
  auto& levels = CorvanelSave::Instance().GetData<IdleControllerPlayerData>()->Levels;
  levels[IdleTypes::Speed] = 9;
  levels[IdleTypes::Force] = 4;
  const auto [speed, push] = throwSpeed();
  EXPECT_NEAR(speed / usualSpeed, 1.45, 0.001);
  EXPECT_NEAR(push / usualPush, 1.2, 0.001);
}

TEST_F(StoryLevelTest, RestartsLeaveNothingBehind) {
  const auto play = [](int times) {
    while (times-- > 0) {
      LevelsManager::Instance().Provider().RestartLevel();
      LevelsManager::Instance().Provider().StartLevel();
      RunFrames(20);
    }
    RunFrames(400);  // effects have gone back to their pools
    return Object::Living();
  };
  Begin();
  const auto before = play(3);
  EXPECT_EQ(play(20), before);
}

TEST_F(StoryLevelTest, NobodyBeginsInTheAirOrInsideSomebodyElse) {
  const LayerMask solid{LayerNames::AllGround().bits | LayerNames::Obstacles().LayerMask.bits};  // crates, too
  int levels = 0;
  for (const std::string& path : Assets::List("levels")) {
    SceneObject& level = Instantiate(Assets::Load<SceneObject>(path));
    levels += level.GetInTree<LevelMap>() != nullptr;
    std::set<std::pair<float, float>> taken;
    for (const Character* character : level.GetAllInTree<Character>()) {
      const glm::vec3 place = character->GetTransform().Position();
      EXPECT_TRUE(Physics::Ray(place + glm::vec3(0, 0.3f, 0), {0, -1, 0}, 0.5f, solid))
          << path << ": " << character->Owner().Name();
      EXPECT_TRUE(taken.emplace(place.x, place.y).second) << path << ": " << character->Owner().Name();
    }
    DestroyNow(level);
  }
  EXPECT_GT(levels, 70);
}

TEST_F(StoryLevelTest, ADayThatBeginsByItselfIsSeenWholeFromItsFirstMoment) {
  DailyEventsManager::Instance().PlayDay(3);
  for (int frame = 0; frame < 120 && GameStateManager::Instance().State() != GameState::Game; ++frame) RunFrames();
  const Transform& camera = Level().CameraController()->GetTransform();
  const glm::vec3 first = camera.Position();
  EXPECT_GT(first.z, 20);
  RunFrames(30);
  EXPECT_NEAR(glm::distance(camera.Position(), first), 0, 0.1f);
}

TEST_F(StoryLevelTest, WhoeverLeavesAnEndedLevelIsNotCalledBack) {
  Begin();
  Level().Enemies().front()->HealthComponent()->ForceKill();
  LevelsManager::Instance().Provider().CreateLevel();
  RunFrames(150);
  EXPECT_EQ(Screen(), "GameScreen");
}

}  // namespace
