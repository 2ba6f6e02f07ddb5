#include "resources/counters/CurrencyUiController.h"

#include "core/utils/StringUtils.h"
#include "engine/text/Sprite.h"
#include "engine/ui/graphics/Image.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(CurrencyUiController)

void CurrencyUiController::Show() {
  _rewardIcon->SetSprite(_infoReward->UiInfo().Sprite());
  _handler = &dynamic_cast<ICurrencyReward&>(*_infoReward).CurrencyHandler();
  _shown.Hear(_handler->UpdateBalance(), this, &CurrencyUiController::OnUpdateBalance);
  ShowRealBalance();
  _animationController->Initialize(VisualRoot());
  _counters = ScreensManager::Instance().CurrenciesController();
  if (_counters) _counters->RegisterController(*this);
}
void CurrencyUiController::Hide() {
  if (_counters) _counters->UnRegisterController(*this);
  _animationController->Dispose();
  _count.Kill();
}

void CurrencyUiController::OnUpdateBalance(const CurrencyUpdateData& data) {
  _count.Kill();
  if (data.isForce || _durationOfAccrual <= 0) return ShowBalance(data.newBalance);
  _count = Tween::Between(this, _lastBalance, data.newBalance, _durationOfAccrual, &CurrencyUiController::ShowBalance)
               .Unscaled()
               .OnComplete({this, &CurrencyUiController::ShowRealBalance});
}

void CurrencyUiController::ShowBalance(double balance) {
  _lastBalance = balance;
  _currencyText->SetText(_currencyTextFormat, StringUtils::BigNumberToString(balance, _currencyAmountNumbers, true));
}

}  // namespace game
