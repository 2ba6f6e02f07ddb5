#pragma once
#include "engine/ui/graphics/Image.h"
#include "resources/counters/CollectAnimateRewardViewExt.h"
#include "resources/views/RewardSpawner.h"

namespace game {

class CurrencyUiController;
class SwitchableUiElementBase;
class TextUniversal;

// What templates of older counters say about themselves. It is only data: the live counters are views of rewards with
// a `CollectAnimateRewardViewExt`.

class ResourceUiController : public Component {
  FIELDS(ResourceUiController, Component, animationPriority, infoReward, rewardIcon, rewardInfoTag, root,
         animationController, additionalControllers, playAnimationConditions)
 public:
  int animationPriority = 0;
  Ref<RewardSO> infoReward;
  Ref<Image> rewardIcon;
  std::string rewardInfoTag;
  Ref<Transform> root;
  Ref<ResourceAnimationControllerBase> animationController;
  std::vector<AnimationControllerInfo> additionalControllers;
  Conditions playAnimationConditions;
};

class CurrencyUiExt : public HostExt<CurrencyUiController> {
  FIELDS(CurrencyUiExt, Object)
 public:
  CurrencyUiController* View() const { return Host(); }
  virtual void SetReward() {}
  virtual void UnSetReward() {}
  virtual void SetNewBalance(double /*balance*/) {}
  virtual void ApplyNewBalanceAnimated(double /*balance*/) {}
};

class CurrencyUiController : public ResourceUiController {
  FIELDS(CurrencyUiController, ResourceUiController, durationOfAccrual, exts)
 public:
  float durationOfAccrual = 0.5f;
  std::vector<std::unique_ptr<CurrencyUiExt>> exts;
};

class CurrencyKeysUiController : public CurrencyUiController {
  FIELDS(CurrencyKeysUiController, CurrencyUiController, elementTemplate, createRoot, keysCount)
 public:
  Ref<SwitchableUiElementBase> elementTemplate;
  Ref<Transform> createRoot;
  int keysCount = 0;
};

class CurrencyTextualUiController : public CurrencyUiController {
  FIELDS(CurrencyTextualUiController, CurrencyUiController, currencyText, currencyTextFormat, shouldSimplifyText,
         currencyAmountNumbers)
 public:
  Ref<TextUniversal> currencyText;
  std::string currencyTextFormat = "{0}";
  bool shouldSimplifyText = true;
  int currencyAmountNumbers = 3;
};

class SpawnDiffCurrencyUiExt : public CurrencyUiExt {
  FIELDS(SpawnDiffCurrencyUiExt, CurrencyUiExt, spawner, spawnOnlyPositive)
 public:
  std::unique_ptr<RewardSpawner> spawner;
  bool spawnOnlyPositive = true;
};

class ZeroSwitchCurrencyUiExt : public CurrencyUiExt {
  FIELDS(ZeroSwitchCurrencyUiExt, CurrencyUiExt, minValue, hasBalanceSwitch)
 public:
  double minValue = 1;
  Ref<SwitchableUiElementBase> hasBalanceSwitch;
};

}  // namespace game
