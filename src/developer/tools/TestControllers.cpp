#include "developer/tools/TestControllers.h"

#include "engine/objects/Method.h"
#include "engine/ui/controls/Button.h"
#include "levels/camera/CameraController.h"
#include "services/rate/RateManager.h"

namespace game {

REGISTER(RateExampleControllerUi)
REGISTER(RateExampleController)
REGISTER(CameraTestController)
METHOD(CameraTestController, Refresh)
METHOD(CameraTestController, Shake)

void RateExampleControllerUi::OnFirstFrame() {
  _rateButton->onClick.Add(this, [] { RateManager::Instance().TryRateApp(true); });
}

void CameraTestController::Refresh() { _controller->SetNewCameraInfo(_cameraType); }
void CameraTestController::Shake() { _controller->Shake(); }

}  // namespace game
