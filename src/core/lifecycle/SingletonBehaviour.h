#pragma once
#include "core/lifecycle/RestartEvent.h"
#include "engine/assets/Assets.h"

namespace game {

/// Where the component of a scene-object singleton comes from.
template <class T>
struct SingletonCreator {
  virtual ~SingletonCreator() = default;
  virtual T* Create() = 0;

 protected:
  static constexpr std::string_view kPrefabsFolder = "Prefabs/";
  static std::string ClassName() { return std::string(describe::name_of<T>); }
  static T* Template() { return Assets::TryLoad<T>(std::string(kPrefabsFolder) + ClassName()); }
};

/// A new object named after the class.
template <class T>
struct BehaviourSingletonAutoCreator : SingletonCreator<T> {
  T* Create() override {
    auto object = SceneObject::Make(this->ClassName());
    T& made = object->template Add<T>();
    Scenes::Active().Adopt(std::move(object));
    return &made;
  }
};

/// The active scene object of the class's name, else a copy of its template, else a new object.
template <class T>
struct BehaviourSingletonCreator : BehaviourSingletonAutoCreator<T> {
  T* Create() override {
    if (SceneObject* object = Scenes::Find(this->ClassName()))
      if (T* found = object->Get<T>()) return found;
    if (T* original = this->Template()) return &Instantiate(*original);
    return BehaviourSingletonAutoCreator<T>::Create();
  }
};

/// A copy of the class's template.
template <class T>
struct BehaviourSingletonResourceCreator : SingletonCreator<T> {
  T* Create() override {
    if (T* original = this->Template()) return &Instantiate(*original);
    log::Error("No file in \"Resources/Prefabs/\" for singleton named {}", this->ClassName());
    return nullptr;
  }
};

/// A new one without a scene object, for whoever keeps it himself.
template <class T>
struct DefaultSingletonCreator : SingletonCreator<T> {
  T* Create() override { return new T(); }
};

/// Base of managers that are components, one of each class. Its object survives scene loads; a restart ends it.
template <class T, class TCreator>
class SingletonBehaviourBase : public Component, public IGameInitializeEntity {
 public:
  /// Stored before `Initialize` runs, which may therefore read it. Without its template a manager that needs one
  /// becomes a bare component, so that the game goes on after the logged error.
  static T& Instance() {
    if (T* held = _instance) return *held;
    _creation.Begin(describe::name_of<T>);
    T* made = TCreator().Create();
    if (!made) made = BehaviourSingletonAutoCreator<T>().Create();
    _instance = made;
    FinishCreate();
    return *made;
  }
  static bool IsCreated() { return _instance; }

  static void AddCreateListener(const Callback<>& callback) { _creation.AddListener(IsCreated(), callback); }
  static bool RemoveCreateListener(const Callback<>& callback) {
    return _creation.RemoveListener(IsCreated(), callback);
  }

  /// Makes this component, which came with a template, the instance.
  void CreateInitializeEntity() override {
    T* self = dynamic_cast<T*>(this);
    if (IsCreated() || !self) return;
    _instance = self;
    FinishCreate();
    static_cast<SingletonBehaviourBase&>(Instance()).DummyCall();
  }

  virtual void Initialize() {}
  virtual void DummyCall() {}

  void CancelRestartDestroy() {
    RestartEvent::OnGameRestart().Remove(this, &SingletonBehaviourBase::GameManagerOnGameRestart);
  }
  void DestroyInstance() {
    GameManagerOnGameRestart(GameRestartState::Disposing);
    GameManagerOnGameRestart(GameRestartState::Clear);
  }
  void GameManagerOnGameRestart(GameRestartState stage) {
    if (!IsCreated()) return;
    if (stage == GameRestartState::Disposing) RunGuarded(describe::name_of<T>, [this] { DestroyImpl(); });
    if (stage == GameRestartState::Prepare || stage == GameRestartState::Disposing) SetEnabled(false);
    if (stage != GameRestartState::Clear) return;
    RestartEvent::OnGameRestart().Remove(this, &SingletonBehaviourBase::GameManagerOnGameRestart);
    _instance = nullptr;
    _creation.Forget();
    DestroyNow(Owner());
  }

 protected:
  virtual void DestroyImpl() {}

 private:
  static void FinishCreate() {
    SingletonBehaviourBase& made = *_instance;
    RestartEvent::OnGameRestart().Add(&made, &SingletonBehaviourBase::GameManagerOnGameRestart);
    if (!made.Owner().Parent()) Scenes::Keep(made.Owner());
    made.Initialize();
    _creation.End();
  }

  static inline Ref<T> _instance;
  static inline SingletonCreation _creation;
};

template <class T>
using SingletonBehaviour = SingletonBehaviourBase<T, BehaviourSingletonCreator<T>>;
template <class T>
using SingletonBehaviourAutoCreate = SingletonBehaviourBase<T, BehaviourSingletonAutoCreator<T>>;
template <class T>
using SingletonBehaviourResource = SingletonBehaviourBase<T, BehaviourSingletonResourceCreator<T>>;

}  // namespace game
