/*
 * Gives objects a slot and a stamp, by which references notice their end. A reference remembers
 * the stamp it was bound with; retiring an object raises the stamp at its slot, so the two no
 * longer match. The slot then goes to a later object.
 */
#include "engine/objects/Object.h"

#include <cxxabi.h>

#include "engine/objects/Class.h"

namespace engine {

// Slot 0 belongs to nobody: the stamp of an empty reference stands there and its target is none.
struct Object::Slots {
  std::vector<uint32_t> stamps{0};
  std::vector<Object*> objects{nullptr};
  std::vector<uint32_t> free;

  // Never destroyed: objects of static life may end after it.
  static Slots& All() {
    static Slots& slots = *new Slots;
    return slots;
  }
};

uint32_t* Object::stamps = Object::Slots::All().stamps.data();

Object::Object() {
  Slots& slots = Slots::All();
  if (slots.free.empty()) {
    _slot = static_cast<uint32_t>(slots.stamps.size());
    slots.stamps.push_back(1);
    slots.objects.push_back(this);
    // `push_back` may have moved the array that references read through this pointer.
    stamps = slots.stamps.data();
  } else {
    // The stamp stays as `Retire` left it. If slot 5 was retired at stamp 1, its next object has
    // stamp 2, and old references with 1 still read as none.
    _slot = slots.free.back();
    slots.free.pop_back();
    slots.objects[_slot] = this;
  }
}

void Object::Retire() {
  // The destructor comes here again after an explicit call; a slot freed twice would go to two
  // objects.
  if (_slot == 0) return;
  Slots& slots = Slots::All();
  ++slots.stamps[_slot];
  slots.objects[_slot] = nullptr;
  slots.free.push_back(_slot);
  _slot = 0;
}

void Object::Uncount(const Object& object) { Slots::All().objects[object._slot] = nullptr; }

std::string TypeName(const Object& object) {
  int status = 0;
  const std::unique_ptr<char, void (*)(void*)> name(
      abi::__cxa_demangle(typeid(object).name(), nullptr, nullptr, &status), std::free);
  return status == 0 ? name.get() : typeid(object).name();
}

std::vector<std::pair<std::string, int>> Object::Living() {
  std::map<std::string, int> counts;
  for (const Object* object : Slots::All().objects)
    if (object) ++counts[TypeName(*object)];
  std::vector<std::pair<std::string, int>> result(counts.begin(), counts.end());
  std::sort(result.begin(), result.end(),
            [](const auto& a, const auto& b) { return std::pair(-a.second, a.first) < std::pair(-b.second, b.first); });
  return result;
}

void RefBase::Redirect(const Object& from, const Object& to) {
  // The target may be a base inside the object, at another address than its `Object` part. The
  // distance is the same in a copy of the same class.
  const auto offset = static_cast<const char*>(_target) - reinterpret_cast<const char*>(&from);
  Bind(reinterpret_cast<const char*>(&to) + offset, &to);
}

void ThrowDeadReference(const char* type) {
  // "... [T = game::Gun]" is all that a reader needs.
  std::string_view text = type;
  // Skips the 4 characters of "T = " and drops the closing bracket: in "x [T = Gun]", `at` is 3
  // and 11 - 3 - 5 leaves 3 characters, "Gun".
  if (const auto at = text.find("T = "); at != text.npos) text = text.substr(at + 4, text.size() - at - 5);
  throw DeadReference(fmt::format("used a reference to a {} that is none or destroyed", text));
}

}  // namespace engine
