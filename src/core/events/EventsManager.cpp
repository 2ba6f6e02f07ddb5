/*
 * Delivers events by key to the handlers subscribed to it. Those who asked for it are unsubscribed
 * after a send, once all have been called.
 */
#include "core/events/EventsManager.h"

namespace game {

REGISTER(EventHandlerBase)

void EventsManager::Subscribe(const std::string& key, IEventHandler& handler, bool shouldAutoUnsubscribe) {
  auto& handlers = _handlersDictionary[key];
  // Entries whose handler is gone are cleared out here.
  std::erase_if(handlers, [](const EventHandlerInfo& info) { return !info.Handler; });
  handlers.push_back({&handler, shouldAutoUnsubscribe});
}

void EventsManager::Unsubscribe(const std::string& key, const IEventHandler& handler) {
  const auto known = _handlersDictionary.find(key);
  if (known == _handlersDictionary.end()) return;
  auto& handlers = known->second;
  const auto found = std::find_if(handlers.begin(), handlers.end(),
                                  [&](const EventHandlerInfo& info) { return info.Handler.Get() == &handler; });
  // Only one entry goes, so a handler subscribed twice stays once.
  if (found != handlers.end()) handlers.erase(found);
}

void EventsManager::Send(const std::string& key, const EventParameters& parameters) {
  const auto known = _handlersDictionary.find(key);
  if (known == _handlersDictionary.end()) return;
  // Handlers may subscribe or unsubscribe while they are called, so the walk goes over a copy.
  const auto called = known->second;
  for (const EventHandlerInfo& info : called)
    if (info.Handler) info.Handler->OnEvent(key, parameters);

  auto& handlers = known->second;
  // Going backwards, an entry erased at its own place moves only those already looked at.
  for (size_t i = handlers.size(); i-- > 0;)
    if (i < handlers.size() && handlers[i].ShouldAutoUnsubscribe)
      if (const IEventHandler* handler = handlers[i].Handler) Unsubscribe(key, *handler);
}

}  // namespace game
