#pragma once
#include "engine/maths/Color.h"
#include "ui/IScreenComponent.h"

namespace game {

class AnimatedNumberInfoUiElement;

/// Whoever earns money bit by bit, and tells of each bit with the words and the colour in which it is shown.
struct ICommonAddMoneyController {
  virtual ~ICommonAddMoneyController() = default;
  virtual Event<const std::string&, const Color&>& OnMoneyAdded() = 0;
};

/// The show info of a screen over such earnings.
struct ICommonAddMoneyUiShowInfo {
  virtual ~ICommonAddMoneyUiShowInfo() = default;
  virtual ICommonAddMoneyController* AddMoneyController() const = 0;
};

/// Lets each bit float up from its place on the screen.
class CommonAddMoneyUiHandler : public Component, public IScreenComponent {
  FIELDS(CommonAddMoneyUiHandler, Component, _animatedNumberTemplate, _spawnIncomePoint)
 public:
  void Show() override;

 private:
  void ShowMoney(const std::string& value, const Color& color);

  Ref<AnimatedNumberInfoUiElement> _animatedNumberTemplate;
  Ref<Transform> _spawnIncomePoint;
};

}  // namespace game
