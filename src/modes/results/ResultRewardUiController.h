#pragma once
#include "resources/rewards/CommonRewardEntity.h"
#include "ui/IScreenComponent.h"
#include "ui/switchables/ObjectsSwitcher.h"

namespace game {

class TextUniversal;

/// Shows what a result screen pays, and hands it out. Levels pay for each enemy, arenas once.
class ResultRewardUiController : public Component, public IScreenComponent {
  FIELDS(ResultRewardUiController, Component, _rewardText, _rewardTextFormat, _enemiesTexts, _enemiesTextFormat,
         _reward, _paidSwitcher)
 public:
  float CurrentAmount() const { return _currentAmount; }
  void Collect(float multiplier);
  /// The same, and coins fly to their counter. Calls back when they are there.
  void CollectAnimated(float multiplier, const Callback<>& callback);

  void Show() override;

 private:
  Ref<TextUniversal> _rewardText;
  std::string _rewardTextFormat = "{0}";
  std::vector<Ref<TextUniversal>> _enemiesTexts;
  std::string _enemiesTextFormat = "{0}";
  CommonRewardEntity _reward;
  ObjectsSwitcher _paidSwitcher;  // off when there is nothing to pay, as when the chest of a bonus level gave it all

  float _currentAmount = 0;
};

}  // namespace game
