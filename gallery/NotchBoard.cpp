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
  void OnFirstFrame() override {
    Screen::SetCutouts(_top, _bottom);
    ScreensManager::Instance().RecalculateScreen();
    ScreensManager::Instance().ShowScreen<MenuScreen>();
  }
  void OnDestroyed() override { Screen::SetCutouts(0, 0); }

 private:
  float _top = 0, _bottom = 0;  // parts of the height
};
REGISTER(NotchBoard)

}  // namespace
}  // namespace gallery
