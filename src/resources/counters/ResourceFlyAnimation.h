#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Ease.h"
#include "feedback/GameImpactInfo.h"
#include "resources/counters/CurrencyAnimation.h"

namespace engine {
class Image;
}

namespace game {

class DynamicUiElementsSequence;

/// One flying icon.
class CurrencyAnimationUiElement : public Component {
  FIELDS(CurrencyAnimationUiElement, Component, _image)
 public:
  void Initialize(const RewardSO& reward);

 private:
  Ref<Image> _image;
};

/// The icons spread out around where they appear, wait, and leave one after another on bent ways.
class ResourceCustomFlyAnimationSettings : public Asset {
  FIELDS(ResourceCustomFlyAnimationSettings, Asset, CurrencyTemplate, CurrencyObjectsCount, StartScale, SpreadOutRadius,
         SpreadOutDuration, DelayBeforePush, DelayBetweenPushObjects, PushDuration, PushTargetScale, XTransformEase,
         YTransformEase)
 public:
  Ref<CurrencyAnimationUiElement> CurrencyTemplate;
  int32_t CurrencyObjectsCount = 10;  // at most; an amount below that has an icon for each piece
  float StartScale = 0.3f;
  float SpreadOutRadius = 150;
  float SpreadOutDuration = 0.3f;
  float DelayBeforePush = 0.1f;
  float DelayBetweenPushObjects = 0.05f;
  float PushDuration = 0.5f;
  float PushTargetScale = 0.8f;
  engine::Ease XTransformEase = engine::Ease::InOutSine;
  engine::Ease YTransformEase = engine::Ease::InQuad;
};

/// Lets icons fly to a counter, in real time.
class ResourceCustomFlyAnimationController : public Component {
  FIELDS(ResourceCustomFlyAnimationController, Component, _animationInfo, _targetCurrencyPoint,
         _targetInteractAnimation, _collideImpact)
 public:
  void Play(const CurrencyAnimationSpawnInfo& spawnInfo, SceneObject* spawnRoot);
  /// Icons on their way are gone, and whoever waits for them is called.
  void Dispose();

 private:
  struct Flight {
    CurrencyAnimationSpawnInfo info;
    std::vector<Ref<CurrencyAnimationUiElement>> icons;  // on their way
    bool hasLanded = false;
  };
  void Fly(const std::shared_ptr<Flight>& flight, CurrencyAnimationUiElement& icon, int index);
  void Land(const std::shared_ptr<Flight>& flight, CurrencyAnimationUiElement& icon);

  Ref<ResourceCustomFlyAnimationSettings> _animationInfo;
  Ref<Transform> _targetCurrencyPoint;
  Ref<DynamicUiElementsSequence> _targetInteractAnimation;
  GameImpactInfo _collideImpact;

  std::vector<std::shared_ptr<Flight>> _flights;
};

}  // namespace game
