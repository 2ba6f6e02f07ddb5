#pragma once
#include "core/time/TimeSpan.h"
#include "core/utils/Decimal.h"
#include "engine/assets/Asset.h"

namespace game {

/// Stands in for the platform's billing: its prices are an asset, its dialog is drawn over the game, and what belongs
/// to the player is written down in the services folder.
class StoreSdk : public Object {
 public:
  struct Product {
    VALUE(Product, id, title, price, currency, priceText, periodMinutes)
    std::string id = {}, title = {};
    Decimal price = {};
    std::string currency = "EUR";
    std::string priceText = {};
    int32_t periodMinutes = 0;  // of a subscription
  };
  enum class Outcome : int32_t { Paid, AlreadyOwned, Cancelled, Failed };
  struct Purchase {
    Product product;
    Outcome outcome = Outcome::Failed;
    std::string transactionId;
  };

  /// For the whole life of the program.
  static StoreSdk& Instance();

  /// What it sells of these; none when it cannot be reached.
  Task<std::optional<std::vector<Product>>> Connect(std::vector<std::string> ids);
  TimeSpan PeriodOf(const std::string& id) const;
  /// Answers with the event, once.
  void Buy(const std::string& id, bool isUsedUp) { Ask(id, isUsedUp); }
  /// Those that were paid after their dialog had closed.
  void ReportOpenPurchases();
  Event<const Purchase&> OnPurchased;

  /// Takes back everything that was bought.
  static void ForgetPurchases();

 private:
  Task<> Ask(std::string id, bool isUsedUp);
  static const Product* Find(const std::string& id);
};

/// The prices of the stand-in.
class StorePrices : public Asset {
  FIELDS(StorePrices, Asset, products)
 public:
  std::vector<StoreSdk::Product> products;
};

}  // namespace game
