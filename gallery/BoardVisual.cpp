#include "BoardVisual.h"

#include "screens/ScreensManager.h"

namespace gallery {

REGISTER(BoardVisual)

void BoardVisual::ShowComponents(const game::ShowInfo& showData) {
  game::ScreensManager::Instance();
  _showData = showData;
  _caller.Show(this);
}

}  // namespace gallery
