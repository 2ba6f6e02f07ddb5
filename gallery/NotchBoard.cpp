#include "core/save/CorvanelSave.h"
#include "engine/platform/Screen.h"
#include "screens/MenuScreen.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

/// Shows the menu as on a phone whose display is covered above and below.
class NotchBoard : public Component {
  FIELDS(NotchBoard, Component, _top, _bottom)
 public:
  void OnFirstFrame() override { _showing = Show(); }
  void OnDestroyed() override { Screen::SetCutouts(0, 0); }

 private:
  Task<> Show() {
    Screen::SetCutouts(_top, _bottom);
    co_await CorvanelSave::Instance().LoadingAwait();
    ScreensManager::Instance().RecalculateScreen();
    ScreensManager::Instance().ShowScreen<MenuScreen>();
  }

  Task<> _showing;
  float _top = 0, _bottom = 0;  // parts of the height
};
REGISTER(NotchBoard)

}  // namespace
}  // namespace gallery
