#include "screens/SequenceCanvasVisualExt.h"

#include "engine/ui/events/EventSystem.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(SequenceCanvasVisualExt)

void SequenceCanvasVisualExt::InitializeImpl() {
  if (!_running) _running = Run();
}

Task<> SequenceCanvasVisualExt::Run() {
  // The loading picture may still be there, or another popup.
  const ScreensManager& screens = ScreensManager::Instance();
  co_await Until([&screens] { return EventSystem::Current() && screens.IsPlayerFree(); });
  if (Host()->IsActive()) co_await SequentialExecutorUtils::Process(*_sequence);
}

}  // namespace game
