#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "characters/ragdoll/CharacterRagdollController.h"
#include "characters/weapons/CharacterWeaponControllerGame.h"
#include "characters/weapons/ThrowableWeapon.h"
#include "core/time/TimeManager.h"
#include "levels/camera/CameraController.h"
#include "levels/fights/LevelBase.h"
#include "levels/map/LevelMap.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// A fight in an arena, with two opponents.
struct ArenaFightTest : ServicesTest {
  LevelBase& Fight() {
    Start(SOURCE_FOLDER "/gallery");
    LevelBase& level = Instantiate(Assets::Load<LevelBase>("botsBoard/Arena"));
    level.Create();
    level.FinishSetup();
    level.Initialize();
    level.StartLevel();
    RunFrames(60);
    level.Player()->SetImmortallyByLevel(false);
    return level;
  }
};

/// The player dies with his weapon back in his hand, or while it flies.
struct LostFightTest : ArenaFightTest, testing::WithParamInterface<bool> {};

}  // namespace

INSTANTIATE_TEST_SUITE_P(WeaponIsBack, LostFightTest, testing::Bool());

TEST_P(LostFightTest, AllComesToRest) {
  LevelBase& level = Fight();
  const Ref<Character> player = level.Player();
  CharacterWeaponControllerGame& weapons = *player->CharacterWeaponController();
  weapons.StartAttack();
  RunFrames(30);
  weapons.Attack({{0.6f, 0.8f}, 1, true});
  weapons.FinishAttack();
  if (GetParam()) {
    RunFrames(60);
    weapons.ResetToCharacter();
  }
  RunFrames(5);
  player->HealthComponent()->ForceKill();
  level.FinishLevel(false);
  level.Enemies().back()->GetTransform().SetPosition(level.Owner().GetInTree<LevelMap>()->Room().max);

  RunFrames(600);
  const auto& weapon = dynamic_cast<const ThrowableWeapon&>(*weapons.MainWeapon());
  EXPECT_FALSE(player->AttachPoint().Owner().Get<FixedJoint>());
  EXPECT_FALSE(weapon.CanDamage());
  EXPECT_LT(glm::length(weapon.Rigidbody().Velocity()), 0.5f);
  EXPECT_LT(glm::length(player->CharacterRagdollController()->HipsEntitiy().Rigidbody().Velocity()), 0.2f);
  ASSERT_EQ(level.Enemies().size(), 2u);
  for (const Character* enemy : level.Enemies()) EXPECT_EQ(enemy->CharacterState(), CharacterState::Idle);
  EXPECT_EQ(level.CameraController()->AdditionalPositionOffsetVector.x, 0)
      << "he is looked at, not who cheers by a wall";
  level.Dispose();
}

TEST_F(ArenaFightTest, NothingHurtsTheWinnerThoughTheLastBlowStillHoldsHim) {
  LevelBase& level = Fight();
  DamageInfo blow;
  blow.Damage = 1;
  level.Player()->HealthComponent()->TryDamage(blow);
  for (const auto& enemy : std::vector(level.Enemies())) enemy->HealthComponent()->ForceKill();
  RunFrames(120);
  EXPECT_TRUE(level.IsLevelFinished());
  EXPECT_TRUE(level.Player()->IsImmortally());
  level.Dispose();
}

TEST_F(ArenaFightTest, WhoeverIsBeatenIsSeenFallingAlsoAfterAPause) {
  LevelBase& level = Fight();
  const Ref<Character> beaten = level.Enemies().front();
  beaten->HealthComponent()->ForceKill();
  RunFrames(30);
  TimeManager::Instance().SetZeroImmediate("pause");
  RunFrames(120);
  EXPECT_TRUE(beaten->Owner().IsActive());
  TimeManager::Instance().RemoveTimeScale("pause");
  RunFrames(5);
  EXPECT_FALSE(beaten->Owner().IsActive());
  level.Dispose();
}
