#include "screens/ScreensListeners.h"

#include "screens/ScreensManager.h"

namespace game {

ScreensManagerNestingListener::ScreensManagerNestingListener(ScreensManager& manager) {
  manager.NestingIndex.OnConditionRefresh.Add({this, &ScreensManagerNestingListener::Refresh});
}
ScreensManagerScreenListener::ScreensManagerScreenListener(ScreensManager& manager) {
  manager.CurrentScreen.OnConditionRefresh.Add({this, &ScreensManagerScreenListener::Refresh});
}

}  // namespace game
