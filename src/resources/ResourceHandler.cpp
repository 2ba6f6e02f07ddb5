/*
 * Lets a handler take a reward without telling its views, and keeps the scene object on which
 * component handlers live.
 */
#include "resources/ResourceHandler.h"

#include "core/scene/components/Lifetimes.h"
#include "resources/rewards/CommonRewardEntity.h"

namespace game {

void IRefreshableHandler::CollectWithoutUpdateBalance(CommonRewardEntity& reward,
                                                      const ResourceChangeInfo& changeInfo) {
  // While this is off, RefreshHandler does nothing. It is switched on again without a refresh, so
  // views stay behind until the next one.
  SwitchHandlerRefresh(false, true);
  reward.Collect(changeInfo);
  SwitchHandlerRefresh(true, false);
}

SceneObject& ResourceHandlerCreator::HandlersRoot() {
  static Ref<SceneObject> root;
  // Made on first use, and again if the object is gone.
  if (!root) {
    root = &Scenes::Active().Add("ResourceHandlers");
    root->Add<KeepAliveObject>();
  }
  return *root;
}

}  // namespace game
