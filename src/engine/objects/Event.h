#pragma once
#include "engine/objects/Callback.h"

namespace engine {

/// The listeners of an event, whatever it tells them.
class EventListeners {
 public:
  EventListeners() = default;
  EventListeners(const EventListeners&) {}  // a copied object starts without listeners
  EventListeners& operator=(const EventListeners&) { return *this; }
  ~EventListeners();

  void Clear();
  bool IsEmpty() const;

 protected:
  using List = std::vector<AnyFunction>;

  /// Those that are there now. Changes made meanwhile go into a copy.
  class Snapshot {
   public:
    explicit Snapshot(const EventListeners& event);
    ~Snapshot();
    const AnyFunction* begin() const { return _list ? _list->data() : nullptr; }
    const AnyFunction* end() const { return _list ? _list->data() + _list->size() : nullptr; }

   private:
    std::shared_ptr<const List> _list;
  };

  void AddAny(const AnyFunction& listener);
  void RemoveAny(const AnyFunction& listener);

 private:
  List& Changeable();

  std::shared_ptr<List> _list;
};

/// A multicast event. A raise calls the listeners that were there when it began, in order; changes made meanwhile count
/// from the next raise. Listeners go with their owners. A listener may destroy the event's owner. An error of a
/// listener ends the raise and reaches the raiser.
template <class... A>
class Event : public EventListeners {
 public:
  using Listener = Callback<A...>;

  /// Gives back what `Remove` needs for a closure.
  Listener Add(Listener listener) {
    AddAny(listener);
    return listener;
  }
  template <class O, class F>
  Listener Add(O* owner, F&& function) {
    return Add(Listener(owner, std::forward<F>(function)));
  }

  /// Takes away the latest equal listener; an absent one is no error.
  void Remove(const Listener& listener) { RemoveAny(listener); }
  template <class O, class F>
    requires std::is_member_function_pointer_v<F>
  void Remove(O* owner, F method) {
    Remove(Listener(owner, method));
  }

  /// Drops all listeners and then calls them: whoever adds itself meanwhile stays for the next time.
  void RaiseOnce(A... values) {
    const Snapshot listeners(*this);
    Clear();
    for (const AnyFunction& listener : listeners) Listener::Call(listener, values...);
  }

  void operator()(A... values) const {
    for (const AnyFunction& listener : Snapshot(*this)) Listener::Call(listener, values...);
  }
};

}  // namespace engine
