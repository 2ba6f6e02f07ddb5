#pragma once
#include "engine/objects/Component.h"

namespace engine {

class Scene;
class Transform;

/// A named place in the tree with a pose and components. The tree owns it: made by `Scene::Add`, `AddChild` or
/// `Instantiate`, ended by `Destroy`; everybody else holds a `Ref<SceneObject>`.
class SceneObject final : public Object {
 public:
  const ClassInfo& Class() const override { return StaticClass(); }
  static const ClassInfo& StaticClass();

  /// An object in no scene yet: it and its components sleep until `Scene::Adopt` or `SetParent`.
  static std::unique_ptr<SceneObject> Make(std::string name, const ClassInfo* transformClass = nullptr);
  ~SceneObject() override;

  const std::string& Name() const { return _name; }
  void SetName(std::string name) { _name = std::move(name); }

  /// Its own flag, whatever its parents say.
  bool IsActiveSelf() const { return _activeSelf; }
  /// Active itself and in all its parents, in a running scene.
  bool IsActive() const { return _active; }
  void SetActive(bool active);

  int Layer() const { return _layer; }
  void SetLayer(int layer) { _layer = layer; }
  void SetLayerOfTree(int layer);

  Transform& GetTransform() const { return *_transform; }
  /// None when the object has none of this kind.
  template <class T>
  T* Get() const;
  template <class T>
  std::vector<T*> GetAll() const;
  /// Calls visit(component) for each of this kind, without making a list. The visitor may add and destroy.
  template <class T, class F>
  void Each(F&& visit) const;
  /// The same for those that are running; tells whether there was one.
  template <class T, class F>
  bool EachRunning(F&& visit) const;
  /// On this object or the nearest parent that has one.
  template <class T>
  T* GetInParents() const;
  /// In this object and below it, parents first, depth first.
  template <class T>
  T* GetInTree(bool evenInactive = false) const;
  template <class T>
  std::vector<T*> GetAllInTree(bool evenInactive = false) const;
  /// Calls visit(object) for this object and all below it, parents first; false from it leaves out what is below.
  template <class F>
  void VisitTree(F&& visit) const;
  /// Calls visit(child) for each living child in order, without making a list.
  template <class F>
  void EachChild(F&& visit) const;

  template <class T>
  T& Add() {
    static_assert(std::is_same_v<typename T::Described, T>, "this class lacks its FIELDS line");
    return static_cast<T&>(Add(T::StaticClass()));
  }
  Component& Add(const ClassInfo& componentClass);
  std::vector<Component*> Components() const;
  /// Calls visit(component) for each, without a list of its own: the visitor may add and destroy.
  template <class F>
  void VisitComponents(F&& visit) const;

  SceneObject* Parent() const { return _parent; }
  Scene* GetScene() const;
  /// None makes it a root of the scene it is in. Keeps the pose in the world, or else the one relative to the parent.
  void SetParent(SceneObject* parent, bool keepWorldPose = true);
  SceneObject& AddChild(std::string name, const ClassInfo* transformClass = nullptr);
  SceneObject& AddChild(std::unique_ptr<SceneObject> child);
  /// Living children in order. The list is a copy: callers may change the tree while they walk.
  std::vector<SceneObject*> Children() const;
  size_t ChildCount() const;
  SceneObject* Child(size_t index) const;
  /// By name, or by a path such as "Body/Head".
  SceneObject* FindChild(std::string_view path) const;
  bool IsBelow(const SceneObject& ancestor) const;  // or the same
  size_t SiblingIndex() const;
  void SetSiblingIndex(size_t index);  // beyond the end: last

  /// Marked for the end of the frame; searches no longer find it.
  bool IsDoomed() const;
  /// "Menu/Buttons/Play", for messages.
  std::string PathName() const;

 private:
  friend class Component;
  friend class Scene;
  friend class Scenes;
  friend class Frame;
  friend class TreeCopier;
  friend void Destroy(Object&, float);
  friend void DestroyNow(Object&);

  SceneObject() = default;
  void End();
  void RefreshActivity();
  void MarkActive(bool parentActive, std::vector<Ref<SceneObject>>& changed);
  void TellTreeChanged(SceneObject* oldParent);
  static void ThinOut();
  /// Where this object stands among its siblings; throws for a tree that no scene or parent owns.
  std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
  std::unique_ptr<SceneObject> TakeOut();

  std::string _name;
  Transform* _transform = nullptr;  // its first component
  std::vector<std::unique_ptr<Component>> _components;
  std::vector<std::unique_ptr<SceneObject>> _children;  // ended ones leave an empty place until the frame's end
  SceneObject* _parent = nullptr;
  Scene* _scene = nullptr;  // of a root
  int _layer = 0;
  bool _activeSelf = true;
  bool _active = false;
  bool _ending = false;
  bool _doomed = false;
};

/// At the end of the frame, or after so many seconds of scaled time. Takes a scene object or a component.
void Destroy(Object& objectOrComponent, float afterSeconds = 0);
/// At once: callbacks run and all references read as none; the memory stays until the end of the frame, so that a
/// method of the destroyed object may go on.
void DestroyNow(Object& objectOrComponent);

/// Ends an object that its maker owns: references read as none after this line; the memory stays until the frame ends,
/// so that a method of it may go on.
void End(std::unique_ptr<Object> owned);

/// A copy of a template or of a living object, with all references inside the copied tree turned to the copy.
/// Without a parent it becomes a root of the active scene. Callbacks run before this returns.
SceneObject& Instantiate(const SceneObject& original, SceneObject* parent = nullptr);
/// The same at a place in the world.
SceneObject& Instantiate(const SceneObject& original, const glm::vec3& position, const glm::quat& rotation,
                         SceneObject* parent = nullptr);
/// The copy of the component's object; gives the copied component.
template <class T>
  requires std::is_base_of_v<Component, T>
T& Instantiate(const T& original, SceneObject* parent = nullptr);
/// Components of exactly the first class become ones of the second, which derives from it, with the fields that they
/// had.
using Becoming = std::pair<const ClassInfo*, const ClassInfo*>;
/// A dormant copy that its new owner places itself.
std::unique_ptr<SceneObject> CopyTree(const SceneObject& original, std::span<const Becoming> becoming = {});
/// A copy of one described plain object, with all that it owns.
std::unique_ptr<Object> CopyObject(const Object& original);

template <class T>
T* SceneObject::Get() const {
  for (size_t i = 0; i < _components.size(); ++i)
    if (Component* one = _components[i].get(); one && !one->IsRetired() && !one->_doomed)
      if (T* wanted = one->Class().template Cast<T>(one)) return wanted;
  return nullptr;
}

template <class T, class F>
void SceneObject::Each(F&& visit) const {
  for (size_t i = 0; i < _components.size(); ++i)
    if (Component* one = _components[i].get(); one && !one->IsRetired() && !one->_doomed)
      if (T* wanted = one->Class().template Cast<T>(one)) visit(*wanted);
}

template <class T, class F>
bool SceneObject::EachRunning(F&& visit) const {
  bool any = false;
  for (size_t i = 0; _active && i < _components.size(); ++i)
    if (Component* one = _components[i].get(); one && one->IsRunning() && !one->_doomed)
      if (T* wanted = one->Class().template Cast<T>(one)) {
        any = true;
        visit(*wanted);
      }
  return any;
}

template <class T>
std::vector<T*> SceneObject::GetAll() const {
  std::vector<T*> result;
  Each<T>([&](T& one) { result.push_back(&one); });
  return result;
}

template <class F>
void SceneObject::VisitComponents(F&& visit) const {
  for (size_t i = 0; i < _components.size(); ++i)
    if (Component* one = _components[i].get(); one && !one->IsRetired()) visit(*one);
}

template <class T>
T* SceneObject::GetInParents() const {
  for (const SceneObject* object = this; object; object = object->_parent)
    if (T* found = object->Get<T>()) return found;
  return nullptr;
}

template <class F>
void SceneObject::VisitTree(F&& visit) const {
  if constexpr (std::is_same_v<decltype(visit(const_cast<SceneObject&>(*this))), bool>) {
    if (!visit(const_cast<SceneObject&>(*this))) return;
  } else {
    visit(const_cast<SceneObject&>(*this));
  }
  // By index: the visitor may add and destroy.
  for (size_t i = 0; i < _children.size(); ++i)
    if (const SceneObject* child = _children[i].get(); child && !child->IsRetired()) child->VisitTree(visit);
}

template <class F>
void SceneObject::EachChild(F&& visit) const {
  for (size_t i = 0; i < _children.size(); ++i)
    if (SceneObject* child = _children[i].get(); child && !child->IsRetired()) visit(*child);
}

template <class T>
T* SceneObject::GetInTree(bool evenInactive) const {
  T* found = nullptr;
  VisitTree([&](SceneObject& object) {
    if (found || object._doomed || !(evenInactive || object._activeSelf)) return false;
    found = object.Get<T>();
    return !found;
  });
  return found;
}

template <class T>
std::vector<T*> SceneObject::GetAllInTree(bool evenInactive) const {
  std::vector<T*> result;
  VisitTree([&](SceneObject& object) {
    if (object._doomed || !(evenInactive || object._activeSelf)) return false;
    for (T* one : object.GetAll<T>()) result.push_back(one);
    return true;
  });
  return result;
}

template <class T>
  requires std::is_base_of_v<Component, T>
T& Instantiate(const T& original, SceneObject* parent) {
  // The copy has its components in the same order.
  const auto components = original.Owner().Components();
  const auto at = std::find(components.begin(), components.end(), &original) - components.begin();
  return static_cast<T&>(*Instantiate(original.Owner(), parent).Components()[size_t(at)]);
}

template <class T>
T* Component::BindOwn(Ref<T>& part) const {
  if (!part) part = Owner().Get<T>();
  return part;
}

}  // namespace engine
