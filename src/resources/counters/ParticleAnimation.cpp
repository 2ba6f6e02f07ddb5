#include "resources/counters/ParticleAnimation.h"

#include "audio/AudioUtils.h"
#include "engine/text/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/ParticleGraphic.h"
#include "feedback/EffectSpawner.h"
#include "feedback/Effects.h"
#include "feedback/HapticManager.h"
#include "resources/looks/RewardUiInfo.h"

namespace game {

REGISTER(CurrencyParticle)
REGISTER(ResourceParticleAnimationSettings)
REGISTER(ResourceParticleAnimationController)

void ResourceParticleAnimationController::PlayImpl(const CurrencyAnimationSpawnInfo& spawnInfo) {
  const auto* settings = dynamic_cast<ResourceParticleAnimationSettings*>(AnimationInfo());
  if (!settings || !settings->Particle) return InvokeFullCallback();
  _particleSpawner->Info().SourceEffect = settings->Particle->MainParticle();
  const SpawnedEffect* effect = _particleSpawner->Spawn();
  auto* particle = effect ? effect->Effect->Owner().Get<CurrencyParticle>() : nullptr;
  if (!particle || !particle->Owner().IsActive()) return InvokeFullCallback();  // hidden, it would never arrive

  Transform& place = effect->Effect->GetTransform();
  if (RectTransform* rect = RectOf(place.Owner()); rect && spawnInfo.IsAnchoredPosition)
    rect->SetAnchoredPosition(glm::vec2(spawnInfo.SpawnPosition));
  else
    place.SetPosition(spawnInfo.SpawnPosition);
  if (!spawnInfo.ShouldUseSpawnZPosition) place.SetLocalPosition({glm::vec2(place.LocalPosition()), 0});
  place.SetLocalScale(settings->Particle->GetTransform().LocalScale());
  if (auto* graphic = place.Owner().Get<ParticleGraphic>(); graphic && spawnInfo.RewardEntity.Reward())
    graphic->SetSprite(spawnInfo.RewardEntity.UiInfo().Sprite());
  Follow(*particle->ParticleHoming(), *settings);
}

void ResourceParticleAnimationController::Follow(ParticleHoming& homing,
                                                 const ResourceParticleAnimationSettings& settings) {
  homing.OnParticlesDecrease.Add(this, [this, &settings, isFirst = true]() mutable {
    if (std::exchange(isFirst, false)) InvokeFirstCollideCallback();
    BounceTargetPoint();
    AudioUtils::Play(settings.CollideSound);
    HapticManager::Instance().Impact(settings.CollideImpactFeedback);
  });
  homing.OnParticlesEmpty.Add(this, [this, &homing] {
    homing.OnParticlesDecrease.Clear();
    homing.OnParticlesEmpty.Clear();
    InvokeAnimationCallback();
  });
  homing.SetTarget(TargetCurrencyPoint());
}

}  // namespace game
