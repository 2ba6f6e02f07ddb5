/*
 * Runs the gallery's yard and checks what its bots do by themselves: shooting faster after each
 * rage, being immortal out of the camera's sight, and turning a carried flag to the side they
 * face. The constructor takes the level from Create to StartLevel and lets it run for half a
 * second, so each test begins in a running fight. The tests find their bots by name and watch them
 * frame by frame.
 */
#include "characters/Character.h"
#include "characters/bots/BotStateTransitionController.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "characters/weapons/FirearmsWeapon.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBase.h"
#include "profile/StatisticsData.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// The bots of the gallery, each with a graph of its own.
class BotsBoardTest : public ServicesTest {
 protected:
  BotsBoardTest() {
    Start(SOURCE_FOLDER "/gallery");
    level = &Instantiate(Assets::Load<LevelBase>("botsBoard/Yard"));
    level->Create();
    level->FinishSetup();
    level->Initialize();
    level->StartLevel();
    RunFrames(30);
  }
  ~BotsBoardTest() override { level->Dispose(); }

  Character& Bot(const std::string& name) { return *level->Owner().FindChild(name)->Get<Character>(); }

  Ref<LevelBase> level;
};

}  // namespace

TEST_F(BotsBoardTest, EachRageMakesHimShootFaster) {
  Character& bot = Bot("B");
  const auto& gun = dynamic_cast<const FirearmsWeapon&>(*bot.CharacterWeaponController()->MainWeapon());
  const auto* graph = bot.Owner().Get<BotStateTransitionController>();
  int rages = 0;
  std::string before;
  // Waits for three rages, but no longer than 1500 frames, 25 seconds, so a bot that never rages
  // fails the count below.
  for (int frame = 0; frame < 1500 && rages < 3; ++frame) {
    RunFrames();
    const std::string now = TypeName(*graph->CurrentState());
    // Comparing with the state of the frame before counts an entry into the loop once, however
    // long he stays in it. The multiplier is then 0.7, 0.49 and 0.343.
    if (now != before && now.ends_with("AttackLoopBotState"))
      EXPECT_NEAR(gun.ShotFrequencyMultiplier, std::pow(0.7f, float(++rages)), 0.001f);
    before = now;
  }
  EXPECT_EQ(rages, 3);
}

TEST_F(BotsBoardTest, NobodyIsHurtWhereNobodySeesIt) {
  Character& bot = Bot("A");
  EXPECT_FALSE(bot.IsImmortally());
  const glm::vec3 aside = 100.f * level->CameraController()->CurrentCamera()->GetTransform().Right();
  level->CameraController()->CurrentCamera()->GetTransform().SetPosition(aside);
  // Switched off so that the controller cannot bring the camera back to the fight.
  level->CameraController()->SetEnabled(false);
  RunFrames(2);
  EXPECT_TRUE(bot.IsImmortally());
}

TEST_F(BotsBoardTest, WhatHeCarriesTurnsWithHimUntilThePlayerIsFound) {
  Character& bot = Bot("A");
  const Transform& flag = bot.Owner().FindChild("Flag")->GetTransform();
  // Angles may be given as 0 to 360, where -70 reads 290. The remainder brings them to -180 to
  // 180, so both sides can be compared.
  const auto angle = [&flag] { return std::remainder(flag.LocalAngles().y, 360.f); };
  for (const float side : {1.f, -1.f}) {
    bot.GetTransform().SetRotation(LookRotation({side, 0, 0}));
    RunFrames(40);
    // The sign comes from where the bot really looks after 40 frames and not from side, since he
    // may have turned himself meanwhile.
    EXPECT_NEAR(angle(), 70 * (bot.GetTransform().Forward().x > 0 ? 1 : -1), 0.5f);
  }
  level->FinishLevel(false, FinishTypes::PlayerKilled);
  RunFrames(40);
  EXPECT_NEAR(angle(), 0, 0.5f);
}
