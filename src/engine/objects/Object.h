#pragma once
#include "engine/pch.h"

namespace engine {

struct ClassInfo;

/// Base of everything that is pointed to, listens or waits: scene objects, components, managers, extensions, assets.
/// Its stamp lets a `Ref` notice the end of the object. Objects live on the main thread only.
class Object {
 public:
  Object();
  Object(const Object&) : Object() {}
  Object& operator=(const Object&) { return *this; }
  virtual ~Object() { Retire(); }

  /// The nearest described class of this object.
  virtual const ClassInfo& Class() const { return StaticClass(); }
  static const ClassInfo& StaticClass();

  /// Makes every reference to this object read as none from now on; its memory stays until its owner lets go.
  void Retire();
  bool IsRetired() const { return _slot == 0; }

  /// Classes of the living objects with their counts, the most frequent first; empty when nothing is left.
  static std::vector<std::pair<std::string, int>> Living();
  /// Says that the object lives as long as the program: `Living` does not count it.
  template <class T>
  static T& Lasting(T& object) {
    Uncount(object);
    return object;
  }

 private:
  static void Uncount(const Object& object);
  friend class RefBase;
  struct Slots;
  static uint32_t* stamps;  // by slot; a living object's stamp stands at its slot
  uint32_t _slot;
};

/// The exact C++ class of an object with its namespace, for messages.
std::string TypeName(const Object& object);

/// The target was destroyed, or there never was one.
struct DeadReference : std::runtime_error {
  using std::runtime_error::runtime_error;
};
[[noreturn]] void ThrowDeadReference(const char* type);

/// What all references share, whatever they point to.
class RefBase {
 public:
  /// Moves the reference from an object to its copy, which is of exactly the same class.
  void Redirect(const Object& from, const Object& to);
  /// The slot of the living target; 0 when there is none.
  uint32_t Slot() const { return IsAlive() ? _slot : 0; }
  static uint32_t SlotOf(const Object& object) { return object._slot; }

 protected:
  void Bind(const void* target, const Object* object) {
    if (!target || !object || object->_slot == 0) return;
    _target = const_cast<void*>(target);
    _slot = object->_slot;
    _stamp = Object::stamps[_slot];
  }
  bool IsAlive() const { return Object::stamps[_slot] == _stamp; }

  void* _target = nullptr;
  uint32_t _slot = 0;
  uint32_t _stamp = 0;
};

/// A reference that never dangles: it reads as none once its object has ended. T may be an interface, and may be only
/// declared where the reference is a member. Converts to a plain pointer, which is good for the current call.
template <class T>
class Ref : public RefBase {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) {
    if constexpr (std::is_convertible_v<T*, const Object*>)
      Bind(target, target);
    else
      Bind(target, dynamic_cast<const Object*>(target));
  }
  template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
  Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

  /// None when the object has ended.
  T* Get() const { return IsAlive() ? static_cast<T*>(_target) : nullptr; }
  operator T*() const { return Get(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    T* target = Get();
    if (!target) ThrowDeadReference(__PRETTY_FUNCTION__);
    return *target;
  }
};

}  // namespace engine
