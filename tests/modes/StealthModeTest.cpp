#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "levels/fights/CharactersLevelExt.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/LevelsManager.h"
#include "modes/stealth/StealthModeManager.h"
#include "modes/stealth/level/LevelStealth.h"
#include "profile/StatisticsData.h"
#include "resources/currencies/Currencies.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

/// Events of five days and pauses of two take turns.
class StealthModeTest : public ServicesTest {
 protected:
  StealthModeTest() { OpenAfter(0); }
  void OpenAfter(double days) {
    Start();
    PassTime(days * 86400);
    LevelsManager::Instance().Provider().Save().CompletedLevelsCount.SetValue(8);  // from then on there is stealth
    Stealth();
  }
  void CloseFor(double days) {
    CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
    Restart();
    OpenAfter(days);
  }
  static StealthModeManager& Stealth() { return StealthModeManager::Instance(); }
  static std::string Turn() {
    return fmt::format("{} {:.1f}", Stealth().IsActiveEvent() ? "event" : "pause",
                       Stealth().EventTime.Value().TotalSeconds() / 86400);
  }
};

TEST_F(StealthModeTest, TheTurnsGoOnWhileTheGameIsClosed) {
  EXPECT_EQ(Turn(), "event 5.0");
  for (const auto& [cycles, turn] :
       {std::pair(0.5, "event 1.5"), {0.8, "pause 1.4"}, {1.0, "event 5.0"}, {2.5, "event 1.5"}, {2.8, "pause 1.4"}}) {
    Stealth().SetEvent(true, CommonDateManager::Instance().Now(), true, true);
    CloseFor(cycles * 7);
    EXPECT_EQ(Turn(), turn) << cycles;
  }
}

TEST_F(StealthModeTest, NoNumberInASaveLeadsOutOfTheListOfEvents) {
  for (const int32_t number : {-2, INT32_MIN, INT32_MAX}) {
    CorvanelSave::Instance().GetData<StealthModeManagerSaveData>()->CurrentStealthConfigIndex = number;
    CloseFor(7);
    EXPECT_EQ(Turn(), "event 5.0") << number;
  }
}

TEST_F(StealthModeTest, WhatWasEarnedComesWhenTheEventEndsWithoutTheChest) {
  Stealth().PlayDay(*Stealth().Entities().front(), false);
  Stealth().BookWin();
  const double before = CoinsCurrencyHandler::Instance().Balance();
  PassTime(5 * 86400);
  RunFrames(120);
  EXPECT_EQ(Turn(), "pause 2.0");
  EXPECT_EQ(CoinsCurrencyHandler::Instance().Balance() - before, 100) << "for the first win";
}

TEST_F(StealthModeTest, OfTwoCardsAtOnceTheFirstIsPlayedAndBooked) {
  Stealth().PlayDay(*Stealth().Entities()[1], false);
  Stealth().PlayDay(*Stealth().Entities()[2], false);
  RunFrames(180);
  EXPECT_EQ(LevelsManager::Instance().Provider().CurrentLevelInfo()->Number, 2);
  EXPECT_EQ(Stealth().CurrentEntity(), Stealth().Entities()[1].get());
}

TEST_F(StealthModeTest, TheBossWhoHasSeenThePlayerOutlivesTheWeaponThatStillFlies) {
  Stealth().PlayDay(*Stealth().Entities().front(), false);
  RunFrames(180);
  auto& level = dynamic_cast<LevelStealth&>(*LevelsManager::Instance().GetCurrentLevel());
  DamageInfo blow;
  blow.Damage = 1;
  EXPECT_TRUE(level.CharactersLevelExt()->Boss()->HealthComponent()->TryDamage(blow));
  level.FinishLevel(false, FinishTypes::BossFoundPlayer);
  RunFrames(60);
  blow.Damage = 1000;
  EXPECT_FALSE(level.CharactersLevelExt()->Boss()->HealthComponent()->TryDamage(blow));
}

}  // namespace
