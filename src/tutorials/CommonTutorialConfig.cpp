#include "tutorials/CommonTutorialConfig.h"

#include "screens/ScreensManager.h"
#include "tutorials/conditions/TutorialConditions.h"

namespace game {

REGISTER(CommonTutorialConfig)

void CommonTutorialConfig::RefreshIngame() const {
  if (auto* popup = ScreensManager::Instance().GetScreen<CommonTutorialMaskPopup>(); popup && popup->IsActive())
    popup->ApplyCurrentInfo();
}

}  // namespace game
