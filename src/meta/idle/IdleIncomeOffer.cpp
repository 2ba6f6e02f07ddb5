#include "meta/idle/IdleIncomeOffer.h"

#include "core/loop/MainGameBehaviour.h"
#include "meta/idle/IdleController.h"
#include "meta/idle/IdlePopUp.h"
#include "meta/shop/ThingsToBuy.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(IdleIncomeOffer)

void IdleIncomeOffer::Show() {
  _shown.Hear(MainGameBehaviour::Instance().ApplicationPauseEvent, this, &IdleIncomeOffer::ApplicationPaused);
  ApplicationPaused(false);
}

void IdleIncomeOffer::ApplicationPaused(bool isPaused) {
  _offering.Stop();
  // What is offered grows while the player is away: he shall see all of it when he comes back.
  if (isPaused && ScreensManager::Instance().IsPopupShowed<IdlePopUp>())
    ScreensManager::Instance().HidePopup<IdlePopUp>(ScreenBaseHideInfo::Force());
  if (!isPaused) _offering = Offer();
}

Task<> IdleIncomeOffer::Offer() {
  co_await UnscaledSeconds(_delay);
  co_await Until([] { return ScreensManager::Instance().IsPlayerFree(); });
  if (ThingsToBuy::Instance().AreLeft() && IdleController::Instance().IsIncomeDue())
    IdleController::Instance().CheckIdlePopup();
}

}  // namespace game
