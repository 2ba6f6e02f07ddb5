/*
 * Carries events from animations on to other listeners, either to the whole game through
 * `EventsManager` or to a group of handlers.
 */
#include "core/events/AnimationEventHandlers.h"

#include "core/events/EventsManager.h"
#include "engine/objects/Method.h"

namespace game {

REGISTER(AnimationEventHandler)
METHOD(AnimationEventHandler, OnEvent)
REGISTER(AnimationKeysEventHandler)
REGISTER(AnimationGroupEventHandler)
REGISTER(StateAnimatorListener)
REGISTER(StateMachineCustomBehaviour)

void AnimationKeysEventHandler::EventHandled(const std::string& eventKey) {
  // Only the first entry with this key counts, and a key without one is ignored.
  const auto found = std::find_if(_infos.begin(), _infos.end(), [&](const auto& info) { return info.Key == eventKey; });
  if (found != _infos.end()) EventsManager::Instance().Send(found->EventKey);
}

void AnimationGroupEventHandler::EventHandled(const std::string& eventKey) {
  // Calling `OnEvent` rather than `EventHandled` respects each handler's own lock.
  for (const auto& handler : _handlers)
    if (handler) handler->OnEvent(eventKey);
}

void StateAnimatorListener::OnStateLeft(Animator&, const AnimatorStateInfo&) {
  EventsManager::Instance().Send(exitKey);
}

}  // namespace game
