#include "services/adverts/TimeOffsetAdExt.h"

#include "core/time/CommonDateManager.h"

namespace game {

void TimeOffsetAdExt::StartShow() {
  if (_isActive) _startDate = CommonDateManager::Instance().Now();
}

void TimeOffsetAdExt::FinishShow() {
  if (!_startDate) return;
  CommonDateManager& clock = CommonDateManager::Instance();
  clock.AddOffset(*std::exchange(_startDate, std::nullopt) - clock.Now());
}

}  // namespace game
