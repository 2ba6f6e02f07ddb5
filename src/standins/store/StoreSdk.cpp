#include "standins/store/StoreSdk.h"

#include "core/time/CommonDateManager.h"
#include "core/utils/TextFormat.h"
#include "engine/assets/Assets.h"
#include "engine/platform/Device.h"
#include "engine/text/Localization.h"
#include "standins/ServicesState.h"
#include "standins/SystemToast.h"
#include "standins/store/PayDialog.h"

namespace game {

REGISTER(StorePrices)

namespace {

std::string NewTransaction() {
  static uint64_t made = 0;
  return fmt::format("{:x}-{}", Time::UtcMicroseconds(), made++);
}

/// Subscriptions run by the game's clock, so that a developer who shifts it sees them end.
DateTime Now() { return CommonDateManager::Instance().Now(); }

/// When it ends, if the player goes on paying as he does.
DateTime EndOf(const StoreBooks::Subscription& subscription) {
  const int64_t late = (Now() - subscription.Until).Ticks(), period = subscription.Period.Ticks();
  if (!subscription.IsRenewed || late < 0 || period <= 0) return subscription.Until;
  return subscription.Until + TimeSpan::FromTicks((late / period + 1) * period);
}

bool Has(const StoreBooks& books, const std::string& id) {
  const auto found = books.Subscriptions.find(id);
  return books.Owns(id) || (found != books.Subscriptions.end() && EndOf(found->second) > Now());
}

}  // namespace

StoreSdk& StoreSdk::Instance() {
  static StoreSdk& sdk = Object::Lasting(*new StoreSdk);
  return sdk;
}

const StoreSdk::Product* StoreSdk::Find(const std::string& id) {
  for (const Product& product : Assets::Load<StorePrices>("configs/purchases/StorePrices").products)
    if (product.id == id) return &product;
  return nullptr;
}

Task<std::optional<std::vector<StoreSdk::Product>>> StoreSdk::Connect(std::vector<std::string> ids) {
  co_await ServicesState::Answer(0.3);
  if (Device::Reachability() == Reachability::None || ServicesState::AreFailing()) co_return std::nullopt;
  std::vector<Product> offers;
  for (const std::string& id : ids)
    if (const Product* product = Find(id)) offers.push_back(*product);
  co_return offers;
}

Task<> StoreSdk::Ask(std::string id, StoreGoods goods) {
  co_await Frames(2);
  const Product* product = Find(id);
  if (!product || Has(StoreBooks(), id)) {
    OnPurchased({product ? *product : Product{.id = id}, product ? Outcome::AlreadyOwned : Outcome::Failed, ""});
    co_return;
  }
  const Product offer = *product;
  PayDialog::Answer answer = co_await PayDialog::Ask(offer.title, offer.priceText);
  const std::string transaction = NewTransaction();
  if (answer == PayDialog::Answer::Buy || answer == PayDialog::Answer::Later) {
    StoreBooks books;
    books.Open.push_back({transaction, id, goods});
    if (answer == PayDialog::Answer::Buy) HandOver(books, books.Open.back());
    if (!books.Write()) answer = PayDialog::Answer::Fail;  // before the game hears of it, which may end at any moment
  }
  if (ServicesState::Now != ServicesState::Kind::Good) co_await ServicesState::Answer(0);
  if (answer == PayDialog::Answer::Later) SystemToast::Show("You get it as soon as it is paid for");
  if (answer == PayDialog::Answer::Fail) SystemToast::Show("Payment failed. Nothing was charged");
  if (answer == PayDialog::Answer::Buy)
    OnPurchased({offer, Outcome::Paid, transaction});
  else
    OnPurchased({offer, answer == PayDialog::Answer::Fail ? Outcome::Failed : Outcome::Cancelled, ""});
}

void StoreSdk::HandOver(StoreBooks& books, const StoreBooks::Payment& payment) {
  if (payment.Goods == StoreGoods::ForGood && !books.Owns(payment.Product)) books.Owned.push_back(payment.Product);
  if (payment.Goods != StoreGoods::Subscription) return;
  const TimeSpan period = Instance().PeriodOf(payment.Product);
  books.Subscriptions[payment.Product] = {Now() + period, period, true};
}

bool StoreSdk::Finish(const std::string& transactionId) {
  StoreBooks books;
  std::erase_if(books.Open, [&](const StoreBooks::Payment& payment) { return payment.Transaction == transactionId; });
  return books.Write();
}

void StoreSdk::ReportPurchases(const std::vector<std::string>& given) {
  StoreBooks books;
  const std::vector<StoreBooks::Payment> open = books.Open;
  for (const StoreBooks::Payment& payment : open)
    if (!Has(books, payment.Product)) HandOver(books, payment);
  if (!books.Write()) return;  // another time
  std::vector<std::string> arrived;
  for (const StoreBooks::Payment& payment : open) {
    const Product* product = Find(payment.Product);
    if (!product) continue;
    if (std::ranges::find(given, payment.Transaction) == given.end()) arrived.push_back(product->title);
    OnPurchased({*product, Outcome::Paid, payment.Transaction});
  }
  if (arrived.size() == 1)
    SystemToast::Show(
        FormatText(Localization::Translate("Your payment has arrived: {0}"), Localization::Translate(arrived.front())));
  if (arrived.size() > 1) SystemToast::Show("Your payments have arrived");
  std::vector<std::string> owned = books.Owned;
  for (const auto& [id, subscription] : books.Subscriptions)
    if (Has(books, id)) owned.push_back(id);
  for (const std::string& id : owned)
    if (const Product* product = Find(id)) OnPurchased({*product, Outcome::AlreadyOwned, ""});
}

TimeSpan StoreSdk::PeriodOf(const std::string& id) const {
  const Product* product = Find(id);
  return TimeSpan::FromMinutes(product ? product->periodMinutes : 0);
}

StoreSdk::Subscription StoreSdk::SubscriptionOf(const std::vector<std::string>& ids) const {
  const StoreBooks books;
  Subscription last;
  for (const std::string& id : ids) {
    const auto found = books.Subscriptions.find(id);
    if (found == books.Subscriptions.end()) continue;
    const DateTime until = EndOf(found->second);
    if (until > Now() && until > last.until) last = {true, until, found->second.Period};
  }
  return last;
}

void StoreSdk::CancelSubscription(const std::string& id) {
  StoreBooks books;
  const auto found = books.Subscriptions.find(id);
  if (found == books.Subscriptions.end()) return;
  found->second.Until = EndOf(found->second);
  found->second.IsRenewed = false;
  books.Write();
}

void StoreSdk::ForgetPurchases() { StoreBooks::Burn(); }

}  // namespace game
