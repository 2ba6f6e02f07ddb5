#include "resources/counters/DynamicAnimation.h"

#include "core/pools/PoolUtils.h"
#include "core/scene/BehaviourUtils.h"
#include "engine/ui/RectTransform.h"
#include "ui/animation/DynamicUiElement.h"
#include "ui/animation/kinds/Move.h"

namespace game {

REGISTER(DynamicAnimationCurrencyUiElement)
REGISTER(DynamicResourceAnimationSettings)
REGISTER(DynamicResourceAnimationController)

void DynamicAnimationCurrencyUiElement::TryCreate() {
  CurrencyAnimationUiElement::TryCreate();
  _dynamic->Setup();
}

void DynamicAnimationCurrencyUiElement::Play(const glm::vec3& start, const glm::vec3& end, float delay,
                                             const Callback<DynamicAnimationCurrencyUiElement&>& callback) {
  _start = start;
  _end = end;
  _callback = callback;
  const auto& tweens = _dynamic->AnimationTweens();
  if (_delayIndex >= 0 && size_t(_delayIndex) < tweens.size()) tweens[size_t(_delayIndex)]->Settings->Delay = delay;
  _dynamic->GetAllTweens<MoveUiAnimationTween>([&](MoveUiAnimationTween& move, int index) {
    if (std::find(_moveIndexes.begin(), _moveIndexes.end(), index) == _moveIndexes.end()) return;
    move.MoveUiSettings().StartValue = _start;
    move.MoveUiSettings().EndValue = _end;
  });
  _dynamic->StartAnimation(AnimationTargetValueType::Start, AnimationTargetValueType::Target,
                           {this, [this] { std::exchange(_callback, {})(*this); }});
}

void DynamicResourceAnimationController::ApplyNewAnimationInfo(ResourceAnimationSettingsBase* settings) {
  if (auto* dynamic = dynamic_cast<DynamicResourceAnimationSettings*>(settings)) _dynamicSettings = dynamic;
}

void DynamicResourceAnimationController::PlayImpl(const CurrencyAnimationSpawnInfo& spawnInfo) {
  _isFirstCallback = true;
  const int count = !_dynamicSettings                    ? 0
                    : spawnInfo.ShouldOverrideSpawnCount ? spawnInfo.OverridenSpawnCount
                                                         : _dynamicSettings->SpawnCount;
  _targetCount += std::max(count, 0);
  if (_targetCount == 0) return InvokeFullCallback();

  const auto onCanvas = [](const glm::vec3& place) {
    return glm::vec3(BehaviourUtils::GetScreenAnchoredPosition(place), 0);
  };
  const glm::vec3 start = spawnInfo.IsAnchoredPosition ? spawnInfo.SpawnPosition : onCanvas(spawnInfo.SpawnPosition);
  const glm::vec3 end =
      spawnInfo.ShouldOverrideTargetPosition
          ? onCanvas(spawnInfo.OverridenTargetPosition)
          : glm::vec3(BehaviourUtils::GetScreenAnchoredPosition(*RectOf(TargetCurrencyPoint()->Owner()),
                                                                _targetPointPivot.x, _targetPointPivot.y),
                      0);
  for (int i = 0; i < count; ++i) {
    auto& icon = PoolUtils::GetFromPool(*_dynamicSettings->UiElement, spawnInfo.SpawnRoot);
    icon.Initialize(spawnInfo.RewardEntity.Reward());
    // An icon lands and goes back to its pool, even when its counter is no more.
    icon.Play(start, end, _dynamicSettings->SpawnDelay * float(i),
              {&icon, [self = Ref(this)](DynamicAnimationCurrencyUiElement& one) {
                 one.Dispose();
                 PoolUtils::ReturnObject(one);
                 if (self) self->Land();
               }});
  }
}

void DynamicResourceAnimationController::Land() {
  _dynamicSettings->FinishMoveImpact.Impact();
  --_targetCount;
  BounceTargetPoint();
  if (std::exchange(_isFirstCallback, false)) {
    _dynamicSettings->FirstFinishMoveImpact.Impact();
    InvokeFirstCollideCallback();
  }
  if (_targetCount == 0) {
    _dynamicSettings->FullFinishMoveImpact.Impact();
    InvokeAnimationCallback();
  }
}

}  // namespace game
