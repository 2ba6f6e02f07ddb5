#pragma once
#include "engine/tween/Tween.h"
#include "resources/counters/ResourceAnimationControllerBase.h"
#include "resources/counters/ScreensCurrenciesController.h"
#include "resources/rewards/CurrencyRewards.h"
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
}

namespace game {

class TextUniversal;

/// Shows how much the player has of a currency. What is won flies here.
class CurrencyUiController : public Component, public IScreenComponent {
  FIELDS(CurrencyUiController, Component, _animationPriority, _infoReward, _rewardIcon, _animationController,
         _durationOfAccrual, _currencyText, _currencyTextFormat, _currencyAmountNumbers)
 public:
  int AnimationPriority() const { return _animationPriority; }
  RewardSO& InfoReward() const { return *_infoReward; }
  ResourceAnimationControllerBase& AnimationController() const { return *_animationController; }

  void Show() override;
  void Hide() override;

 private:
  void OnUpdateBalance(const CurrencyUpdateData& data);
  void ShowBalance(double balance);
  void ShowRealBalance() { ShowBalance(_handler->Balance()); }

  int32_t _animationPriority = 0;
  Ref<RewardSO> _infoReward;
  Ref<Image> _rewardIcon;
  Ref<ResourceAnimationControllerBase> _animationController;
  float _durationOfAccrual = 0.5f;
  Ref<TextUniversal> _currencyText;
  std::string _currencyTextFormat = "{0}";
  int32_t _currencyAmountNumbers = 3;  // digits of a shortened amount

  // As long as it is shown.
  Ref<ICurrencyHandler> _handler;
  Ref<ScreensCurrenciesController> _counters;

  double _lastBalance = 0;  // as shown
  Tween _count;
};

}  // namespace game
