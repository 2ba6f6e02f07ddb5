/*
 * Keeps listeners in a list and lets a raise walk it by position while listeners change it. The
 * position and the id of the newest raise live in the list, and each raise links to the one around
 * it.
 */
#include "core/events/ActionsContainer.h"

namespace game {

ActionsList::~ActionsList() {
  // Every raise under way forgets the list, so none touches it after its end.
  for (Raise* raise = _raise; raise; raise = raise->_outer) raise->_list = nullptr;
}

void ActionsList::Clear() {
  _actions.clear();
  _wrapped.clear();
}

void ActionsList::AddAny(const AnyFunction& action, int index) {
  // Dropping entries in the middle of a walk would shift the position.
  if (_invokeIndex < 0) DropEnded();
  _actions.insert(index == -1 ? _actions.end() : _actions.begin(), action);
}

void ActionsList::RemoveAny(const AnyFunction& action) {
  const auto found = std::find(_actions.begin(), _actions.end(), action);
  if (found == _actions.end()) return;
  // At position 2, removing entry 0 steps back to 1, and the next step reaches 2, where the former
  // entry 3 now stands.
  if (_invokeIndex >= found - _actions.begin()) --_invokeIndex;
  _actions.erase(found);
}

void ActionsList::AddWrapped(const AnyFunction& callback, const AnyFunction& wrapper, int index) {
  for (const auto& [known, _] : _wrapped)
    if (known == callback) throw std::invalid_argument("the callback stands in the event already");
  if (!callback.Owner()) throw std::invalid_argument("a callback without argument needs an owner");
  _wrapped.emplace_back(callback, wrapper);
  AddAny(wrapper, index);
}

void ActionsList::RemoveWrapped(const AnyFunction& callback) {
  const auto found =
      std::find_if(_wrapped.begin(), _wrapped.end(), [&](const auto& one) { return one.first == callback; });
  if (found == _wrapped.end()) return;
  // Copied first, since erasing the pair ends what `found` points to.
  const AnyFunction wrapper = found->second;
  _wrapped.erase(found);
  RemoveAny(wrapper);
}

/// Listeners go with their owners; a value that outlives many screens must not keep a trace of each.
void ActionsList::DropEnded() {
  std::erase_if(_actions, [](const AnyFunction& action) { return !action; });
  std::erase_if(_wrapped, [](const auto& one) { return !one.first; });
}

ActionsList::Raise::Raise(ActionsList& raised)
    : _list(&raised), _outer(std::exchange(raised._raise, this)), _id(raised._invokeId + 1) {
  raised._invokeIndex = -1;
  raised._invokeId = _id;
}

ActionsList::Raise::~Raise() {
  if (_list) _list->_raise = _outer;
}

bool ActionsList::Raise::Next(AnyFunction& action) {
  if (!_list) return false;
  ++_list->_invokeIndex;
  // A raise inside a listener changes the id and sets it to 0 when its walk finishes, so the outer
  // raise no longer finds its own and stops.
  if (_list->_invokeIndex < std::ptrdiff_t(_list->_actions.size()) && _list->_invokeId == _id) {
    action = _list->_actions[size_t(_list->_invokeIndex)];
    return true;
  }
  _list->_invokeIndex = -1;
  _list->_invokeId = 0;
  return false;
}

}  // namespace game
