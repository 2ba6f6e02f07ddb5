/*
 * What rewards have in common: the amount as text, the look, the defaults that a derived reward
 * sets, and the way to the runtime entity, which the container makes through `NewEntity` on the
 * first request for an id.
 */
#include "resources/rewards/RewardSO.h"

#include "core/utils/StringUtils.h"
#include "resources/rewards/RewardSoContainer.h"

namespace game {

REGISTER(RewardSO)

std::string RewardSO::TextForValue(double value) const {
  return StringUtils::BigNumberToString(value, _valueAmountNumbers, true);
}

const RewardUiInfo& RewardSO::UiInfo(const std::string& tag) const {
  return RewardUiInfoContainer::Instance().GetInfo(_rewardId, tag, _rewardInfoSetups.get(), &_usualLook);
}
void RewardSO::SetUsual(std::string id, RewardUiInfo look) {
  // An id from the asset wins, while each call replaces the usual look.
  if (_rewardId.empty()) _rewardId = std::move(id);
  _usualLook = std::move(look);
}
std::unique_ptr<RewardSoEntity> RewardSO::NewEntity() { return std::make_unique<RewardSoEntity>(*this); }
RewardSoEntity& RewardSO::RewardEntity() { return RewardSoContainer::Instance().GetEntity(*this); }

}  // namespace game
