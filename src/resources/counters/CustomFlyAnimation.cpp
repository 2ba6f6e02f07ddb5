#include "resources/counters/CustomFlyAnimation.h"

#include "core/pools/PoolUtils.h"
#include "core/utils/VectorUtills.h"
#include "engine/maths/Random.h"
#include "engine/tween/Tween.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(CustomFlyAnimationCurrencyUiElement)
REGISTER(ResourceCustomFlyAnimationSettings)
REGISTER(ResourceCustomFlyAnimationController)

void CustomFlyAnimationCurrencyUiElement::SilentDestroy() {
  StopTweener();
  OnCurrencyObjectDestroyed.Clear();
  Dispose();
  PoolUtils::ReturnObject(*this);
}

void CustomFlyAnimationCurrencyUiElement::DestroyObject() {
  OnCurrencyObjectDestroyed(*this);
  SilentDestroy();
}

void ResourceCustomFlyAnimationController::PlayImpl(const CurrencyAnimationSpawnInfo& spawnInfo) {
  auto* settings = dynamic_cast<ResourceCustomFlyAnimationSettings*>(AnimationInfo());
  const int count = !settings                            ? 0
                    : spawnInfo.ShouldOverrideSpawnCount ? spawnInfo.OverridenSpawnCount
                                                         : settings->CurrencyObjectsCount;
  const SceneObject& host = VisualRoot() ? VisualRoot()->CanvasBehaviour().Owner() : Owner();
  if (!host.IsActive()) return InvokeFullCallback();
  if (count <= 0) {
    // Otherwise those that fly call for all.
    if (_objs.empty()) InvokeFullCallback();
    return;
  }
  std::erase_if(_spawnRoutines, [](const Task<>& one) { return one.IsDone(); });
  CurrencyAnimationSpawnInfo info = spawnInfo;
  info.OverridenSpawnCount = count;
  _spawnRoutines.push_back(Fly(info, settings, _delayBetweenSameSpawn * float(_startedCount)));
}

Task<> ResourceCustomFlyAnimationController::Fly(CurrencyAnimationSpawnInfo spawnInfo,
                                                 Ref<ResourceCustomFlyAnimationSettings> settings, float delay) {
  std::vector<Ref<Icon>> icons;
  for (int i = 0; i < spawnInfo.OverridenSpawnCount; ++i) {
    Icon& icon = Spawn(spawnInfo, *settings);
    icons.emplace_back(&icon);
    _objs.emplace_back(&icon);
    icon.OnCurrencyObjectDestroyed.Add(this, [this, collide = spawnInfo.CollideCallback, isFirst = i == 0](Icon& one) {
      collide(one);
      std::erase_if(_objs, [&](const Ref<Icon>& other) { return !other || other == &one; });
      if (isFirst) InvokeFirstCollideCallback();
      if (_objs.empty()) InvokeAnimationCallback();
    });
  }
  ++_startedCount;
  co_await UnscaledSeconds(double(settings->DelayBeforePush));
  if (delay > 0) co_await UnscaledSeconds(double(delay));
  --_startedCount;
  const glm::vec3 target =
      spawnInfo.ShouldOverrideTargetPosition ? spawnInfo.OverridenTargetPosition : TargetCurrencyPoint()->Position();
  for (const Ref<Icon>& icon : icons) {
    if (icon) Push(*icon, target, *settings);
    co_await UnscaledSeconds(double(settings->DelayBetweenPushObjects));
  }
}

CustomFlyAnimationCurrencyUiElement& ResourceCustomFlyAnimationController::Spawn(
    const CurrencyAnimationSpawnInfo& spawnInfo, const ResourceCustomFlyAnimationSettings& settings) {
  Icon& icon = PoolUtils::GetFromPool(*settings.CurrencyTemplate, spawnInfo.SpawnRoot);
  icon.Initialize(spawnInfo.RewardEntity.Reward());
  Transform& place = icon.GetTransform();
  place.SetLocalScale(settings.StartScale);
  if (RectTransform* rect = RectOf(icon.Owner()); rect && spawnInfo.IsAnchoredPosition)
    rect->SetAnchoredPosition(glm::vec2(spawnInfo.SpawnPosition));
  else
    place.SetPosition(spawnInfo.SpawnPosition);
  if (!spawnInfo.ShouldUseSpawnZPosition) place.SetLocalPosition({glm::vec2(place.LocalPosition()), 0});

  const glm::vec2 direction = VectorUtills::DirectionOf(Random::InDisc());
  const glm::vec2 way = direction * Random::Range(0.f, settings.SpreadOutRadius);
  const float turn = Random::Range(-settings.SpreadOutRotation, settings.SpreadOutRotation);
  const auto& scale = settings.SpreadOutScaleTweenInfo;
  Sequence(&icon)
      .Append(Tween::MoveLocal(place, place.LocalPosition() + glm::vec3(way, 0), double(settings.SpreadOutDuration))
                  .Ease(settings.SpreadOutCurve))
      .Join(Tween::RotateLocal(place, {0, 0, turn}, double(settings.SpreadOutDuration), RotateMode::AddInLocal))
      .Join(Tween::Scale(place, scale.Value, double(scale.Duration)).Ease(scale.Curve))
      .Unscaled();
  return icon;
}

void ResourceCustomFlyAnimationController::Push(Icon& icon, const glm::vec3& target,
                                                const ResourceCustomFlyAnimationSettings& settings) {
  Transform& place = icon.GetTransform();
  const auto seconds = double(settings.PushDuration);
  const Callback<> arrived{&icon, [this, self = Ref(this), &icon] {
                             icon.DestroyObject();
                             if (!self) return;
                             BounceTargetPoint();
                             _collideImpact.Impact();
                           }};
  icon.StopTweener();
  Sequence(&icon)
      .Append(Tween::Move(place, target, seconds).Only(AxisConstraint::X).Ease(settings.XTransformCurve))
      .Join(Tween::Move(place, target, seconds).Only(AxisConstraint::Y).Ease(settings.YTransformCurve))
      .Join(Tween::RotateLocal(place, {0, 0, settings.PushObjectRotation}, double(settings.SpreadOutDuration),
                               RotateMode::AddInLocal))
      .Join(Tween::Scale(place, glm::vec3(settings.PushTargetScale), seconds)
                .Ease(settings.ScaleCurve)
                .OnComplete(arrived))
      .Unscaled();
}

void ResourceCustomFlyAnimationController::DisposeImpl() {
  for (Task<>& routine : std::exchange(_spawnRoutines, {})) routine.Stop();
  _startedCount = 0;
  for (const Ref<Icon>& icon : std::exchange(_objs, {}))
    if (icon) icon->SilentDestroy();
}

}  // namespace game
