/*
 * Duplicates scene trees and single objects by walking the field descriptions of their classes. A
 * copier creates the counterparts, fills them value by value and notes which original became which
 * copy. References are collected on the way and turned in a second pass, since a target may be
 * copied later than the reference to it. The finished tree then goes to a parent or to the active
 * scene, where it first becomes active.
 */
#include "engine/loop/LongFrames.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"

namespace engine {

/// Copies table by table: what a class does not list (listeners, running state, caches) starts fresh in the copy.
class TreeCopier {
 public:
  explicit TreeCopier(std::span<const Becoming> becoming = {}) : _becoming(becoming) {}

  std::unique_ptr<SceneObject> CopyBranch(const SceneObject& original) {
    std::unique_ptr<SceneObject> copy(new SceneObject);
    copy->_name = original._name;
    copy->_layer = original._layer;
    copy->_activeSelf = original._activeSelf;
    // The scene object passes through no `Fields` call, so it is noted here; otherwise references
    // to it would stay with the original.
    Note(original, *copy);
    copy->_components.reserve(original._components.size());
    for (size_t i = 0; i < original._components.size(); ++i) {
      const Component* component = original._components[i].get();
      if (!component || component->IsRetired()) continue;
      // `Fields` still walks the original's class, so a class put in its place must hold the same
      // fields.
      auto made = std::unique_ptr<Component>(static_cast<Component*>(ClassOfCopy(*component).create()));
      made->_owner = copy.get();
      Fields(*component, *made);
      // Found by address while copying. `AddChild` and the placing `Instantiate` use the copy's
      // transform without a check.
      if (component == original._transform) copy->_transform = static_cast<Transform*>(made.get());
      copy->_components.push_back(std::move(made));
    }
    copy->_children.reserve(original._children.size());
    for (const auto& child : original._children) {
      if (!child || child->IsRetired()) continue;
      copy->_children.push_back(CopyBranch(*child));
      // Linked by hand: `AddChild` would refresh the activity and call back into a half copied
      // tree.
      copy->_children.back()->_parent = copy.get();
    }
    return copy;
  }

  std::unique_ptr<Object> Copy(const Object& original) {
    std::unique_ptr<Object> copy(original.Class().create());
    Fields(original, *copy);
    return copy;
  }

  /// Turns all references inside the copied tree to the copies.
  void Redirect() {
    // Slot 0 means no living target. A slot past the table or with an empty pair means a target
    // outside the tree, and the reference keeps it: a copied gun aims with its own new muzzle, but
    // still at the same player.
    for (RefBase* reference : _references)
      if (const uint32_t slot = reference->Slot(); slot && slot < _copies.size() && _copies[slot].copy)
        reference->Redirect(*_copies[slot].original, *_copies[slot].copy);
  }

 private:
  const ClassInfo& ClassOfCopy(const Component& original) const {
    // Compares the exact class, not its bases; the first matching entry wins.
    for (const auto& [from, to] : _becoming)
      if (&original.Class() == from) return *to;
    return original.Class();
  }

  struct Pair {
    const Object* original = nullptr;
    const Object* copy = nullptr;
  };

  void Note(const Object& original, const Object& copy) {
    const uint32_t slot = RefBase::SlotOf(original);
    // Grows at least twofold, so that rising slots do not resize it each time: with 100 entries,
    // slot 100 gives max(101, 200) = 200 and slot 500 gives 501.
    if (slot >= _copies.size()) _copies.resize(std::max<size_t>(slot + 1, _copies.size() * 2));
    _copies[slot] = {&original, &copy};
    _noted.push_back(slot);
  }

  void Fields(const Object& from, Object& to) {
    Note(from, to);
    for (const ClassInfo* info = &from.Class(); info; info = info->base)
      for (const FieldInfo& field : info->fields) Value(*field.type, field.In(&to), field.In(&from));
  }

  void Value(const Type& type, void* to, const void* from) {
    if (type.copy) return type.copy(to, from);
    switch (type.kind) {
      case Kind::Reference:
        *static_cast<RefBase*>(to) = *static_cast<const RefBase*>(from);
        // The address is used again in `Redirect`, so the place must not move until then.
        _references.push_back(static_cast<RefBase*>(to));
        break;
      case Kind::Owned: {
        const Object* owned = type.get(from);
        // Copied in depth. The nested object is noted too, so references to it from elsewhere in
        // the tree also turn to its copy.
        type.set(to, owned ? Copy(*owned).release() : nullptr);
        break;
      }
      case Kind::Struct:
        for (const FieldInfo& field : type.fields()) Value(*field.type, field.In(to), field.In(from));
        if (type.onRead) type.onRead(to);
        break;
      case Kind::List: {
        const size_t count = type.count(from);
        // Without `clear` the copy's places are taken as already there, and just their values are
        // filled.
        if (type.clear) {
          // All places first: a growing list would move references that are already noted.
          type.clear(to);
          for (size_t i = 0; i < count; ++i) type.add(to, nullptr);
        }
        for (size_t i = 0; i < count; ++i) Value(*type.element, type.at(to, i), type.at(const_cast<void*>(from), i));
        break;
      }
      case Kind::Map: {
        // Two passes, as with the list: first the keys, then the values. In the second pass `add`
        // meets a key that is present and has to give back its place.
        type.clear(to);
        struct Context {
          TreeCopier& copier;
          const Type& type;
          void* to;
        } context{*this, type, to};
        type.each(
            from,
            [](void* c, const void* key, const void*) {
              static_cast<Context*>(c)->type.add(static_cast<Context*>(c)->to, key);
            },
            &context);
        type.each(
            from,
            [](void* c, const void* key, const void* value) {
              auto& [copier, map, target] = *static_cast<Context*>(c);
              copier.Value(*map.element, map.add(target, key), value);
            },
            &context);
        break;
      }
      default:
        break;
    }
  }

 public:
  // Empties just the noted slots, so the cost follows the copied tree and not the table. It also
  // runs when copying throws, and no stale pair reaches the next copy.
  ~TreeCopier() {
    for (const uint32_t slot : _noted) _copies[slot] = {};
  }

 private:
  // By the original's slot; kept between copies, since it is as large as the game has objects. Copies do not nest:
  // constructors run in between, callbacks only afterwards.
  static inline std::vector<Pair> _copies;
  std::span<const Becoming> _becoming;
  std::vector<uint32_t> _noted;
  std::vector<RefBase*> _references;
};

std::unique_ptr<SceneObject> CopyTree(const SceneObject& original, std::span<const Becoming> becoming) {
  TreeCopier copier(becoming);
  auto copy = copier.CopyBranch(original);
  copier.Redirect();
  return copy;
}

std::unique_ptr<Object> CopyObject(const Object& original) {
  TreeCopier copier;
  auto copy = copier.Copy(original);
  copier.Redirect();
  return copy;
}

SceneObject& Instantiate(const SceneObject& original, SceneObject* parent) {
  const LongFrames::Watch watch("copying", original.Name());
  auto copy = CopyTree(original);
  return parent ? parent->AddChild(std::move(copy)) : Scenes::Active().Adopt(std::move(copy));
}

SceneObject& Instantiate(const SceneObject& original, const glm::vec3& position, const glm::quat& rotation,
                         SceneObject* parent) {
  const LongFrames::Watch watch("copying", original.Name());
  auto copy = CopyTree(original);
  Transform& transform = copy->GetTransform();
  // Placed before it wakes, so that its callbacks see the right pose.
  if (parent) {
    const Transform& above = parent->GetTransform();
    // The wanted pose is in world space, the transform stores it relative to the parent. With the
    // parent turned by 90 degrees and 120 wanted about the same axis, 30 remain; `normalize` takes
    // out rounding errors.
    transform.SetLocalPosition(above.PointToLocal(position));
    transform.SetLocalRotation(glm::normalize(glm::inverse(above.Rotation()) * rotation));
    return parent->AddChild(std::move(copy));
  }
  transform.SetPose(position, rotation);
  return Scenes::Active().Adopt(std::move(copy));
}

}  // namespace engine
