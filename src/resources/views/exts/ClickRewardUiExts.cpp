#include "resources/views/exts/ClickRewardUiExts.h"

#include "engine/ui/controls/Button.h"
#include "resources/looks/RewardUiInfoExts.h"
#include "resources/views/RewardView.h"

namespace game {

REGISTER(ActionRewardUiExt)
REGISTER(HandlerClickRewardUiExt)

void ActionRewardUiExt::InitializeImpl() { _heard.Hear(_actionButton->onClick, this, &ActionRewardUiExt::OnClicked); }
void ActionRewardUiExt::OnClicked() {
  if (auto* action = View().UIInfo()->GetExt<ActionRewardUiInfoExt>()) action->MakeAction(View());
}

void HandlerClickRewardUiExt::InitializeImpl() {
  _heard.Hear(_clickButton->onClick, this, &HandlerClickRewardUiExt::OnClicked);
}
void HandlerClickRewardUiExt::OnClicked() {
  if (auto* handler = dynamic_cast<IClickableHandler*>(View().Reward()->BaseHandler()))
    handler->Click(*View().RewardEntity());
}

}  // namespace game
