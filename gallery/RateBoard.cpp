#include "core/config/GameConfigsProvider.h"
#include "core/time/CommonDateManager.h"
#include "engine/objects/Method.h"
#include "screens/ScreensManager.h"
#include "services/rate/RateManager.h"

namespace gallery {
namespace {

using namespace game;

/// Asks for a rating, by the rules or without them.
class RateBoard : public Component {
  FIELDS(RateBoard, Component)
 public:
  void OnFirstFrame() override { ScreensManager::Instance(); }
  void Ask() { RateManager::Instance().TryShowRatePopup("board"); }
  void AskNow() {
    auto* config = GameConfigsProvider::Instance().GetConfig<RateManagerConfig>();
    config->TestShow = true;
    Ask();
    config->TestShow = false;
  }
  void PassDay() { CommonDateManager::Instance().AddDebugTime(TimeSpan(1, 0, 0, 0)); }
};
REGISTER(RateBoard)
METHOD(RateBoard, Ask)
METHOD(RateBoard, AskNow)
METHOD(RateBoard, PassDay)

}  // namespace
}  // namespace gallery
