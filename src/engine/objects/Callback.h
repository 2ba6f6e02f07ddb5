#pragma once
#include "engine/objects/Object.h"

namespace engine {

template <class Signature>
class Function;

/// A call that cannot dangle: it names its owner and does nothing once that owner has ended.
/// Made from an object and its method, from an owner and a closure, or from a static function.
/// Two of them are equal when they call the same method of the same object, or are copies of one closure.
template <class R, class... A>
class Function<R(A...)> {
 public:
  Function() = default;
  Function(std::nullptr_t) {}

  template <class O, class C, class MR, class... MA>
  requires std::is_base_of_v<Object, O> && std::is_base_of_v<C, O> &&
      std::is_invocable_r_v<R, MR (C::*)(MA...), O&, A...>
      Function(O* owner, MR (C::*method)(MA...)) {
    BindMethod<MR (Object::*)(MA...)>(owner, static_cast<MR (O::*)(MA...)>(method));
  }
  template <class O, class C, class MR, class... MA>
  requires std::is_base_of_v<Object, O> && std::is_base_of_v<C, O> &&
      std::is_invocable_r_v<R, MR (C::*)(MA...) const, O&, A...>
      Function(O* owner, MR (C::*method)(MA...) const) {
    BindMethod<MR (Object::*)(MA...) const>(owner, static_cast<MR (O::*)(MA...) const>(method));
  }
  template <class F>
  requires(std::is_invocable_v<F&, A...> && !std::is_member_pointer_v<F>) Function(Object* owner, F closure)
      : _owner(owner), _invoke(&InvokeClosure<F>), _closure(std::make_shared<F>(std::move(closure))) {}
  Function(R (*function)(A...)) : _invoke(function ? &InvokeStatic : nullptr), _static(true) {
    std::memcpy(_method, &function, sizeof function);
  }

  /// Set, and its owner lives.
  explicit operator bool() const { return _invoke && (_static || _owner); }
  Object* Owner() const { return _owner; }

  /// Does nothing and gives R{} when not set or when the owner has ended.
  R operator()(A... values) const {
    if (!*this) return R();
    return _invoke(*this, static_cast<A>(values)...);
  }

  bool operator==(const Function& other) const {
    return _invoke == other._invoke && _owner.Get() == other._owner.Get() && _closure == other._closure &&
           std::memcmp(_method, other._method, sizeof _method) == 0;
  }

 private:
  using Invoke = R (*)(const Function&, A...);

  template <class M, class O, class OM>
  void BindMethod(O* owner, OM method) {
    // All methods are kept as methods of Object, so that equal ones compare equal whatever class they were named by.
    const M stored = static_cast<M>(method);
    static_assert(sizeof stored == sizeof _method);
    std::memcpy(_method, &stored, sizeof stored);
    _owner = owner;
    _invoke = &InvokeMethod<M>;
  }
  template <class M>
  static R InvokeMethod(const Function& self, A... values) {
    M method;
    std::memcpy(&method, self._method, sizeof method);
    return (self._owner.Get()->*method)(static_cast<A>(values)...);
  }
  template <class F>
  static R InvokeClosure(const Function& self, A... values) {
    // Kept alive here: the closure may drop the last Function that holds it.
    const std::shared_ptr<void> closure = self._closure;
    return (*static_cast<F*>(closure.get()))(static_cast<A>(values)...);
  }
  static R InvokeStatic(const Function& self, A... values) {
    R (*function)(A...);
    std::memcpy(&function, self._method, sizeof function);
    return function(static_cast<A>(values)...);
  }

  Ref<Object> _owner;
  Invoke _invoke = nullptr;
  unsigned char _method[16] = {};
  std::shared_ptr<void> _closure;
  bool _static = false;
};

template <class... A>
using Callback = Function<void(A...)>;

}  // namespace engine
