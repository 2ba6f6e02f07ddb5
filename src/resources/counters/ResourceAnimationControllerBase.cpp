#include "resources/counters/ResourceAnimationControllerBase.h"

#include "core/scene/BehaviourUtils.h"
#include "core/utils/MathUtils.h"
#include "screens/ScreensManager.h"
#include "ui/animation/DynamicUiElementsSequence.h"

namespace game {

REGISTER(ResourceAnimationSettingsBase)
REGISTER(ResourceAnimationCountSetupBase)
REGISTER(CurveResourceAnimationCountSetup)
REGISTER(ResourceAnimationControllerBase)

void ResourceAnimationControllerBase::SetAnimationInfo(ResourceAnimationSettingsBase* settings) {
  _animationInfo = settings;
  ApplyNewAnimationInfo(settings);
}

void ResourceAnimationControllerBase::TryCreate() {
  if (std::exchange(_isCreated, true)) return;
  ApplyNewAnimationInfo(_animationInfo);
  if (_targetInteractAnimation) _targetInteractAnimation->Create();
}

void ResourceAnimationControllerBase::Initialize(ICanvasVisual* visual) {
  _visualRoot = visual;
  TryCreate();
  if (_targetInteractAnimation) _targetInteractAnimation->ForceSetTargetValue(AnimationTargetValueType::Start);
  InitializeImpl();
}

void ResourceAnimationControllerBase::Dispose() {
  DisposeImpl();
  if (_targetInteractAnimation) _targetInteractAnimation->Close();
  InvokeFullCallback();
}

void ResourceAnimationControllerBase::OnDestroyed() {
  _currentFirstCollideCallback = {};
  _currentAnimationCallback = {};
  Dispose();
}

void ResourceAnimationControllerBase::Play(CurrencyAnimationSpawnInfo spawnInfo) {
  _currentAnimationCallback.Add(spawnInfo.AnimationCallback);
  _currentFirstCollideCallback.Add(spawnInfo.FirstCollideCallback);
  if (spawnInfo.ShouldBlockUi) {
    _isUiBlocked = true;
    ScreensManager::Instance().BlockUi(ScreensManager::DefaultKey);
  }
  if (spawnInfo.ShouldOverrideSpawnCount && spawnInfo.OverridenSpawnCount == 0) {
    const double amount = spawnInfo.RewardEntity.Reward() ? spawnInfo.RewardEntity.Value() : 0;
    if (MathUtils::IsEquals(amount, 0, 0.001) || !_countSetup)
      spawnInfo.ShouldOverrideSpawnCount = false;
    else
      spawnInfo.OverridenSpawnCount = _countSetup->Count(amount);
  }
  if (spawnInfo.IsGamePosition)
    spawnInfo.SpawnPosition = BehaviourUtils::GetUiPositionFromWorld(spawnInfo.SpawnPosition);
  PlayImpl(spawnInfo);
}

void ResourceAnimationControllerBase::BounceTargetPoint(SceneObject* point) {
  if (!MulticallLockerUtils::TryPlay(_interactMultiCall)) return;
  if (_targetInteractAnimation) {
    if (point) _targetInteractAnimation->SetTarget(point);
    _targetInteractAnimation->AnimateShow();
  }
  OnInteracted();
}

void ResourceAnimationControllerBase::InvokeAnimationCallback() {
  if (std::exchange(_isUiBlocked, false) && ScreensManager::IsCreated())
    ScreensManager::Instance().UnBlockUi(ScreensManager::DefaultKey);
  _currentAnimationCallback.Invoke();
}

}  // namespace game
