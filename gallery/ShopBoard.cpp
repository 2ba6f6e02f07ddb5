#include "engine/objects/Method.h"
#include "engine/ui/graphics/Text.h"
#include "resources/currencies/Currencies.h"
#include "screens/ScreensManager.h"
#include "services/purchases/InAppManager.h"
#include "standins/store/StoreSdk.h"

namespace gallery {
namespace {

using namespace game;

/// Opens the store, and shows what the player has.
class ShopBoard : public Component {
  FIELDS(ShopBoard, Component, _coins, _gems)
 public:
  void OnCreated() override {
    ScreensManager::Instance();
    InAppManager::Instance().InitializePurchasing();
    CoinsCurrencyHandler::Instance().OnSpendImplRefresh().Add(this, &ShopBoard::Refresh);
    PremiumMoneyHandler::Instance().OnSpendImplRefresh().Add(this, &ShopBoard::Refresh);
  }
  void OnFirstFrame() override { Refresh(); }
  void Forget() { StoreSdk::ForgetPurchases(); }

 private:
  void Refresh() {
    _coins->SetText(FormatNumber(CoinsCurrencyHandler::Instance().Balance(), "N0"));
    _gems->SetText(FormatNumber(PremiumMoneyHandler::Instance().Balance(), "N0"));
  }
  Ref<Text> _coins;
  Ref<Text> _gems;
};
REGISTER(ShopBoard)
METHOD(ShopBoard, Forget)

}  // namespace
}  // namespace gallery
