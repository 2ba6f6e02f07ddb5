#include "services/purchases/MultiStateRewardInfo.h"

#include "services/purchases/ui/InAppMultiButtonStateComponent.h"

namespace game {

REGISTER(MultiStateRewardInfo)

bool MultiStateRewardInfo::IsAutoCollect() const { return dynamic_cast<InappMultiStateInfo*>(UnlockInfo.get()); }

const CommonRewardsListInfo& MultiStateRewardInfo::Rewards() const {
  const auto* purchase = dynamic_cast<const InappMultiStateInfo*>(UnlockInfo.get());
  return purchase && purchase->InApp() ? purchase->InApp()->Rewards : _rewards;
}

}  // namespace game
