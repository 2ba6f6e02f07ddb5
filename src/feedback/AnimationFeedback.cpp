#include "feedback/AnimationFeedback.h"

#include "engine/objects/Method.h"

namespace game {

REGISTER(AnimationEffectEventHandler)
REGISTER(AnimationImpactsEventHandler)
REGISTER(CapsuleEnvironmentAnimatorHandler)
METHOD(CapsuleEnvironmentAnimatorHandler, Complete)

namespace {

template <class Info>
const Info* Find(const std::vector<Info>& infos, const std::string& key) {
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

}  // namespace game
