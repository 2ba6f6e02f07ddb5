#pragma once
#include "core/time/DateTime.h"

namespace game {

enum class StoreGoods : int32_t { UsedUp, ForGood, Subscription };
ENUM(StoreGoods, UsedUp, ForGood, Subscription)

/// What the store has written down about the player. Every change is on the disk when its call returns.
class StoreBooks : public Object {
  FIELDS(StoreBooks, Object, Owned, Open, Subscriptions)
 public:
  /// Paid; the game has not yet said that it gave the goods.
  struct Payment {
    VALUE(Payment, Transaction, Product, Goods)
    std::string Transaction, Product;
    StoreGoods Goods = StoreGoods::UsedUp;
  };
  struct Subscription {
    VALUE(Subscription, Until, Period, IsRenewed)
    DateTime Until;
    TimeSpan Period;
    bool IsRenewed = true;  // each time it would end, until the player cancels it
  };

  StoreBooks() { Read(); }
  std::vector<std::string> Owned;  // for good
  std::vector<Payment> Open;
  std::map<std::string, Subscription> Subscriptions;  // by product

  bool Owns(const std::string& product) const;
  /// False, with an error in the log, when the disk cannot take it.
  bool Write() const;
  static void Burn();

 private:
  void Read();
};

}  // namespace game
