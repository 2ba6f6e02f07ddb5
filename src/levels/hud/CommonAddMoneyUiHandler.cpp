#include "levels/hud/CommonAddMoneyUiHandler.h"

#include "ui/texts/AnimatedNumberInfoUiElement.h"

namespace game {

REGISTER(CommonAddMoneyUiHandler)

void CommonAddMoneyUiHandler::Show() {
  const auto info = std::dynamic_pointer_cast<ICommonAddMoneyUiShowInfo>(VisualRoot()->ShowData());
  if (!info) return;
  if (auto* controller = info->AddMoneyController())
    _shown.Hear(controller->OnMoneyAdded(), this, &CommonAddMoneyUiHandler::ShowMoney);
}

void CommonAddMoneyUiHandler::ShowMoney(const std::string& value, const Color& color) {
  auto& number = PoolUtils::GetFromPool(*_animatedNumberTemplate, &_spawnIncomePoint->Owner());
  number.SetupForTransform(*_spawnIncomePoint);
  number.Initialize(value, color);
}

}  // namespace game
