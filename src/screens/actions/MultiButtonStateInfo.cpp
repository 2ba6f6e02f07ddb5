#include "screens/actions/MultiButtonStateInfo.h"

#include "screens/actions/MultiButtonStateComponent.h"
#include "services/adverts/ui/AdMultiButtonStates.h"

namespace game {

REGISTER(MultiButtonStateInfo)
REGISTER(FreeMultiStateInfo)
REGISTER(AdMultiStateInfo)
REGISTER(LockedMultiStateInfo)

void MultiButtonStateInfo::ActivateSelfState(MultiStateUiController& controller) const {
  controller.SetCurrentState(MultiStateComponent(controller));
}

MultiButtonStateComponent* FreeMultiStateInfo::MultiStateComponent(MultiStateUiController& controller) const {
  return controller.FreeImpl();
}
MultiButtonStateComponent* AdMultiStateInfo::MultiStateComponent(MultiStateUiController& controller) const {
  return controller.AdImpl();
}
MultiButtonStateComponent* LockedMultiStateInfo::MultiStateComponent(MultiStateUiController& controller) const {
  return controller.TryGetState<LockedMultiButtonStateComponent>();
}

}  // namespace game
