#include "screens/ScreensListeners.h"

#include "screens/ScreensManager.h"

namespace game {

ScreensManagerNestingListener::ScreensManagerNestingListener(ScreensManager& manager) {
  manager.NestingIndex.AddConditionRefresh({this, &ScreensManagerNestingListener::Refresh});
}
ScreensManagerScreenListener::ScreensManagerScreenListener(ScreensManager& manager) {
  manager.CurrentScreen.AddConditionRefresh({this, &ScreensManagerScreenListener::Refresh});
}

}  // namespace game
