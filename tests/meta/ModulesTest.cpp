#include "characters/characteristics/PlayerCharacteristicsManager.h"
#include "characters/fever/FeverModeInfo.h"
#include "core/config/GameConfigsProvider.h"
#include "engine/objects/SceneObject.h"
#include "meta/progression/CommonProgressionUi.h"
#include "meta/wheel/BaseWheel.h"
#include "tests/core/CoreTest.h"

using namespace game;

class ProgressionTest : public CoreTest {};

TEST_F(ProgressionTest, LevelsFollowFromExperience) {
  auto& config = Read<CommonProgressionConfig>(
      R"({ "class": "CommonProgressionConfig", "Impl": { "class": "NextLevelListConfigImpl", "values": [0, 100,
          200] } })");
  CommonProgressionController progression(config);
  std::vector<std::pair<int, int>> levels;
  progression.OnLevelChanged.Add(&owner, [&](int from, int to) { levels.emplace_back(from, to); });
  EXPECT_EQ(progression.MaxLevel(), 2);
  progression.SetCurrentValue(150);
  EXPECT_EQ(progression.CurrentLevel(), 1);
  EXPECT_FLOAT_EQ(progression.RatioForValue(150), 0.25f);
  EXPECT_EQ(progression.ExpForLevelUp(2), 200);
  progression.SetCurrentValue(1e9f);
  EXPECT_EQ(progression.CurrentValue(), 300);
  EXPECT_TRUE(progression.IsMax());
  progression.CanDecreaseOnMaxLevel = false;
  progression.SetCurrentValue(0);
  EXPECT_EQ(progression.CurrentLevel(), 2);
  EXPECT_EQ(levels, (std::vector<std::pair<int, int>>{{0, 1}, {1, 2}}));
}

TEST_F(ProgressionTest, EveryStartOfALevelBelongsToIt) {
  auto& config = Read<CommonProgressionConfig>(
      R"({ "class": "CommonProgressionConfig", "Impl": { "class": "NextLevelConfigImpl", "expForNextLvl": [[0,
          0], [1, 7], [1000, 913]] } })");
  const CommonProgressionSetup& setup = config.DummyProgression();
  for (int level = 0; level <= 1000; ++level) EXPECT_EQ(setup.LevelForValue(setup.ValueForLevel(level)), level);
}

TEST_F(ProgressionTest, AThousandLevelsPassAsFastAsOne) {
  auto& config = Read<CommonProgressionConfig>(
      R"({ "class": "CommonProgressionConfig", "Impl": { "class": "NextLevelConfigImpl", "expForNextLvl": [[0,
          0], [1, 10], [1000, 10]] } })");
  CommonProgressionController progression(config);
  auto& original = Read<SceneObject>(R"({ "name": "Bar", "rect": {}, "Box": {},
      "CommonProgressionUiControllerBase": { "changeFillDuration": 0.5, "currentFillBar": "#Bar" } })");
  auto& bar = *Instantiate(original).Get<CommonProgressionUiControllerBase>();
  bar.Initialize(progression, nullptr);
  for (const float target : {9995.f, 12.f}) {
    progression.SetCurrentValue(target);
    RunFrames(15);
    EXPECT_TRUE(bar.IsAnimated());
    EXPECT_GT(bar.CurrentVisualLevel.Value(), 300);
    RunFrames(20);
    EXPECT_FALSE(bar.IsAnimated());
    EXPECT_EQ(bar.CurrentValue.Value(), target);
  }
}

namespace {

class TestSlice : public BaseWheelSlice {
  FIELDS(TestSlice, BaseWheelSlice)
 public:
  void Initialize(BaseWheelSliceConfiguration&, int) override {}
};
REGISTER(TestSlice)

class TestWheel : public BaseWheel {
  FIELDS(TestWheel, BaseWheel)
 public:
  std::vector<int> stops;

 protected:
  void OnStoppedOnIndex(int index) override { stops.push_back(index); }
};
REGISTER(TestWheel)

}  // namespace

class WheelTest : public ContentTest {
 protected:
  WheelTest() { Preferences::OfGame().DeleteAll(); }
  /// With as many slices, of which the last ones are jackpots.
  TestWheel& Make(int slices, int jackpots, const std::string& settings) {
    std::string all;
    for (int i = 0; i < slices; ++i)
      all += fmt::format(R"({}{{ "class": "BaseWheelSliceConfiguration", "exceptionalReward": {} }})", i ? ", " : "",
                         i >= slices - jackpots);
    Write("Wheel.json",
          fmt::format(R"({{ "class": "BaseWheelConfiguration", "slicesCount": {}, "sliceConfigurations": [{}], {} }})",
                      slices, all, settings));
    Write("Slice.json", R"({ "name": "Slice", "TestSlice": {} })");
    Write("Prize.json",
          R"({ "name": "Prize", "TestWheel": { "wheelSliceTemplate": "Slice", "wheelConfiguration": "Wheel" } })");
    return *Instantiate(Assets::Load<SceneObject>("Prize")).Get<TestWheel>();
  }
  static void Finish(const TestWheel& wheel) {
    for (int frame = 0; wheel.IsSpinning() && frame < 100000; ++frame) RunFrames();
    EXPECT_FALSE(wheel.IsSpinning());
  }
};

TEST_F(WheelTest, StopsOnTheSliceThatWasDrawn) {
  TestWheel& wheel = Make(8, 1, R"("rotationStartSpeed": 9, "timesToRotate": 2, "curve": [[0, 0], [1, 1]])");
  wheel.Initialize(6);
  EXPECT_EQ(wheel.WheelSlices()[3]->GetTransform().LocalAngles().z, 360 - 67.5f);
  EXPECT_EQ(wheel.GetAdditionalRotation(1), 135);
  wheel.StartSpin(1);
  wheel.StartSpin(4);  // it turns already
  Finish(wheel);
  EXPECT_EQ(wheel.stops, std::vector<int>{1});
  EXPECT_NEAR(wheel.GetTransform().LocalAngles().z, 45, 0.01);
}

TEST_F(WheelTest, JackpotsWaitForTheirTime) {
  TestWheel& wheel = Make(4, 3, R"("useMinLoseStreakForExceptional": true, "minLoseStreak": 3)");
  int sinceJackpot = 3;  // the first spin may be one
  for (int spin = 0; spin < 200; ++spin) {
    const bool isJackpot = wheel.GetRandomStopIndex() > 0;
    if (isJackpot) EXPECT_GE(sinceJackpot, 3);
    sinceJackpot = isJackpot ? 0 : sinceJackpot + 1;
  }
}

TEST_F(WheelTest, OddSettingsComeToAnEnd) {
  for (const char* settings :
       {R"("rotationStartSpeed": -50, "timesToRotate": -3)", R"("rotationStartSpeed": 0, "timesToRotate": 0.1)",
        R"("rotationStartSpeed": 5, "timesToRotate": 1, "curve": [[0, 40]])"}) {
    for (const int slices : {1, 3}) {
      TestWheel& wheel = Make(
          slices, slices, std::string(settings) + R"(, "useMinLoseStreakForExceptional": true, "minLoseStreak": 9)");
      Preferences::OfGame().SetInt(BaseWheel::LOSE_STREAK_COUNTER, 0);
      wheel.Initialize(-1);
      wheel.StartSpin(-1);
      Finish(wheel);
      EXPECT_EQ(wheel.stops.size(), 1U);
    }
  }
}

class FeverTest : public CoreTest {};

TEST_F(FeverTest, AFullMeterIsSpentAFewTimes) {
  auto& settings = Read<FeverModeSettings>(
      R"({ "class": "FeverModeSettings", "MaxActivationCount": 2, "MaxValue": 10, "DefaultAddValue": 6,
          "ValueDecreasePerSecond": 1, "FeverDuration": 1 })");
  FeverModeInfo meter(settings);
  std::string heard;
  meter.OnReadyToActivate.Add(&owner, [&] { heard += "ready "; });
  meter.OnActivated.Add(&owner, [&] { heard += "on "; });
  meter.OnFinished.Add(&owner, [&] { heard += "off "; });
  meter.OnActivationCountEmptied.Add(&owner, [&] { heard += "empty"; });
  meter.Initialize();
  for (int i = 0; i < 2; ++i) {
    meter.AddDefaultValue();
    meter.Update(1);
    EXPECT_EQ(meter.CurrentValue(), 5);
    for (int hit = 0; hit < 3; ++hit) meter.AddDefaultValue();
    EXPECT_EQ(meter.CurrentValue(), 10);
    meter.Activate();
    RunFrames(70);
    EXPECT_EQ(meter.CurrentValue(), 0);
  }
  meter.AddDefaultValue();
  EXPECT_EQ(meter.CurrentValue(), 0);
  EXPECT_EQ(heard, "ready on off ready on off empty");
}

class CharacteristicsTest : public ContentTest {
 protected:
  ~CharacteristicsTest() override { RestartManagers(); }
};

TEST_F(CharacteristicsTest, LooksAtWhatEquipmentWouldChange) {
  Write("Own.json", R"({ "class": "PlayerCharacteristicsId", "key": "own" })");
  Write("Boots.json", R"({ "class": "PlayerCharacteristicsId", "key": "boots" })");
  Write("Speed.json",
        R"({ "class": "PlayerCharacteristicsConfigEntity", "DefaultInfo": ["Speed", 40, "Own"], "MaxValue": 100 })");
  Write("All.json", R"({ "class": "PlayerCharacteristicsConfig", "entities": ["Speed"] })");
  Write("_ConfigsCatalog.json", R"({ "class": "GameConfigsCatalog", "configs": ["All"] })");
  auto& player = PlayerCharacteristicsManager::Instance();
  PlayerCharacteristicsInfo boots{PlayerCharacteristicsType::Speed, 25,
                                  &Assets::Load<PlayerCharacteristicsId>("Boots")};
  const CurrentPlayerCharacteristicsInfo& speed = *player.PlayerCharacteristics().at(PlayerCharacteristicsType::Speed);
  player.AddOneTemporary(boots);
  EXPECT_EQ(speed.VisibleValue(), 65);
  EXPECT_EQ(speed.ClampedValue(), 40);
  player.CleanTemporary(true);
  boots.Value = 90;
  player.SetPartCharacteristics(boots);
  EXPECT_EQ(speed.FullValue(), 130);
  EXPECT_EQ(player.ValueForType(PlayerCharacteristicsType::Speed), 100);
  player.AddOneTemporary(boots);
  EXPECT_EQ(speed.ValueOffset, 0);
}
