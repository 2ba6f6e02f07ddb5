#include "resources/counters/TextualBalanceRewardViews.h"

#include "core/utils/StringUtils.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(BalanceAnimateChangeRewardView)
REGISTER(TextualBalanceAnimateRewardView)
REGISTER(TextualBalanceHandlerRewardView)

void BalanceText::Show(TextUniversal* text, const std::string& textFormat, double balance, bool shouldSimplify,
                       const std::string& numberFormat, int amountNumbers) {
  if (!text) return;
  text->SetText(textFormat, shouldSimplify ? StringUtils::BigNumberToString(balance, amountNumbers, true)
                                           : FormatNumber(balance, numberFormat));
}

void BalanceAnimateChangeRewardView::RefreshBalanceImpl(double balance, bool isAnimate) {
  _count.Kill();
  if (!isAnimate || _durationOfAccrual <= 0) return ShowBalance(balance);
  _count = Tween::Between(this, _lastBalance, balance, double(_durationOfAccrual),
                          &BalanceAnimateChangeRewardView::ShowBalance)
               .Unscaled()
               .OnComplete({this, &BalanceAnimateChangeRewardView::RefreshBalanceForce});
}

void BalanceAnimateChangeRewardView::ShowBalance(double balance) {
  _lastBalance = balance;
  ApplyAnimateBalanceImpl(balance);
}

void BalanceAnimateChangeRewardView::DisposeImpl() {
  _count.Kill();
  CurrencyHandlerRewardUiExt::DisposeImpl();
}

}  // namespace game
