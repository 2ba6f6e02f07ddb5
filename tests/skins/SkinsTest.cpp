#include "engine/input/InputEvent.h"
#include "engine/platform/Folders.h"
#include "engine/platform/SafeFile.h"
#include "engine/ui/RectTransform.h"
#include "flow/LocalGameStateManager.h"
#include "resources/currencies/Currencies.h"
#include "screens/sections/SectionBase.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"
#include "skins/progress/OneProgressSkinHandlerExt.h"
#include "skins/shop/ShopManager.h"
#include "skins/shop/ShopScreen.h"
#include "skins/shop/elements/GetMoney.h"
#include "skins/shop/elements/OpenRandomSkin.h"
#include "skins/shop/elements/SkinsList.h"
#include "skins/unlocks/AdSkinGetExt.h"
#include "tests/services/ServicesTest.h"
#include "ui/scroll/CustomScrollRect.h"

using namespace game;

namespace {

class SkinsTest : public ServicesTest {
 protected:
  static CharacterSkinHandler& Skins() { return CharacterSkinHandler::Instance(); }
  static RewardSO& Skin(const std::string& name) { return Assets::Load<RewardSO>("skins/characters/" + name); }
  static SkinRewardEntity& Entity(const std::string& id) { return *Skins().GetEntityForId(id); }
  void StartAgain() {
    CorvanelSave::Instance().SaveAll(SaveType::FileSystem);
    Restart();
    Start();
  }
  const ResourceChangeInfo info = ResourceChangeInfo::At("chest");
};

TEST_F(SkinsTest, ANewPlayerWearsTheFirstSkin) {
  Start();
  EXPECT_EQ(Skins().UsedSkin(), "rookie");
  EXPECT_FALSE(Skins().HasAnyNewSkin());
  EXPECT_EQ(Skins().DefaultSkinEntity()->Index(), 0);
  EXPECT_EQ(Sent("opened_skins"), (Words{"skin_change rookie:1"})) << "nothing was unlocked";
  EXPECT_EQ(Skins().NotPurchasedSkins().size(), Skins().AvailableSkins().size() - 1);
  EXPECT_EQ(Skins().ValidateSkins(), "");
}

TEST_F(SkinsTest, AWonSkinIsWornAtOnceAndKept) {
  Start();
  Skins();
  Sent("");
  Skin("Chef").Collect(info);
  EXPECT_EQ(Sent("unlock_type"), (Words{"skin_change", "skin_unlock chest"}));
  EXPECT_TRUE(Entity("chef").IsUsed());
  EXPECT_EQ(Entity("rookie").CurrentSkinState.Value(), SkinState::Unlocked);
  Skin("Chef").Collect(info);
  EXPECT_EQ(Sent(""), Words{}) << "nobody gets a skin twice";

  StartAgain();
  EXPECT_EQ(Skins().UsedSkin(), "chef");
  EXPECT_TRUE(Entity("chef").IsNewSkin());
  EXPECT_EQ(Skins().DefaultSkinEntity()->Id(), "rookie");

  // Taken back it can be won again; what still shows the old copy does no harm.
  SkinRewardEntity& old = Entity("chef");
  Skin("Chef").UnCollect(info);
  EXPECT_EQ(Skins().UsedSkin(), "rookie");
  EXPECT_EQ(Entity("chef").CurrentSkinState.Value(), SkinState::Locked);
  old.Collect(info);
  EXPECT_TRUE(Entity("chef").IsUsed());
  EXPECT_EQ(Skins().PurchasedSkinsData().at("chef").size(), 1u);
}

TEST_F(SkinsTest, AnEarlierSaveKeepsItsSkins) {
  SafeFile::Write(Folders::Data() / "earlier-storage.json",
                  R"({"char_purchased_skins_key": ["pirate", "gone"], "char_used_skins_key": "pirate"})");
  Start();
  EXPECT_EQ(Skins().UsedSkin(), "pirate");
  EXPECT_TRUE(Skins().HasResource("rookie", 0)) << "what everybody has comes with it";
  EXPECT_EQ(Skins().OpenedSkinsAnalytics(), "pirate:1/rookie:1");
  Skins().UseDefault();
  EXPECT_EQ(Skins().UsedSkin(), "rookie");
  EXPECT_TRUE(Entity("rookie").IsUsed());
}

TEST_F(SkinsTest, TheBarLeadsToOneSkinAfterAnother) {
  Start();
  auto& bar = *Skins().Exts().GetExt<OneProgressSkinHandlerExt>();
  const std::string first = bar.GetProgressSkin()->Id();
  EXPECT_TRUE(first == "wrestler" || first == "pirate") << first;
  bar.AddProgress(30);
  StartAgain();
  auto& again = *Skins().Exts().GetExt<OneProgressSkinHandlerExt>();
  EXPECT_EQ(again.GetProgressSkin()->Id(), first);
  EXPECT_EQ(again.CurrentValue(), 30);
  EXPECT_NE(again.RefreshProgressSkin()->Id(), first);
  for (const char* name : {"Wrestler", "Pirate", "Pilot", "HoneyFarmer", "Paladin", "Commodore", "Wizard", "Officer"})
    Skin(name).Collect(info);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(again.RefreshProgressSkin()->Id(), "chef") << "the last one";
  Skin("Chef").Collect(info);
  EXPECT_EQ(SkinUtils::TryGetOneProgressSkin(Skins()), nullptr);
}

TEST_F(SkinsTest, AFullBarHasWonItsSkinThoughTheProgramEnded) {
  Start();
  auto* bar = Skins().Exts().GetExt<OneProgressSkinHandlerExt>();
  const std::string won = bar->GetProgressSkin()->Id();
  bar->AddProgress(90);
  SkinUtils::CollectFilledProgressSkin(Skins());
  EXPECT_FALSE(Skins().HasResource(won, 0));
  bar->AddProgress(10);
  StartAgain();
  SkinUtils::CollectFilledProgressSkin(Skins());
  SkinUtils::CollectFilledProgressSkin(Skins());
  EXPECT_EQ(Skins().UsedSkin(), won);
  bar = Skins().Exts().GetExt<OneProgressSkinHandlerExt>();
  EXPECT_EQ(bar->CurrentValue(), 0);
  EXPECT_NE(bar->GetProgressSkin()->Id(), won);
}

TEST_F(SkinsTest, AWinCountsOnceThoughTheProgramEndedBeforeItsBarMoved) {
  Start();
  const auto bar = [] { return Skins().Exts().GetExt<OneProgressSkinHandlerExt>(); };
  bar()->Owe(10);
  for (int start = 0; start < 2; ++start) {
    StartAgain();
    SkinUtils::CollectFilledProgressSkin(Skins());
    EXPECT_EQ(bar()->CurrentValue(), 10);
  }
  bar()->Owe(10);
  bar()->AddProgress(10);  // as the bar does
  StartAgain();
  SkinUtils::CollectFilledProgressSkin(Skins());
  EXPECT_EQ(bar()->CurrentValue(), 20);
}

TEST_F(SkinsTest, ADevelopersKeyWinsAllThatBarsLeadTo) {
  Start();
  auto& states = *GameStateManager::SpecificInstance<LocalGameStateManager>();
  const auto left = [] {
    return int(SkinUtils::TryGetOneProgressSkin(Skins()) != nullptr) +
           int(SkinUtils::TryGetOneProgressSkin(WeaponSkinHandler::Instance()) != nullptr);
  };
  ASSERT_EQ(left(), 2);
  states.CollectProgressSkinsOnKey();
  EXPECT_EQ(left(), 2) << "nobody has pressed it";
  Feed({.kind = InputEvent::Kind::KeyPressed, .key = {.key = Key::Z}});
  AdvanceInput();
  states.CollectProgressSkinsOnKey();
  EXPECT_EQ(left(), 0);
  ClearInput();
}

TEST_F(SkinsTest, ThreeVideosGiveTheSailor) {
  Start();
  auto* way = Entity("sailor").Exts().GetExt<AdSkinGetExt>();
  way->AddProgress(1, info);
  way->AddProgress(1, info);
  EXPECT_FALSE(Skins().HasResource("sailor", -1));
  StartAgain();
  way = Entity("sailor").Exts().GetExt<AdSkinGetExt>();
  way->AddProgress(1, info);
  EXPECT_EQ(Skins().UsedSkin(), "sailor");
}

TEST_F(SkinsTest, EverySkinHasItsPlaceInTheShop) {
  Start();
  const auto check = [](const ISkinHandler& skins, const char* shop) {
    const auto& list = dynamic_cast<SkinsListInfo&>(*Assets::Load<SectionConfig>(shop).Elements().front());
    for (const auto& skin : skins.AvailableSkins())
      EXPECT_TRUE(std::ranges::count(list.Rewards, skin) == 1) << skin->Name() << " can never be put on again";
  };
  check(Skins(), "configs/shop/Characters");
  check(WeaponSkinHandler::Instance(), "configs/shop/Weapons");
}

TEST_F(SkinsTest, WhatIsWornIsInSightOnEachPageOfTheShop) {
  Start();
  Skins().AddAll();
  WeaponSkinHandler::Instance().AddAll();
  Skins().Use("skeleton", 0);
  WeaponSkinHandler::Instance().Use("crystal_trident", 0);
  auto& pages = ScreensManager::Instance().ShowScreen<CharacterShopScreen>()->SectionsComponent();
  for (int page = 0; page < 2; ++page) {
    pages.SelectSection(page, true);
    RunFrames(3);
    const auto& list = *pages.CurrentSection.Value()->Owner().GetInTree<CustomScrollRect>();
    EXPECT_LT(list.VerticalNormalizedPosition(), 0.1f) << "the last row of page " << page;
  }
}

TEST_F(SkinsTest, WhoHasEverySkinIsOfferedNoneByChance) {
  Start();
  CoinsCurrencyHandler::Instance().AddResource(100000, info);
  SectionController& section =
      ShopManager::Instance().GetSection(Assets::Load<SectionConfig>("configs/shop/Characters"));
  auto& offer = section.GetEntityExt<OpenRandomSkinSectionEntity>()->Entity();
  const auto& calls = offer.Exts().GetExt<NotificationEntityExt>()->IsNotification;
  EXPECT_TRUE(calls.GetValue(OpenRandomSkinSectionEntity::Key));
  Skins().AddAll();
  EXPECT_FALSE(calls.GetValue(OpenRandomSkinSectionEntity::Key));
}

TEST_F(SkinsTest, AGiftWithoutEndStaysSo) {
  Start();
  ShopManager::Instance().SaveData().GetMoneyRemainingCollects["gift"] = GetMoneySectionEntityExt::Unlimited;
  StartAgain();
  EXPECT_EQ(ShopManager::Instance().SaveData().GetMoneyRemainingCollects["gift"], GetMoneySectionEntityExt::Unlimited);
}

TEST_F(SkinsTest, APanelOfPrizesHasALookForEachPlace) {
  Start();
  const auto& weapons = WeaponSkinHandler::Instance();
  const int all = int(weapons.AvailableSkins().size());
  const auto panel = weapons.GetFactoryRewards(all, true);
  ASSERT_EQ(panel.Rewards.size(), size_t(all));
  for (const FactoryRewardItemInfo& item : panel.Rewards)
    EXPECT_TRUE(item.Reward && item.Reward->FactoryRewardSkinInfo()->RewardTemplate()) << "of type " << int(item.Type);
  EXPECT_EQ(panel.Rewards.back().Type, FactoryRewardItemType::Ad);
  EXPECT_EQ(panel.Reserves.at(all - 1).Type, FactoryRewardItemType::Locked) << "there are fewer ordinary ones";
}

}  // namespace
