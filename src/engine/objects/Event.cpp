/*
 * Keeps the listeners in a shared list that is copied on change: a raise holds a snapshot, and
 * whoever changes the list meanwhile gets a fresh one.
 */
#include "engine/objects/Event.h"

namespace engine {

EventListeners::Snapshot::Snapshot(const EventListeners& event) : _list(event._list) {}
EventListeners::Snapshot::~Snapshot() = default;

EventListeners::~EventListeners() = default;
void EventListeners::Clear() { _list.reset(); }
bool EventListeners::IsEmpty() const {
  return !_list || std::none_of(_list->begin(), _list->end(), [](const AnyFunction& one) { return bool(one); });
}

void EventListeners::AddAny(const AnyFunction& listener) {
  List& list = Changeable();
  // Entries that read as false are dropped here, so the list does not fill up with them.
  std::erase_if(list, [](const AnyFunction& known) { return !known; });
  list.push_back(listener);
}

void EventListeners::RemoveAny(const AnyFunction& listener) {
  if (!_list) return;
  const auto found = std::find(_list->rbegin(), _list->rend(), listener);
  if (found == _list->rend()) return;
  // An index, since `Changeable` may replace the list and leave `found` in the old one. In a list
  // of 4 with the match at 2, the distance to `rend` is 3, less 1 is 2.
  const auto index = std::distance(found, _list->rend()) - 1;
  List& list = Changeable();
  list.erase(list.begin() + index);
}

EventListeners::List& EventListeners::Changeable() {
  if (!_list)
    _list = std::make_shared<List>();
  else if (_list.use_count() > 1)
    _list = std::make_shared<List>(*_list);
  return *_list;
}

}  // namespace engine
