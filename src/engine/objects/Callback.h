#pragma once
#include "engine/objects/Object.h"

namespace engine {

template <class Signature>
class Function;

/// A function whatever it takes and gives. Events hold their listeners as these: one code keeps the lists of all.
class AnyFunction {
 public:
  AnyFunction() = default;
  AnyFunction(const AnyFunction&);
  AnyFunction(AnyFunction&&) noexcept;
  AnyFunction& operator=(const AnyFunction&);
  AnyFunction& operator=(AnyFunction&&) noexcept;
  ~AnyFunction();

  /// Set, and its owner lives.
  explicit operator bool() const { return _invoke && (_static || _owner); }
  Object* Owner() const { return _owner; }

  bool operator==(const AnyFunction& other) const;

 private:
  template <class Signature>
  friend class Function;
  using Invoke = void (*)();             // takes and gives what the signature says
  using Pointer = std::array<char, 16>;  // to a method or a static function

  struct Closure {
    virtual ~Closure() = default;
  };

  AnyFunction(Object* owner, Invoke invoke, const Pointer& method);
  AnyFunction(Object* owner, Invoke invoke, Closure* closure);  // takes it over
  AnyFunction(Invoke invoke, const Pointer& function);

  Ref<Object> _owner;
  Invoke _invoke = nullptr;
  Pointer _pointer{};
  std::shared_ptr<Closure> _closure;
  bool _static = false;
};

/// A call that cannot dangle: it names its owner and does nothing once that owner has ended.
/// Made from an object and its method, from an owner and a closure, or from a static function.
/// Two of them are equal when they call the same method of the same object, or are copies of one closure.
template <class R, class... A>
class Function<R(A...)> : public AnyFunction {
 public:
  Function() = default;
  Function(std::nullptr_t) {}

  // All methods are kept as methods of Object, so that equal ones compare equal whatever class they were named by.
  template <class O, class C, class MR, class... MA>
    requires std::is_base_of_v<Object, O> && std::is_base_of_v<C, O> &&
             std::is_invocable_r_v<R, MR (C::*)(MA...), O&, A...>
  Function(O* owner, MR (C::*method)(MA...))
      : Function(owner, static_cast<MR (Object::*)(MA...)>(static_cast<MR (O::*)(MA...)>(method)), OfObject()) {}
  template <class O, class C, class MR, class... MA>
    requires std::is_base_of_v<Object, O> && std::is_base_of_v<C, O> &&
             std::is_invocable_r_v<R, MR (C::*)(MA...) const, O&, A...>
  Function(O* owner, MR (C::*method)(MA...) const)
      : Function(owner, static_cast<MR (Object::*)(MA...) const>(static_cast<MR (O::*)(MA...) const>(method)),
                 OfObject()) {}
  template <class F>
    requires(std::is_invocable_v<F&, A...> && !std::is_member_pointer_v<F>)
  Function(Object* owner, F closure)
      : AnyFunction(owner, Erased(&InvokeClosure<F>), new ClosureOf<F>(std::move(closure))) {}
  Function(R (*function)(A...))
      : AnyFunction(function ? Erased(&InvokeStatic) : nullptr, std::bit_cast<Pointer>(Static{function})) {}

  /// Does nothing and gives R{} when not set or when the owner has ended.
  R operator()(A... values) const { return Call(*this, std::forward<A>(values)...); }

  /// The same for one that is held without its signature, which must be this one.
  static R Call(const AnyFunction& function, A... values) {
    if (!function) return R();
    return reinterpret_cast<R (*)(const AnyFunction&, A...)>(function._invoke)(function, std::forward<A>(values)...);
  }

 private:
  template <class F>
  struct ClosureOf : Closure {
    explicit ClosureOf(F&& closure) : function(std::move(closure)) {}
    F function;
  };
  struct OfObject {};
  template <class M>
  Function(Object* owner, M method, OfObject)
      : AnyFunction(owner, Erased(&InvokeMethod<M>), std::bit_cast<Pointer>(method)) {}

  static Invoke Erased(R (*invoke)(const AnyFunction&, A...)) { return reinterpret_cast<Invoke>(invoke); }

  template <class M>
  static R InvokeMethod(const AnyFunction& self, A... values) {
    return (self._owner.Get()->*std::bit_cast<M>(self._pointer))(std::forward<A>(values)...);
  }
  template <class F>
  static R InvokeClosure(const AnyFunction& self, A... values) {
    // Kept alive here: the closure may drop the last Function that holds it.
    const AnyFunction kept = self;
    return static_cast<ClosureOf<F>&>(*kept._closure).function(std::forward<A>(values)...);
  }
  using Static = std::array<R (*)(A...), 2>;  // the second only fills the place
  static R InvokeStatic(const AnyFunction& self, A... values) {
    return std::bit_cast<Static>(self._pointer)[0](std::forward<A>(values)...);
  }
};

template <class... A>
using Callback = Function<void(A...)>;

}  // namespace engine
