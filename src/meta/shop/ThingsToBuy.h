#pragma once
#include "core/lifecycle/Singleton.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

/// Whether coins are still good for anything: who has all skins and has raised all cards is offered none.
class ThingsToBuy : public Singleton<ThingsToBuy>, public IConditionController {
 public:
  bool AreLeft() const;

  void Initialize() override;
};

class ThingsToBuyCondition : public OneCommonConditionBase {
  FIELDS(ThingsToBuyCondition, OneCommonConditionBase)
 public:
  IConditionController* ConditionController() const override { return &ThingsToBuy::Instance(); }

 private:
  bool IsSuccessImpl() const override { return ThingsToBuy::Instance().AreLeft(); }
};

}  // namespace game
