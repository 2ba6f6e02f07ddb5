#include "resources/counters/ResourceFlyAnimation.h"

#include "core/pools/PoolUtils.h"
#include "engine/maths/Random.h"
#include "engine/text/Sprite.h"
#include "engine/tween/Tween.h"
#include "engine/ui/graphics/Image.h"
#include "ui/animation/DynamicUiElementsSequence.h"

namespace game {

REGISTER(CurrencyAnimationUiElement)
REGISTER(ResourceCustomFlyAnimationSettings)
REGISTER(ResourceCustomFlyAnimationController)

void CurrencyAnimationUiElement::Initialize(const RewardSO& reward) { _image->SetSprite(reward.UiInfo().Sprite()); }

void ResourceCustomFlyAnimationController::Play(const CurrencyAnimationSpawnInfo& spawnInfo, SceneObject* spawnRoot) {
  const int count = int(std::clamp(std::ceil(spawnInfo.Value), 0.0, double(_animationInfo->CurrencyObjectsCount)));
  if (count == 0) return spawnInfo.InvokeFullCallback();
  const auto flight = _flights.emplace_back(std::make_shared<Flight>(spawnInfo));
  for (int i = 0; i < count; ++i) {
    auto& icon = PoolUtils::GetFromPool(*_animationInfo->CurrencyTemplate, spawnRoot);
    flight->icons.emplace_back(&icon);
    icon.Initialize(*spawnInfo.Reward);
    Fly(flight, icon, i);
  }
}

void ResourceCustomFlyAnimationController::Fly(const std::shared_ptr<Flight>& flight, CurrencyAnimationUiElement& icon,
                                               int index) {
  const ResourceCustomFlyAnimationSettings& settings = *_animationInfo;
  Transform& place = icon.GetTransform();
  place.SetPosition(flight->info.SpawnPosition);
  place.SetLocalScale(glm::vec3(settings.StartScale));
  const glm::vec3 aside = place.LocalPosition() + glm::vec3(Random::InDisc() * settings.SpreadOutRadius, 0);
  const glm::vec3 target = _targetCurrencyPoint->Position();
  Sequence(&icon)
      .Append(Tween::MoveLocal(place, aside, settings.SpreadOutDuration))
      .Join(Tween::Scale(place, glm::vec3(1), settings.SpreadOutDuration).Ease(Ease::OutBack))
      .Wait(settings.DelayBeforePush + float(index) * settings.DelayBetweenPushObjects)
      .Append(Tween::Move(place, target, settings.PushDuration).Only(AxisConstraint::X).Ease(settings.XTransformEase))
      .Join(Tween::Move(place, target, settings.PushDuration).Only(AxisConstraint::Y).Ease(settings.YTransformEase))
      .Join(Tween::Scale(place, glm::vec3(settings.PushTargetScale), settings.PushDuration))
      .Call({this, [this, flight, &icon] { Land(flight, icon); }})
      .Call({&icon, [&icon] { PoolUtils::ReturnObject(icon); }})
      .Unscaled();
}

void ResourceCustomFlyAnimationController::Land(const std::shared_ptr<Flight>& flight,
                                                CurrencyAnimationUiElement& icon) {
  _targetInteractAnimation->AnimateShow();
  _collideImpact.Impact();
  std::erase(flight->icons, &icon);
  const bool isOver = flight->icons.empty();
  if (isOver) std::erase(_flights, flight);
  if (!std::exchange(flight->hasLanded, true)) flight->info.FirstCollideCallback();
  if (isOver) flight->info.AnimationCallback();
}

void ResourceCustomFlyAnimationController::Dispose() {
  for (const auto& flight : std::exchange(_flights, {})) {
    for (const auto& icon : flight->icons) {
      if (!icon) continue;
      Tween::KillAll(*icon);
      PoolUtils::ReturnObject(*icon);
    }
    if (!flight->hasLanded) flight->info.FirstCollideCallback();
    flight->info.AnimationCallback();
  }
}

}  // namespace game
