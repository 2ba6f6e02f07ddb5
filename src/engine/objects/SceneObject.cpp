/*
 * Keeps the tree of scene objects and their components, with its activity, its moves and its end.
 * Changes follow one pattern: first the links are set, then the activity of the whole branch is
 * marked, and then callbacks run. Since callbacks may change the tree again, loops go by index or
 * hold references, and taken places stay empty until `ThinOut`. An ended object is retired first,
 * while its memory passes to `Frame`.
 */
#include "engine/objects/SceneObject.h"

#include "engine/loop/Frame.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"

namespace engine {
namespace {

// Objects whose list of children has empty places.
std::vector<Ref<SceneObject>> thinned;

constexpr const char* kNotDestroyed = "only scene objects and components are destroyed; others belong to who made them";

// A place is empty when its object was taken out, and holds a retired one while the end is under
// way.
SceneObject* LivingIn(const std::unique_ptr<SceneObject>& place) {
  return place && !place->IsRetired() ? place.get() : nullptr;
}

}  // namespace

const ClassInfo& SceneObject::StaticClass() {
  static const ClassInfo& info = []() -> const ClassInfo& {
    // Described on first use, so that derived classes can ask for it in any order at the start of
    // the program.
    static ClassInfo object{};
    object.name = object.fullName = "SceneObject";
    object.base = &Object::StaticClass();
    return AddClass(object);
  }();
  return info;
}

std::unique_ptr<SceneObject> SceneObject::Make(std::string name, const ClassInfo* transformClass) {
  std::unique_ptr<SceneObject> object(new SceneObject);
  object->_name = std::move(name);
  // The transform is the first component. A class given here must derive from `Transform`, as the
  // cast does not check it.
  object->_transform =
      static_cast<Transform*>(&object->Add(transformClass ? *transformClass : Transform::StaticClass()));
  return object;
}

SceneObject::~SceneObject() = default;

void SceneObject::SetLayerOfTree(int layer) {
  VisitTree([&](SceneObject& object) { object._layer = layer; });
}

void SceneObject::SetActive(bool active) {
  // Below an inactive parent just the own flag changes; it takes effect when the parent becomes
  // active.
  if (active == _activeSelf) return;
  _activeSelf = active;
  RefreshActivity();
}

void SceneObject::MarkActive(bool parentActive, std::vector<Ref<SceneObject>>& changed) {
  const bool active = parentActive && _activeSelf && !IsRetired();
  // Whatever is below depends on this object's state alone, so an unchanged state ends the walk.
  // If a child is switched off itself, switching its parent off stops at that child.
  if (active == _active) return;
  _active = active;
  changed.push_back(this);
  for (const auto& child : _children)
    if (SceneObject* living = LivingIn(child)) living->MarkActive(active, changed);
}

// The whole tree is marked before the first callback runs, so that callbacks see one state.
void SceneObject::RefreshActivity() {
  std::vector<Ref<SceneObject>> changed;
  MarkActive(_parent ? _parent->_active : _scene != nullptr, changed);
  // A callback may end the object or add components, so the reference and the size are asked anew
  // in each round.
  for (const Ref<SceneObject>& one : changed)
    for (size_t i = 0; one && i < one->_components.size(); ++i)
      if (Component* component = one->_components[i].get(); component && !component->IsRetired())
        component->UpdateRunning();
}

Component& SceneObject::Add(const ClassInfo& componentClass) {
  if (!componentClass.create || !componentClass.IsA(Component::StaticClass()))
    throw std::invalid_argument(fmt::format("{} is no component that can be added", componentClass.name));
  Component& component =
      *static_cast<Component*>(_components.emplace_back(static_cast<Component*>(componentClass.create())).get());
  // Set before `UpdateRunning`, which may call back into the component. The returned reference is
  // to the component and not to its place, so it outlives a growing list.
  component._owner = this;
  component.UpdateRunning();
  return component;
}

std::vector<Component*> SceneObject::Components() const { return GetAll<Component>(); }

Scene* SceneObject::GetScene() const {
  // Just the root carries the scene; below it `_scene` is none.
  const SceneObject* root = this;
  while (root->_parent) root = root->_parent;
  return root->_scene;
}

std::vector<std::unique_ptr<SceneObject>>& SceneObject::Siblings() const {
  if (_parent) return _parent->_children;
  if (_scene) return _scene->_roots;
  throw std::logic_error(fmt::format("\"{}\" stands in no scene: its owner places it", _name));
}

std::unique_ptr<SceneObject> SceneObject::TakeOut() {
  auto& siblings = Siblings();
  const auto place = std::find_if(siblings.begin(), siblings.end(), [&](const auto& one) { return one.get() == this; });
  std::unique_ptr<SceneObject> self = std::move(*place);  // an empty place stays, for those who walk the list
  // Root lists need no note, since `Scenes::ThinOut` goes through those of all scenes.
  if (_parent) thinned.push_back(_parent);
  _parent = nullptr;
  _scene = nullptr;
  return self;
}

void SceneObject::TellTreeChanged(SceneObject* oldParent) {
  const auto tell = [](SceneObject* object, void (Component::*method)()) {
    if (!object) return;
    for (size_t i = 0; i < object->_components.size(); ++i)
      if (Component* one = object->_components[i].get(); one && one->_running)
        one->CallBack("Change of the tree:", method);
  };
  // `oldParent` is none for a newly added child. When parent and old parent are the same, as after
  // a change of order, it is told once.
  tell(oldParent, &Component::OnChildrenChanged);
  if (_parent != oldParent) tell(_parent, &Component::OnChildrenChanged);
  VisitTree([&](SceneObject& object) { tell(&object, &Component::OnParentChanged); });
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPose) {
  // No parent wanted and none there counts as done only if the object is a root in a scene.
  // Without a scene `TakeOut` throws, before anything has changed.
  if (parent == _parent && (parent || _scene)) return;
  // `IsBelow` counts the object itself, so this also refuses an object as its own parent.
  if (parent && parent->IsBelow(*this)) throw std::logic_error(fmt::format("\"{}\" cannot stand below itself", _name));
  // Scene, old parent and world matrix are read before `TakeOut` cuts the links they come from.
  Scene* scene = GetScene();
  SceneObject* oldParent = _parent;
  const glm::mat4 world = _transform->ToWorld();
  std::unique_ptr<SceneObject> self = TakeOut();
  _parent = parent;
  if (!parent) _scene = scene ? scene : &Scenes::Active();
  // `_parent` or `_scene` is already the new one, so `Siblings` now means the new list; the object
  // goes to its end.
  Siblings().push_back(std::move(self));
  _transform->Moved();
  // Needs the new parent in place, and comes before the callbacks so that they see the final pose.
  if (keepWorldPose) _transform->SetWorld(world);
  RefreshActivity();
  TellTreeChanged(oldParent);
}

SceneObject& SceneObject::AddChild(std::unique_ptr<SceneObject> child) {
  SceneObject& result = *child;
  // The child must come without a place of its own, as one from `Make` or a copy does; nothing is
  // taken out of an old list here.
  result._parent = this;
  _children.push_back(std::move(child));
  result._transform->Moved();
  result.RefreshActivity();
  result.TellTreeChanged(nullptr);
  return result;
}

SceneObject& SceneObject::AddChild(std::string name, const ClassInfo* transformClass) {
  return AddChild(Make(std::move(name), transformClass));
}

std::vector<SceneObject*> SceneObject::Children() const {
  std::vector<SceneObject*> result;
  result.reserve(_children.size());
  for (const auto& child : _children)
    if (SceneObject* living = LivingIn(child)) result.push_back(living);
  return result;
}

size_t SceneObject::ChildCount() const {
  return size_t(std::count_if(_children.begin(), _children.end(), [](const auto& child) { return LivingIn(child); }));
}

SceneObject* SceneObject::Child(size_t index) const {
  // `index` counts down on living children alone. With places A, empty, B, C and index 1, A takes
  // it to 0, the empty place leaves it and B is returned. An index too large gives none.
  for (const auto& child : _children)
    if (SceneObject* living = LivingIn(child); living && index-- == 0) return living;
  return nullptr;
}

SceneObject* SceneObject::FindChild(std::string_view path) const {
  const size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  for (const auto& child : _children) {
    SceneObject* living = LivingIn(child);
    if (!living || living->_name != name) continue;
    if (slash == path.npos) return living;
    // Goes on when the rest is not found: for "arm/hand" with two children "arm", the second is
    // searched if the first has no "hand".
    if (SceneObject* found = living->FindChild(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

bool SceneObject::IsBelow(const SceneObject& ancestor) const {
  for (const SceneObject* object = this; object; object = object->_parent)
    if (object == &ancestor) return true;
  return false;
}

size_t SceneObject::SiblingIndex() const {
  size_t index = 0;
  // Counts living places alone, so the result fits `Child` and `SetSiblingIndex`.
  for (const auto& one : Siblings()) {
    if (one.get() == this) break;
    if (LivingIn(one)) ++index;
  }
  return index;
}

void SceneObject::SetSiblingIndex(size_t index) {
  auto& siblings = Siblings();
  const auto place = std::find_if(siblings.begin(), siblings.end(), [&](const auto& one) { return one.get() == this; });
  std::unique_ptr<SceneObject> self = std::move(*place);
  // Here the place is removed at once. The index counts among the remaining ones: moving A in A,
  // B, C to 1 leaves B, C and puts A before C. An index past the end puts it last.
  siblings.erase(place);
  auto target = siblings.begin();
  for (; target != siblings.end(); ++target)
    if (LivingIn(*target) && index-- == 0) break;
  siblings.insert(target, std::move(self));
  TellTreeChanged(_parent);
}

bool SceneObject::IsDoomed() const {
  // An object goes with its ancestors, so a mark on one of them is enough.
  for (const SceneObject* object = this; object; object = object->_parent)
    if (object->_doomed) return true;
  return false;
}

std::string SceneObject::PathName() const { return _parent ? _parent->PathName() + "/" + _name : _name; }

void SceneObject::End() {
  // Switched off first: components stop while the whole tree is still alive and references into it
  // work. Then the components end, and at last the objects retire.
  _activeSelf = false;
  RefreshActivity();
  VisitTree([](SceneObject& object) {
    for (size_t i = 0; i < object._components.size(); ++i)
      if (Component* component = object._components[i].get(); component && !component->IsRetired()) component->End();
  });
  // Children first, since a retired object hides what is below it.
  const auto retire = [](auto& self, SceneObject& object) -> void {
    for (const auto& child : object._children)
      if (child) self(self, *child);
    object.Retire();
  };
  retire(retire, *this);
}

void SceneObject::ThinOut() {
  // Notes come from taken children and from ended components, so both lists are cleaned. An object
  // noted twice does no harm, and one that has ended is skipped.
  for (const Ref<SceneObject>& object : thinned) {
    if (!object) continue;
    std::erase(object->_children, nullptr);
    std::erase(object->_components, nullptr);
  }
  thinned.clear();
}

// ---- The end of objects

void Destroy(Object& object, float afterSeconds) {
  if (object.IsRetired()) return;
  auto* sceneObject = dynamic_cast<SceneObject*>(&object);
  auto* component = dynamic_cast<Component*>(&object);
  // Asked before the mark is set, so a refusal that throws leaves the component as it was.
  if (component) component->CheckMayEnd();
  if (!sceneObject && !component) throw std::invalid_argument(kNotDestroyed);
  // With a delay the object stays unmarked: after `Destroy(object, 2)` it can still be found until
  // its time comes.
  if (afterSeconds <= 0) (sceneObject ? sceneObject->_doomed : component->_doomed) = true;
  Frame::DestroyLater(object, afterSeconds);
}

void DestroyNow(Object& object) {
  if (object.IsRetired()) return;
  if (auto* sceneObject = dynamic_cast<SceneObject*>(&object)) {
    // A callback during `End` may destroy the same object again; that inner call returns here, and
    // the outer one finishes.
    if (std::exchange(sceneObject->_ending, true)) return;
    // Kept because `TakeOut` clears it, and the old parent is told at the end.
    SceneObject* parent = sceneObject->_parent;
    sceneObject->End();
    // `sceneObject` is still used after this, so `Bury` must keep the memory beyond the call.
    Frame::Bury(sceneObject->TakeOut());
    if (parent && !parent->IsRetired()) sceneObject->TellTreeChanged(parent);
  } else if (auto* component = dynamic_cast<Component*>(&object)) {
    component->CheckMayEnd();
    SceneObject& owner = component->Owner();
    component->End();
    // Moving out leaves an empty place, so indexes in a running walk over the components stay
    // right.
    for (auto& place : owner._components)
      if (place.get() == component) Frame::Bury(std::move(place));
    thinned.push_back(&owner);
  } else {
    throw std::invalid_argument(kNotDestroyed);
  }
}

void End(std::unique_ptr<Object> owned) {
  if (!owned) return;
  // Retired at once, so references read as none even while the memory still waits in `Frame`.
  owned->Retire();
  Frame::Bury(std::move(owned));
}

}  // namespace engine
