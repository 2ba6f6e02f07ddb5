#pragma once
#include "resources/counters/ResourceAnimationControllerBase.h"
#include "resources/views/RewardUiExt.h"
#include "screens/conditions/CommonConditionBase.h"

namespace game {

class ScreensCurrenciesController;

struct AnimationControllerInfo {
  VALUE(AnimationControllerInfo, Key, Controller)
  std::string Key;
  Ref<ResourceAnimationControllerBase> Controller;
};

/// The ways to fly that requests ask for by name.
struct CurrencyUiControllerTag {
  static constexpr const char* DefaultKey = "default";
  static constexpr const char* StealthWinKey = "stealth_win";
};

/// Lets a view be the counter that rewards of its kind fly to.
class CollectAnimateRewardViewExt : public RewardUiExt {
  FIELDS(CollectAnimateRewardViewExt, RewardUiExt, _animationPriority, _animationController, _additionalControllers,
         _playAnimationConditions)
 public:
  /// It has bounced.
  Event<CollectAnimateRewardViewExt&> OnInteracted;

  int AnimationPriority() const { return _animationPriority; }
  const std::map<std::string, Ref<ResourceAnimationControllerBase>>& Controllers() const { return _controllers; }
  RewardView& CounterView() const { return View(); }

  void PlayCurrencyAnimation(CurrencyAnimationSpawnInfo spawnInfo);
  void Bounce(SceneObject* point = nullptr, const std::string& key = "");

 protected:
  void CreateImpl() override;
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  ResourceAnimationControllerBase* ControllerFor(const std::string& key) const;
  void TellInteracted() { OnInteracted(*this); }

  int _animationPriority = 0;  // among the counters of its kind
  Ref<ResourceAnimationControllerBase> _animationController;
  std::vector<AnimationControllerInfo> _additionalControllers;
  Conditions _playAnimationConditions;

  std::map<std::string, Ref<ResourceAnimationControllerBase>> _controllers;
  Ref<ScreensCurrenciesController> _registry;
};

}  // namespace game
