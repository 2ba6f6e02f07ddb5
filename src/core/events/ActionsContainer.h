#pragma once
#include "core/Engine.h"

namespace game {

/// The listeners of an `ActionsContainer`, whatever it tells them.
class ActionsList {
 public:
  ActionsList() = default;
  ActionsList(const ActionsList&) {}  // a copied owner starts without listeners
  ActionsList& operator=(const ActionsList&) { return *this; }
  ~ActionsList();

  size_t Count() const { return _actions.size(); }
  void Clear();

 protected:
  /// One that is under way.
  class Raise {
   public:
    explicit Raise(ActionsList& raised);
    ~Raise();
    Raise(const Raise&) = delete;

    /// The next to be called. It is a copy, since the list may move under it.
    bool Next(AnyFunction& action);
    /// False once a listener has ended the owner.
    bool IsOwnerAlive() const { return _list; }

   private:
    friend class ActionsList;
    ActionsList* _list;
    Raise* _outer;
    uint32_t _id;
  };

  void AddAny(const AnyFunction& action, int index);
  void RemoveAny(const AnyFunction& action);
  void AddWrapped(const AnyFunction& callback, const AnyFunction& wrapper, int index);
  void RemoveWrapped(const AnyFunction& callback);

 private:
  void DropEnded();

  std::vector<AnyFunction> _actions;
  std::vector<std::pair<AnyFunction, AnyFunction>> _wrapped;  // a callback without argument, and what stands for it
  std::ptrdiff_t _invokeIndex = -1;
  uint32_t _invokeId = 0;
  Raise* _raise = nullptr;
};

/// An event whose raise walks the live list by position: a listener may take itself or earlier ones out without any
/// other being passed by, and who joins during a raise is called by it. A raise from inside a listener runs the whole
/// list and ends the outer one after that listener. A listener may destroy the event's owner. Compare `Event`, which
/// raises a snapshot.
template <class... A>
class ActionsContainer : public ActionsList {
 public:
  using Action = Callback<A...>;

  /// -1 appends; any other index puts the action first.
  void Add(const Action& action, int index = -1) { AddAny(action, index); }
  void Remove(const Action& action) { RemoveAny(action); }

  /// For listeners that do not care about the value. Each may stand in the list only once.
  void AddNoArgs(const Callback<>& callback, int index = -1)
    requires(sizeof...(A) > 0)
  {
    AddWrapped(callback, Action(callback.Owner(), [callback](A...) { callback(); }), index);
  }
  void RemoveNoArgs(const Callback<>& callback)
    requires(sizeof...(A) > 0)
  {
    RemoveWrapped(callback);
  }

  ActionsContainer& operator+=(const Action& action) { return Add(action), *this; }
  ActionsContainer& operator-=(const Action& action) { return Remove(action), *this; }
  ActionsContainer& operator+=(const Callback<>& callback)
    requires(sizeof...(A) > 0)
  {
    return AddNoArgs(callback), *this;
  }
  ActionsContainer& operator-=(const Callback<>& callback)
    requires(sizeof...(A) > 0)
  {
    return RemoveNoArgs(callback), *this;
  }

  /// False when a listener has ended the owner: nothing of it may be touched any more.
  bool Invoke(A... values) {
    Raise raise(*this);
    for (AnyFunction action; raise.Next(action);) Action::Call(action, values...);
    return raise.IsOwnerAlive();
  }
};

}  // namespace game
