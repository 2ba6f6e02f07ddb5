#include "engine/text/Sprite.h"
#include "resources/ResourceUtils.h"
#include "resources/looks/RewardUiInfoExts.h"
#include "resources/rewards/BundleRewards.h"
#include "skins/views/OverrideSkinUiRewardInfoExt.h"
#include "tests/services/ServicesTest.h"

using namespace game;

namespace {

class RewardLooksTest : public ServicesTest {
 protected:
  RewardLooksTest() {
    Write("Star.json", R"({ "class": "DummyReward", "rewardId": "star",
      "rewardInfoSetups": { "class": "RewardComplex", "impls": [
        { "class": "RewardAdditional", "additional": [
          { "tag": "shop", "name": "In the shop", "exts": [{ "class": "IconScaleRewardUiInfoExt", "iconScale": 2 }] },
          { "tag": "shop", "name": "Too late", "sprite": "icons/star" } ] },
        { "class": "RewardSpecific", "baseInfo": { "name": "Usual", "sprite": "icons/gem", "size": [5, 6], "exts": [
          { "class": "IconScaleRewardUiInfoExt", "iconScale": 3 }, { "class": "AnimationKeyUiInfo", "animationKey": "own" },
          { "class": "OverrideSkinUiRewardInfoExt", "infoId": "prize", "overrideInfo": { "size": [7, 8] } } ] } } ] } })");
    Start();
  }
  static RewardSO& Star() { return Assets::Load<RewardSO>("Star"); }
  RewardUiInfo Special() {
    RewardUiInfo info;
    Read<UiInfoAsset>(
        R"({ "class": "UiInfoAsset", "info": { "class": "RewardSpecific", "baseInfo": { "name": "Special" } } })")
        .Info()
        ->Setup(info, "");
    return info;
  }
};

TEST_F(RewardLooksTest, WhatIsSetFirstStays) {
  const RewardUiInfo& shop = Star().UiInfo("shop");
  EXPECT_EQ(shop.Name(), "In the shop");
  EXPECT_EQ(shop.Sprite(), &Assets::Load<Sprite>("icons/star"));
  EXPECT_EQ(shop.Size(), glm::vec2(5, 6)) << "the rest is as usual";
  EXPECT_EQ(shop.GetExt<IconScaleRewardUiInfoExt>()->IconScale, 2);
  EXPECT_EQ(shop.GetExt<AnimationKeyUiInfo>()->AnimationKey, "own");
  EXPECT_EQ(shop.GetExt<OverrideSkinUiRewardInfoExt>()->OverrideInfo.Size(), glm::vec2(7, 8));
  EXPECT_FALSE(shop.Has(RewardUiInfoSelection::PadColor));

  EXPECT_EQ(Star().Name(), "Usual");
  EXPECT_EQ(Star().UiInfo("elsewhere").Name(), "Usual");
  EXPECT_EQ(&Star().UiInfo("shop"), &shop) << "made once";
}

TEST_F(RewardLooksTest, AnOverrideComesBeforeTheRewardsOwnLook) {
  const RewardUiInfo& special = ResourceUtils::GetUiInfo(Star(), "shop", Special(), "here");
  EXPECT_EQ(special.Name(), "Special");
  EXPECT_EQ(special.Sprite(), &Assets::Load<Sprite>("icons/star"));
  EXPECT_EQ(&ResourceUtils::GetUiInfo(Star(), "shop", {}, "here"), &Star().UiInfo("shop")) << "it sets nothing";
}

TEST_F(RewardLooksTest, AnOverrideWithoutAnIdSpoilsNoOtherPlace) {
  ResourceUtils::GetUiInfo(Star(), "shop", Special(), "");
  EXPECT_EQ(Star().UiInfo().Name(), "Usual");
}

TEST_F(RewardLooksTest, ExtrasOutliveTheScreenThatBroughtThem) {
  const RewardUiInfo* kept = nullptr;
  {
    RewardUiInfo fromScreen;
    fromScreen.SetupFromInfo(Star().UiInfo("shop"));
    kept = &ResourceUtils::GetUiInfo(Star(), "", fromScreen, "screen");
  }
  EXPECT_EQ(kept->GetExt<IconScaleRewardUiInfoExt>()->IconScale, 2);
}

TEST_F(RewardLooksTest, EveryRewardOfTheGameCanBeShown) {
  std::vector<std::string> files;
  for (const char* folder : {"rewards", "skins/characters", "skins/weapons"})
    for (const auto& file :
         std::filesystem::directory_iterator(std::filesystem::path(SOURCE_FOLDER "/assets") / folder))
      files.push_back(std::string(folder) + "/" + file.path().stem().string());
  ASSERT_GT(files.size(), 20u);
  for (const std::string& file : files) {
    const RewardSO& reward = Assets::Load<RewardSO>(file);
    const RewardUiInfo& look = reward.UiInfo();
    const bool isBundle = dynamic_cast<const GroupRewardSO*>(&reward) || dynamic_cast<const ListRewardSO*>(&reward);
    EXPECT_TRUE(isBundle || (look.UIElement() && look.Sprite() && !look.Name().empty())) << file;
  }
}

}  // namespace
