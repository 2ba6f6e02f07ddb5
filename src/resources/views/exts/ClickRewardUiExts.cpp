#include "resources/views/exts/ClickRewardUiExts.h"

#include "engine/ui/controls/Button.h"
#include "resources/looks/RewardUiInfoExts.h"
#include "resources/views/RewardView.h"

namespace game {

REGISTER(ActionRewardUiExt)
REGISTER(HandlerClickRewardUiExt)

void ActionRewardUiExt::InitializeImpl() { _actionButton->onClick.Add(this, &ActionRewardUiExt::OnClicked); }
void ActionRewardUiExt::DisposeImpl() { _actionButton->onClick.Remove(this, &ActionRewardUiExt::OnClicked); }
void ActionRewardUiExt::OnClicked() {
  if (auto* action = View().UIInfo()->GetExt<ActionRewardUiInfoExt>()) action->MakeAction(View());
}

void HandlerClickRewardUiExt::InitializeImpl() { _clickButton->onClick.Add(this, &HandlerClickRewardUiExt::OnClicked); }
void HandlerClickRewardUiExt::DisposeImpl() { _clickButton->onClick.Remove(this, &HandlerClickRewardUiExt::OnClicked); }
void HandlerClickRewardUiExt::OnClicked() {
  if (auto* handler = dynamic_cast<IClickableHandler*>(View().Reward()->BaseHandler()))
    handler->Click(*View().RewardEntity());
}

}  // namespace game
