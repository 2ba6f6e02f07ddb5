#pragma once
#include "engine/loop/Task.h"
#include "engine/tween/Tween.h"
#include "feedback/GameImpactInfo.h"
#include "resources/counters/CurrencyAnimationUiElement.h"
#include "resources/counters/ResourceAnimationControllerBase.h"
#include "ui/animation/TweenInfoBase.h"

namespace game {

class CustomFlyAnimationCurrencyUiElement : public CurrencyAnimationUiElement {
  FIELDS(CustomFlyAnimationCurrencyUiElement, CurrencyAnimationUiElement)
 public:
  /// It has arrived and goes back to its pool.
  Event<CustomFlyAnimationCurrencyUiElement&> OnCurrencyObjectDestroyed;

  void StopTweener() { Tween::KillAll(*this); }
  /// Without a word to anybody.
  void SilentDestroy();
  void DestroyObject();
};

/// The icons spread out around where they appear, wait, and leave one after another on bent ways.
class ResourceCustomFlyAnimationSettings : public ResourceAnimationSettingsBase {
  FIELDS(ResourceCustomFlyAnimationSettings, ResourceAnimationSettingsBase, CurrencyTemplate, DelayBetweenPushObjects,
         CurrencyObjectsCount, StartScale, SpreadOutRotation, SpreadOutRadius, SpreadOutDuration, SpreadOutCurve,
         SpreadOutScaleTweenInfo, DelayBeforePush, PushDuration, PushObjectRotation, PushTargetScale, XTransformCurve,
         YTransformCurve, ScaleCurve)
 public:
  Ref<CustomFlyAnimationCurrencyUiElement> CurrencyTemplate;
  float DelayBetweenPushObjects = 0.05f;
  int32_t CurrencyObjectsCount = 8;  // unless the request or the amount says otherwise
  glm::vec3 StartScale{0.3f};
  float SpreadOutRotation = 0;  // degrees at most, either way
  float SpreadOutRadius = 150;  // at most, in units of the canvas
  float SpreadOutDuration = 0.3f;
  Curve SpreadOutCurve;
  TweenInfoVector SpreadOutScaleTweenInfo{0.3f, glm::vec3(1), {}};
  float DelayBeforePush = 0.4f;  // since they appeared
  float PushDuration = 0.5f;
  float PushObjectRotation = 0;  // degrees
  float PushTargetScale = 0.8f;
  // Apart from each other, they bend the way.
  Curve XTransformCurve;
  Curve YTransformCurve;
  Curve ScaleCurve;
};

class ResourceCustomFlyAnimationController : public ResourceAnimationControllerBase {
  FIELDS(ResourceCustomFlyAnimationController, ResourceAnimationControllerBase, _collideImpact, _delayBetweenSameSpawn)
 protected:
  void PlayImpl(const CurrencyAnimationSpawnInfo& spawnInfo) override;
  void DisposeImpl() override;

 private:
  using Icon = CustomFlyAnimationCurrencyUiElement;

  Task<> Fly(CurrencyAnimationSpawnInfo spawnInfo, Ref<ResourceCustomFlyAnimationSettings> settings, float delay);
  Icon& Spawn(const CurrencyAnimationSpawnInfo& spawnInfo, const ResourceCustomFlyAnimationSettings& settings);
  void Push(Icon& icon, const glm::vec3& target, const ResourceCustomFlyAnimationSettings& settings);

  GameImpactInfo _collideImpact;
  float _delayBetweenSameSpawn = -1;  // that a flight waits for each one before it that has not left yet

  std::vector<Task<>> _spawnRoutines;
  int _startedCount = 0;         // flights whose icons have appeared but not left
  std::vector<Ref<Icon>> _objs;  // on their way
};

}  // namespace game
