#include "developer/tools/FpsCounterScreen.h"

#include "core/utils/MathUtils.h"
#include "engine/loop/Time.h"
#include "engine/ui/graphics/Text.h"
#include "ui/switchables/SwitchableUiElementBase.h"

namespace game {

REGISTER(FpsCounterManager)
REGISTER(FpsCounterScreen)

void FpsCounterManager::OnFrame() { _deltaTime += (Time::UnscaledDelta() - _deltaTime) * 0.1f; }
int FpsCounterManager::CurrentFps() const {
  return _deltaTime > 0 ? MathUtils::RoundToInt(1 / _deltaTime, ValueRoundType::Round) : 0;
}

void FpsCounterScreen::SwitchActivity(bool isActive) { _switchableUiElement->SwitchActivity(isActive); }
void FpsCounterScreen::OnFrame() {
  const int fps = FpsCounterManager::Instance().CurrentFps();
  if (std::exchange(_shownFps, fps) != fps) _number->SetText(fmt::format("{} fps", fps));
}

}  // namespace game
