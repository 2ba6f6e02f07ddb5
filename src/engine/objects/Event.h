#pragma once
#include "engine/objects/Callback.h"

namespace engine {

/// A multicast event. A raise calls the listeners that were there when it began, in order; changes made meanwhile count
/// from the next raise. Listeners go with their owners. A listener may destroy the event's owner. An error of a
/// listener ends the raise and reaches the raiser.
template <class... A>
class Event {
 public:
  using Listener = Callback<A...>;

  Event() = default;
  Event(const Event&) {}  // a copied object starts without listeners
  Event& operator=(const Event&) { return *this; }

  /// Gives back what `Remove` needs for a closure.
  Listener Add(Listener listener) {
    auto& list = Changeable();
    std::erase_if(list, [](const Listener& known) { return !known; });
    list.push_back(listener);
    return listener;
  }
  template <class O, class F>
  Listener Add(O* owner, F&& function) {
    return Add(Listener(owner, std::forward<F>(function)));
  }

  /// Takes away the latest equal listener; an absent one is no error.
  void Remove(const Listener& listener) {
    if (!_listeners) return;
    const auto found = std::find(_listeners->rbegin(), _listeners->rend(), listener);
    if (found == _listeners->rend()) return;
    const auto index = std::distance(found, _listeners->rend()) - 1;
    auto& list = Changeable();
    list.erase(list.begin() + index);
  }
  template <class O, class F>
  requires std::is_member_function_pointer_v<F>
  void Remove(O* owner, F method) { Remove(Listener(owner, method)); }

  void Clear() { _listeners.reset(); }
  bool IsEmpty() const {
    return !_listeners ||
           std::none_of(_listeners->begin(), _listeners->end(), [](const Listener& one) { return bool(one); });
  }

  /// Drops all listeners and then calls them: whoever adds itself meanwhile stays for the next time.
  void RaiseOnce(A... values) {
    const auto taken = std::exchange(_listeners, nullptr);
    if (!taken) return;
    for (const Listener& listener : *taken) listener(values...);
  }

  void operator()(A... values) const {
    if (!_listeners) return;
    const std::shared_ptr<const std::vector<Listener>> snapshot = _listeners;
    for (const Listener& listener : *snapshot) listener(values...);
  }

 private:
  // A raise under way holds the list; it keeps its snapshot and the change goes into a copy.
  std::vector<Listener>& Changeable() {
    if (!_listeners)
      _listeners = std::make_shared<std::vector<Listener>>();
    else if (_listeners.use_count() > 1)
      _listeners = std::make_shared<std::vector<Listener>>(*_listeners);
    return *_listeners;
  }

  std::shared_ptr<std::vector<Listener>> _listeners;
};

}  // namespace engine
