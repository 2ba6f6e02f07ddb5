#include "resources/counters/CollectAnimateRewardViewExt.h"

#include "resources/counters/ScreensCurrenciesController.h"
#include "resources/views/RewardView.h"
#include "screens/conditions/CommonConditionsUtils.h"

namespace game {

REGISTER(CollectAnimateRewardViewExt)

void CollectAnimateRewardViewExt::CreateImpl() {
  _controllers[CurrencyUiControllerTag::DefaultKey] = _animationController;
  for (const AnimationControllerInfo& info : _additionalControllers) _controllers[info.Key] = info.Controller;
}

void CollectAnimateRewardViewExt::InitializeImpl() {
  for (const auto& [key, controller] : _controllers) {
    if (!controller) continue;
    controller->Initialize(View().VisualRoot());
    _heard.Hear(controller->OnInteracted, this, &CollectAnimateRewardViewExt::TellInteracted);
  }
  _registry = ScreensManager::Instance().CurrenciesController();
  if (_registry) _registry->RegisterController(*this);
}

void CollectAnimateRewardViewExt::DisposeImpl() {
  if (_registry) _registry->UnRegisterController(*this);
  for (const auto& [key, controller] : _controllers)
    if (controller) controller->Dispose();
  OnInteracted.Clear();
}

ResourceAnimationControllerBase* CollectAnimateRewardViewExt::ControllerFor(const std::string& key) const {
  const auto found = _controllers.find(key);
  return found != _controllers.end() ? found->second : _controllers.at(CurrencyUiControllerTag::DefaultKey);
}

void CollectAnimateRewardViewExt::PlayCurrencyAnimation(CurrencyAnimationSpawnInfo spawnInfo) {
  ResourceAnimationControllerBase* controller = ControllerFor(spawnInfo.ControllerKey);
  if (!controller || !CommonConditionsUtils::IsConditionsSuccess(_playAnimationConditions))
    return spawnInfo.InvokeFullCallback();
  if (!spawnInfo.RewardEntity.Reward()) spawnInfo.RewardEntity = CommonRewardEntity(View().Reward(), 0);
  controller->Play(spawnInfo);
}

void CollectAnimateRewardViewExt::Bounce(SceneObject* point, const std::string& key) {
  if (ResourceAnimationControllerBase* controller = ControllerFor(key)) controller->BounceTargetPoint(point);
}

}  // namespace game
