#pragma once
#include "engine/tween/Tween.h"
#include "resources/counters/CurrencyHandlerRewardUiExt.h"

namespace game {

class TextUniversal;

/// How a balance is written.
struct BalanceText {
  static void Show(TextUniversal* text, const std::string& textFormat, double balance, bool shouldSimplify,
                   const std::string& numberFormat, int amountNumbers);
};

/// Counts from the balance that it shows to the new one.
class BalanceAnimateChangeRewardView : public CurrencyHandlerRewardUiExt {
  FIELDS(BalanceAnimateChangeRewardView, CurrencyHandlerRewardUiExt, _durationOfAccrual)
 protected:
  void DisposeImpl() override;
  void RefreshBalanceImpl(double balance, bool isAnimate) override;
  virtual void ApplyAnimateBalanceImpl(double balance) = 0;

 private:
  void ShowBalance(double balance);

  float _durationOfAccrual = 0.5f;  // real seconds; 0 jumps

  Tween _count;
  double _lastBalance = 0;  // as shown
};

class TextualBalanceAnimateRewardView : public BalanceAnimateChangeRewardView {
  FIELDS(TextualBalanceAnimateRewardView, BalanceAnimateChangeRewardView, _currencyText, _currencyTextFormat,
         _stringFormat, _shouldSimplifyText, _currencyAmountNumbers)
 protected:
  void ApplyAnimateBalanceImpl(double balance) override {
    BalanceText::Show(_currencyText, _currencyTextFormat, balance, _shouldSimplifyText, _stringFormat,
                      _currencyAmountNumbers);
  }

 private:
  Ref<TextUniversal> _currencyText;
  std::string _currencyTextFormat = "{0}";
  std::string _stringFormat = "F0";  // of a number that is not shortened
  bool _shouldSimplifyText = true;
  int _currencyAmountNumbers = 3;  // digits of a shortened one
};

/// Shows every new balance at once.
class TextualBalanceHandlerRewardView : public CurrencyHandlerRewardUiExt {
  FIELDS(TextualBalanceHandlerRewardView, CurrencyHandlerRewardUiExt, _currencyText, _currencyTextFormat, _stringFormat,
         _shouldSimplifyText, _currencyAmountNumbers)
 protected:
  void RefreshBalanceImpl(double balance, bool) override {
    BalanceText::Show(_currencyText, _currencyTextFormat, balance, _shouldSimplifyText, _stringFormat,
                      _currencyAmountNumbers);
  }

 private:
  Ref<TextUniversal> _currencyText;
  std::string _currencyTextFormat = "{0}";
  std::string _stringFormat = "F0";
  bool _shouldSimplifyText = true;
  int _currencyAmountNumbers = 3;
};

}  // namespace game
