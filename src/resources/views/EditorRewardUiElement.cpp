#include "resources/views/EditorRewardUiElement.h"

#include "resources/views/RewardView.h"

namespace game {

REGISTER(EditorRewardUiElement)

void EditorRewardUiElement::Initialize(CommonRewardEntity& entity, const RewardUiInfo& info) {
  _rewardEntity = &entity;
  _uiInfo = &info;
  Refresh();
}

void EditorRewardUiElement::Refresh() {
  const RewardView* view = _uiInfo->UIElement();
  ShowReward(*_rewardEntity, *_uiInfo, view ? view->ValueRoundType() : ValueRoundType::None);
}

}  // namespace game
