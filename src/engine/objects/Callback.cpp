/*
 * Holds what does not depend on a function's signature: copying, the ways of making one, and
 * comparing. Copies share one closure, so state kept in it is common to them.
 */
#include "engine/objects/Callback.h"

namespace engine {

AnyFunction::AnyFunction(const AnyFunction&) = default;
AnyFunction::AnyFunction(AnyFunction&&) noexcept = default;
AnyFunction& AnyFunction::operator=(const AnyFunction&) = default;
AnyFunction& AnyFunction::operator=(AnyFunction&&) noexcept = default;
AnyFunction::~AnyFunction() = default;

AnyFunction::AnyFunction(Object* owner, Invoke invoke, const Pointer& method)
    : _owner(owner), _invoke(invoke), _pointer(method) {}
AnyFunction::AnyFunction(Object* owner, Invoke invoke, Closure* closure)
    : _owner(owner), _invoke(invoke), _closure(closure) {}
// There is no owner here, so _static lets the test for being set pass without one.
AnyFunction::AnyFunction(Invoke invoke, const Pointer& function) : _invoke(invoke), _pointer(function), _static(true) {}

bool AnyFunction::operator==(const AnyFunction& other) const {
  return _invoke == other._invoke && _owner.Get() == other._owner.Get() && _closure == other._closure &&
         _pointer == other._pointer;
}

}  // namespace engine
