#pragma once
#include "core/utils/Decimal.h"
#include "engine/assets/Asset.h"
#include "standins/store/StoreBooks.h"

namespace game {

/// Stands in for the platform's billing: its prices are an asset, its dialog is drawn over the game, and what belongs
/// to the player is written down in the services folder.
class StoreSdk : public Object {
 public:
  struct Product {
    VALUE(Product, id, title, price, currency, priceText, periodMinutes)
    std::string id = {}, title = {};
    Decimal price = {};
    std::string currency = "USD";
    std::string priceText = {};
    int32_t periodMinutes = 0;  // of a subscription
  };
  enum class Outcome : int32_t { Paid, AlreadyOwned, Cancelled, Failed };
  struct Purchase {
    Product product;
    Outcome outcome = Outcome::Failed;
    std::string transactionId;  // of what was paid
  };
  struct Subscription {
    bool isActive = false;
    DateTime until;
    TimeSpan period;
  };

  /// For the whole life of the program.
  static StoreSdk& Instance();

  /// What it sells of these; none when it cannot be reached.
  Task<std::optional<std::vector<Product>>> Connect(std::vector<std::string> ids);
  /// Answers with the event, once.
  void Buy(const std::string& id, StoreGoods goods) { Ask(id, goods); }
  Event<const Purchase&> OnPurchased;
  /// The goods are given and saved. What is not finished comes again with the next report. False when that failed.
  bool Finish(const std::string& transactionId);
  /// What is paid and not finished, what was paid after its dialog had closed, and what the player has anyway. He is
  /// told what arrives, but not of the given payments, whose goods he has.
  void ReportPurchases(const std::vector<std::string>& given = {});

  TimeSpan PeriodOf(const std::string& id) const;
  /// Of the one that lasts longest.
  Subscription SubscriptionOf(const std::vector<std::string>& ids) const;
  /// It lasts until its paid time is over.
  void CancelSubscription(const std::string& id);

  /// Takes back everything that was bought.
  static void ForgetPurchases();

 private:
  Task<> Ask(std::string id, StoreGoods goods);
  static const Product* Find(const std::string& id);
  /// From now on the player has it.
  static void HandOver(StoreBooks& books, const StoreBooks::Payment& payment);
};

/// The prices of the stand-in.
class StorePrices : public Asset {
  FIELDS(StorePrices, Asset, products)
 public:
  std::vector<StoreSdk::Product> products;
};

}  // namespace game
