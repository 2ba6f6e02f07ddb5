#include "engine/objects/Method.h"
#include "engine/ui/graphics/Text.h"
#include "resources/currencies/Currencies.h"
#include "resources/spends/SpendButtonExt.h"
#include "screens/ScreensManager.h"
#include "screens/actions/MultiStateUiController.h"
#include "services/adverts/AdResources.h"
#include "services/purchases/InAppManager.h"
#include "services/purchases/MultiStateRewardInfo.h"
#include "ui/texts/TextUniversal.h"

namespace gallery {
namespace {

using namespace game;

/// Offers a reward in the way that its asset says, and gives it when that is paid.
class PriceCard : public Component, public IScreenComponent {
  FIELDS(PriceCard, Component, _button, _offer)
 public:
  void Show() override {
    _button->OnSuccessEvent.Add(this, &PriceCard::Give);
    _offer->UnlockInfo->FullInitState(*_button);
  }
  void Hide() override { _button->OnSuccessEvent.Remove(this, &PriceCard::Give); }

 private:
  void Give() {
    if (_offer->IsAutoCollect()) return;
    for (CommonRewardEntity reward : _offer->RewardsList()) reward.Collect(_button->ChangeInfo());
  }

  Ref<MultiStateUiController> _button;
  std::unique_ptr<MultiStateRewardInfo> _offer;
};
REGISTER(PriceCard)

/// Says how much is missing.
class LackSpendButtonExt : public FailSpendButtonExt {
  FIELDS(LackSpendButtonExt, FailSpendButtonExt, _words)
 protected:
  void TargetFailSpendImpl(double value) override {
    _words->SetPlainText(fmt::format("{} more coins", value - CoinsCurrencyHandler::Instance().Balance()));
  }

 private:
  Ref<TextUniversal> _words;
};
REGISTER(LackSpendButtonExt)

/// Shows what the player has; each counter adds to it when it is tapped.
class Purse : public Component {
  FIELDS(Purse, Component, _coins, _keys, _gems, _tickets)
 public:
  void OnCreated() override {
    ScreensManager::Instance();
    InAppManager::Instance().InitializePurchasing();
    Follow(CoinsCurrencyHandler::Instance(), _coins);
    Follow(KeysCurrencyHandler::Instance(), _keys);
    Follow(PremiumMoneyHandler::Instance(), _gems);
    Follow(AdSkipHandler::Instance(), _tickets);
  }
  void AddCoins() { CoinsCurrencyHandler::Instance().AddResource(200, ResourceChangeInfo::At("board")); }
  void AddTicket() { AdSkipHandler::Instance().AddResource(1, ResourceChangeInfo::At("board")); }

 private:
  void Follow(ICurrencyHandler& currency, const Ref<Text>& text) {
    const auto show = [&currency, text] { text->SetText(FormatNumber(currency.Balance(), "N0")); };
    currency.OnSpendImplRefresh().Add(this, show);
    show();
  }

  Ref<Text> _coins;
  Ref<Text> _keys;
  Ref<Text> _gems;
  Ref<Text> _tickets;
};
REGISTER(Purse)
METHOD(Purse, AddCoins)
METHOD(Purse, AddTicket)

}  // namespace
}  // namespace gallery
