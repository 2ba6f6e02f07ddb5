#include "levels/provider/LevelProvider.h"
#include "levels/provider/LevelsManager.h"
#include "meta/offers/OfferConfig.h"
#include "meta/offers/OffersManager.h"
#include "tests/services/ServicesTest.h"

using namespace game;

class OffersTest : public ServicesTest {};

TEST_F(OffersTest, AnOfferWaitsForAPlayerWhoStaysAndComesBackAtItsTime) {
  Start();
  OffersManager& offers = OffersManager::Instance();
  EXPECT_EQ(offers.AvailableOffer(), nullptr) << "nobody is greeted by one";
  LevelsManager::Instance().Provider().Save().BattlesCount.SetValue(100);
  OfferConfig* offer = offers.AvailableOffer();
  ASSERT_TRUE(offer);
  EXPECT_EQ(offer->Type(), OfferType::StarterPack);
  offers.TryShowAnyOffer();
  PassTime(13.9 * 24 * 3600);
  EXPECT_EQ(offers.AvailableOffer(), nullptr);
  PassTime(0.2 * 24 * 3600);
  EXPECT_EQ(offers.AvailableOffer(), offer);
}
