#pragma once
#include "core/events/ActionsContainer.h"

namespace game {

/// Subscriptions that end together, whatever has become of the events by then:
///
///   _shown.Hear(_playButton->onClick, this, &DailyEventsPopup::Play);
class Listeners {
 public:
  Listeners() = default;
  Listeners(const Listeners&) {}  // a copied owner starts without subscriptions
  Listeners& operator=(const Listeners&) { return *this; }

  /// The method may leave out the event's values.
  template <class... A, class O, class M>
  void Hear(Event<A...>& event, O* owner, M method) {
    event.Add(Listener<A...>(owner, method));
  }
  template <class... A, class O, class M>
  void Hear(ActionsContainer<A...>& event, O* owner, M method) {
    event.Add(Listener<A...>(owner, method));
  }
  /// For whoever takes a callback: `AddListener(conditions, _heard.Listener(this, &Card::Open))`.
  template <class... A, class O, class M>
  Callback<A...> Listener(O* owner, M method) {
    if (!_listener) _listener = std::make_unique<Object>();
    return {_listener.get(), [owner = Ref<O>(owner), method](A... values) {
              if (!owner) return;
              if constexpr (std::is_invocable_v<M, O&, A...>)
                ((*owner).*method)(static_cast<A>(values)...);
              else
                ((*owner).*method)();
            }};
  }
  void End() { _listener.reset(); }

 private:
  std::unique_ptr<Object> _listener;  // its end takes all of them away
};

}  // namespace game
