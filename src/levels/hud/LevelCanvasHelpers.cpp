#include "levels/hud/LevelCanvasHelpers.h"

#include "core/config/GameContainer.h"
#include "engine/ui/Canvas.h"

namespace game {

REGISTER(WorldCanvasController)
REGISTER(NotifyMeWhenDisabledScript)

void WorldCanvasController::OnFirstFrame() { _canvas->SetCamera(GameContainer::Instance().MainCamera()); }

}  // namespace game
