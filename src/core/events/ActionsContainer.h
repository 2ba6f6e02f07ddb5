#pragma once
#include "core/Engine.h"

namespace game {

/// An event whose raise walks the live list by position: a listener may take itself or earlier ones out without any
/// other being passed by, and who joins during a raise is called by it. A raise from inside a listener runs the whole
/// list and ends the outer one after that listener. A listener may destroy the event's owner. Compare `Event`, which
/// raises a snapshot.
template <class... A>
class ActionsContainer {
 public:
  using Action = Callback<A...>;

  ActionsContainer() = default;
  ActionsContainer(const ActionsContainer&) {}  // a copied owner starts without listeners
  ActionsContainer& operator=(const ActionsContainer&) { return *this; }
  ~ActionsContainer() {
    for (Raise* raise = _raise; raise; raise = raise->outer) raise->container = nullptr;
  }

  /// -1 appends; any other index puts the action first.
  void Add(const Action& action, int index = -1) {
    if (_invokeIndex < 0) DropEnded();
    _actions.insert(index == -1 ? _actions.end() : _actions.begin(), action);
  }
  void Remove(const Action& action) {
    const auto found = std::find(_actions.begin(), _actions.end(), action);
    if (found == _actions.end()) return;
    if (_invokeIndex >= found - _actions.begin()) --_invokeIndex;
    _actions.erase(found);
  }

  /// For listeners that do not care about the value. Each may stand in the list only once.
  void AddNoArgs(const Callback<>& callback, int index = -1) requires(sizeof...(A) > 0) {
    for (const auto& [known, wrapper] : _noArguments)
      if (known == callback) throw std::invalid_argument("the callback stands in the event already");
    Action wrapper = callback.Owner() ? Action(callback.Owner(), [callback](A...) { callback(); })
                                      : throw std::invalid_argument("a callback without argument needs an owner");
    _noArguments.emplace_back(callback, wrapper);
    Add(wrapper, index);
  }
  void RemoveNoArgs(const Callback<>& callback) requires(sizeof...(A) > 0) {
    const auto found =
        std::find_if(_noArguments.begin(), _noArguments.end(), [&](const auto& one) { return one.first == callback; });
    if (found == _noArguments.end()) return;
    const Action wrapper = found->second;
    _noArguments.erase(found);
    Remove(wrapper);
  }

  ActionsContainer& operator+=(const Action& action) { return Add(action), *this; }
  ActionsContainer& operator-=(const Action& action) { return Remove(action), *this; }
  ActionsContainer& operator+=(const Callback<>& callback) requires(sizeof...(A) > 0) {
    return AddNoArgs(callback), *this;
  }
  ActionsContainer& operator-=(const Callback<>& callback) requires(sizeof...(A) > 0) {
    return RemoveNoArgs(callback), *this;
  }

  /// False when a listener has ended the owner: nothing of it may be touched any more.
  bool Invoke(A... values) {
    Raise raise(*this);
    const uint32_t id = _invokeId + 1;
    _invokeIndex = 0;
    _invokeId = id;
    while (_invokeIndex < std::ptrdiff_t(_actions.size()) && _invokeId == id) {
      const Action action = _actions[size_t(_invokeIndex)];  // the list may move under it
      action(values...);
      if (!raise.container) return false;
      ++_invokeIndex;
    }
    _invokeIndex = -1;
    _invokeId = 0;
    return true;
  }

  size_t Count() const { return _actions.size(); }
  void Clear() {
    _actions.clear();
    _noArguments.clear();
  }

 private:
  /// One that is under way.
  struct Raise {
    explicit Raise(ActionsContainer& raised) : container(&raised), outer(std::exchange(raised._raise, this)) {}
    ~Raise() {
      if (container) container->_raise = outer;
    }
    Raise(const Raise&) = delete;
    ActionsContainer* container;  // none once it has ended
    Raise* outer;
  };

  /// Listeners go with their owners; a value that outlives many screens must not keep a trace of each.
  void DropEnded() {
    std::erase_if(_actions, [](const Action& action) { return !action; });
    std::erase_if(_noArguments, [](const auto& one) { return !one.first; });
  }

  std::vector<std::pair<Callback<>, Action>> _noArguments;
  std::vector<Action> _actions;
  std::ptrdiff_t _invokeIndex = -1;
  uint32_t _invokeId = 0;
  Raise* _raise = nullptr;
};

}  // namespace game
