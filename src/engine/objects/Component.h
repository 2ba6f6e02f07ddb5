#pragma once
#include "engine/objects/Class.h"

namespace engine {

class SceneObject;
class Transform;
class Collider;
struct Collision;

/// A part of a scene object. Override the callbacks that are needed, as public members; the others cost nothing.
/// The tree owns components: make one with `SceneObject::Add`, keep it elsewhere as `Ref<T>`.
class Component : public Object {
  FIELDS(Component, Object, _enabled)
 public:
  SceneObject& Owner() const { return *_owner; }
  Transform& GetTransform() const;
  /// For a part that an asset may name: unset, it is the one on this component's own object. Gives back what it is.
  template <class T>
  T* BindOwn(Ref<T>& part) const;

  bool IsEnabled() const { return _enabled; }
  void SetEnabled(bool enabled);
  /// Enabled, and its object is active in the tree.
  bool IsRunning() const { return _running; }

  // The life of a component, in this order. "Created" waits for the object's first activation; there, the whole tree
  // stands and all fields are read. The others come as often as their names say.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnFirstFrame() {}  // before the first physics step or frame
  virtual void OnPhysicsStep() {}
  virtual void OnFrame() {}
  virtual void OnLateFrame() {}
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}  // only when OnCreated ran

  // The application. A pause comes when the window is hidden, minimised or about to close.
  virtual void OnPause(bool /*paused*/) {}
  virtual void OnFocus(bool /*focused*/) {}
  virtual void OnQuit() {}

  // Sent by the physics after the step, also to disabled components; handlers may destroy anything.
  virtual void OnCollisionEnter(const Collision&) {}
  virtual void OnTriggerEnter(Collider& /*other*/) {}
  virtual void OnTriggerExit(Collider& /*other*/) {}
  /// A particle hit something: told to what was hit, and to the object of the particles.
  virtual void OnParticleCollision(SceneObject& /*other*/) {}

  /// Fields were written by their description: by a text asset or an animation. What it throws is reported with the
  /// place in the file. The object may still sleep.
  virtual void OnFieldsSet() {}

  // Sent by the tree and the layout.
  virtual void OnRectChanged() {}
  virtual void OnChildrenChanged() {}
  virtual void OnParentChanged() {}

 private:
  friend class SceneObject;
  friend class Frame;
  friend class TreeCopier;
  friend void Destroy(Object&, float);
  friend void DestroyNow(Object&);
  void UpdateRunning();
  void End();
  void CheckMayEnd() const;
  void CallBack(std::string_view what, void (Component::*method)());

  SceneObject* _owner = nullptr;  // owns this component, so it lives as long
  bool _enabled = true;
  bool _created = false;
  bool _running = false;
  bool _started = false;
  bool _doomed = false;
  std::array<uint32_t, kFrameCalls> _places{};  // in the frame's lists, plus one
};

namespace describe {

// A class overrides a callback when the member of that name belongs to another class than Component.
#define ENGINE_OVERRIDES(T, Method) (!std::is_same_v<decltype(&T::Method), decltype(&Component::Method)>)
#define ENGINE_RUNNER(T, Method, call)                                               \
  if constexpr (ENGINE_OVERRIDES(T, Method))                                         \
    info.run[size_t(call)] = [](const CallList& list, size_t end, size_t& at) {      \
      for (; at < end; ++at)                                                         \
        if (Component* one = list.components[at]) static_cast<T*>(one)->T::Method(); \
    };

template <class T>
void AddCallbacks(ClassInfo& info) {
  info.hasFirstFrame = ENGINE_OVERRIDES(T, OnFirstFrame);
  ENGINE_RUNNER(T, OnPhysicsStep, FrameCall::PhysicsStep)
  ENGINE_RUNNER(T, OnFrame, FrameCall::Frame)
  ENGINE_RUNNER(T, OnLateFrame, FrameCall::LateFrame)
  if constexpr (requires { T::kOrder; }) info.order = T::kOrder;
}

#undef ENGINE_OVERRIDES
#undef ENGINE_RUNNER

}  // namespace describe
}  // namespace engine
