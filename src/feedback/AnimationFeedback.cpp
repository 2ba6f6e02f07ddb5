/*
 * Answers named events of an animation by spawning an effect, playing an impact or sounding the
 * ground underfoot. The key of the event comes in through `EventHandled`; the first two handlers
 * look it up in their own list and do nothing for a key that is not there.
 */
#include "feedback/AnimationFeedback.h"

#include "audio/AudioUtils.h"
#include "engine/objects/Method.h"
#include "engine/physics/Physics.h"
#include "feedback/ObjectCollisionEffect.h"

namespace game {

REGISTER(AnimationEffectEventHandler)
REGISTER(AnimationImpactsEventHandler)
REGISTER(StepsEventHandler)
REGISTER(CapsuleEnvironmentAnimatorHandler)
METHOD(CapsuleEnvironmentAnimatorHandler, Complete)

namespace {

template <class Info>
const Info* Find(const std::vector<Info>& infos, const std::string& key) {
  // With a key listed twice the first entry wins. The pointer leads into the vector, so it must
  // not be kept across a change of the list.
  const auto found = std::find_if(infos.begin(), infos.end(), [&](const Info& info) { return info.Key == key; });
  return found == infos.end() ? nullptr : &*found;
}

}  // namespace

void AnimationEffectEventHandler::EventHandled(const std::string& eventKey) {
  if (const EventInfo* info = Find(_eventInfos, eventKey); info && info->Effect) info->Effect->Spawn();
}
void AnimationImpactsEventHandler::EventHandled(const std::string& eventKey) {
  if (const EventInfo* info = Find(_eventInfos, eventKey)) info->Impact.Impact();
}

void StepsEventHandler::EventHandled(const std::string& eventKey) {
  if (eventKey != "Step") return;
  constexpr float kKnee = 0.5f;
  const glm::vec3 knee = GetTransform().Position() + glm::vec3(0, kKnee, 0);
  // From 0.5 above the object the ray goes 1 down, so it finds ground up to 0.5 above or below the
  // object, as on a slope or a stair.
  const std::optional<RayHit> ground = Physics::Ray(knee, {0, -1, 0}, 2 * kKnee, _ground);
  const auto* surface = ground ? ground->object->Get<CollisionSurface>() : nullptr;
  if (surface && surface->EffectSettings()) AudioUtils::Play(surface->EffectSettings()->StepSound);
}

}  // namespace game
