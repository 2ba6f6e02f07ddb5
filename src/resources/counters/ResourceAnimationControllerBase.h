#pragma once
#include "core/events/MulticallLocker.h"
#include "resources/counters/CurrencyAnimationSpawnInfo.h"
#include "resources/counters/ResourceAnimationSettings.h"
#include "ui/ICanvasVisual.h"

namespace game {

class DynamicUiElementsSequence;

/// Lets icons fly to a counter, which bounces when they land. Requests that overlap share one end: whoever waits for
/// the first icon or for the last one is called with the others.
class ResourceAnimationControllerBase : public Component {
  FIELDS(ResourceAnimationControllerBase, Component, _animationInfo, _countSetup, _targetCurrencyPoint,
         _targetInteractAnimation, _interactMultiCall)
 public:
  /// The counter has bounced.
  Event<> OnInteracted;

  ICanvasVisual* VisualRoot() const { return _visualRoot; }
  Transform* TargetCurrencyPoint() const { return _targetCurrencyPoint; }
  ResourceAnimationCountSetupBase* CountSetup() const { return _countSetup; }
  void SetCountSetup(ResourceAnimationCountSetupBase* setup) { _countSetup = setup; }
  ResourceAnimationSettingsBase* AnimationInfo() const { return _animationInfo; }
  void SetAnimationInfo(ResourceAnimationSettingsBase* settings);

  void TryCreate();
  void Initialize(ICanvasVisual* visual);
  /// Whoever still waits is called.
  void Dispose();
  void Play(CurrencyAnimationSpawnInfo spawnInfo);
  /// With a point, that one bounces from now on.
  virtual void BounceTargetPoint(SceneObject* point = nullptr);
  void InvokeFirstCollideCallback() { _currentFirstCollideCallback.Invoke(); }
  void InvokeAnimationCallback();

  /// Nobody is called: the game that they would go on with may be ending.
  void OnDestroyed() override;

 protected:
  virtual void InitializeImpl() {}
  virtual void DisposeImpl() {}
  virtual void PlayImpl(const CurrencyAnimationSpawnInfo& /*spawnInfo*/) {}
  virtual void ApplyNewAnimationInfo(ResourceAnimationSettingsBase* /*settings*/) {}

  void InvokeFullCallback() {
    InvokeFirstCollideCallback();
    InvokeAnimationCallback();
  }

 private:
  Ref<ResourceAnimationSettingsBase> _animationInfo;
  Ref<ResourceAnimationCountSetupBase> _countSetup;
  Ref<Transform> _targetCurrencyPoint;
  Ref<DynamicUiElementsSequence> _targetInteractAnimation;
  MulticallInfo _interactMultiCall = MulticallInfo::Default();

  bool _isCreated = false;
  bool _isUiBlocked = false;
  AnimationCallbacks _currentAnimationCallback;
  AnimationCallbacks _currentFirstCollideCallback;
  Ref<ICanvasVisual> _visualRoot;
};

}  // namespace game
