#include "meta/idle/IdlePopUp.h"

#include "core/utils/MinMax.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"

namespace game {

REGISTER(IdlePopUp)

void IdlePopUp::ShowImpl() {
  PopupBase::ShowImpl();
  _shown.Hear(_collectButton->onClick, this, &IdlePopUp::Collect);
  _shown.Hear(_collectIncreaseButton->onClick, this, &IdlePopUp::CollectIncreased);
}

void IdlePopUp::HideImpl() {
  PopupBase::HideImpl();
  _showing.Stop();
  CollectEvent.Clear();
  CollectIncreaseEvent.Clear();
}

void IdlePopUp::SetPopUp(int income) {
  _incomeText->SetText(fmt::format("+ {}", income));
  _showing.Stop();
  _showing = ShowCollectButton();
}

Task<> IdlePopUp::ShowCollectButton() {
  _noThanksButtonCanvasGroup->SetAlpha(0);
  _collectButton->SetInteractable(false);
  co_await Seconds(_beforeShowTime);
  _collectButton->SetInteractable(true);
  for (float left = _showTime; left > 0;) {
    left -= Time::Delta();
    _noThanksButtonCanvasGroup->SetAlpha(std::clamp(MinMaxFloat{_showTime, 0}.RatioByValue(left, 0), 0.f, 1.f));
    if (left > 0) co_await NextFrame();
  }
}

glm::vec3 IdlePopUp::CurrencySpawnPoint() const { return _currencySpawnPoint->Position(); }

}  // namespace game
