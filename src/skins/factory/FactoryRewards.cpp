#include "skins/factory/FactoryRewards.h"

namespace game {

REGISTER(FactoryItemRewardBase)
REGISTER(FactoryRewardsConfigExt)

FactoryPanelRewardItemsInfo DrawFactoryRewards(const ISkinHandler& handler, IFactoryReward* empty, int count,
                                               bool hasEpic) {
  std::vector<IFactoryReward*> epic, ordinary;
  for (RewardSO* reward : handler.AvailableSkins()) {
    auto* item = dynamic_cast<IFactoryReward*>(reward);
    if (item && item->IsEpic())
      epic.push_back(item);
    else if (item && !item->SkinReward().IsDefault())
      ordinary.push_back(item);
  }
  FactoryPanelRewardItemsInfo panel;
  const auto* panelConfig = handler.Config().GetConfigExt<FactoryRewardsConfigExt>();
  if (!empty && panelConfig) empty = dynamic_cast<IFactoryReward*>(panelConfig->EmptyReward.Get());
  const int drawn = std::clamp(count, 0, int(ordinary.size()));
  for (IFactoryReward* item : ListUtills::GetRandomElements(ordinary, drawn))
    panel.Rewards.push_back({FactoryRewardItemType::Default, item});
  while (int(panel.Rewards.size()) < count) panel.Rewards.push_back({FactoryRewardItemType::Locked, empty});
  if (hasEpic && !panel.Rewards.empty() && !epic.empty()) {
    FactoryRewardItemInfo& last = panel.Rewards.back();
    panel.Reserves[int(panel.Rewards.size()) - 1] =
        std::exchange(last, {FactoryRewardItemType::Ad, ListUtills::GetRandomElement(epic)});
  }
  return panel;
}

}  // namespace game
