#pragma once
#include "core/lifecycle/RestartEvent.h"

namespace game {

/// Base of managers that are plain objects, one of each class: `class TimeManager : public Singleton<TimeManager>`.
/// The first read of `Instance` makes it; a restart releases it, and the next read makes a fresh one.
template <class T>
class Singleton : public Object, public IInitable, public IGameInitializeEntity {
 public:
  /// Not to be read inside `Initialize`, which runs before the instance is stored.
  static T& Instance() {
    if (!_instance) Create();
    return *_instance;
  }
  static bool IsCreated() { return _instance != nullptr; }

  /// Called once: now when the instance exists, else when it has been made.
  static void AddCreateListener(const Callback<>& callback) { _creation.AddListener(IsCreated(), callback); }
  static bool RemoveCreateListener(const Callback<>& callback) {
    return _creation.RemoveListener(IsCreated(), callback);
  }

  void Initialize() override {}
  void CreateInitializeEntity() override { Instance(); }
  /// Reads as what it does: `TimeManager::Instance().DummyCall()` makes sure that the manager exists from here on.
  void DummyCall() {}

  /// Lets the instance outlive restarts.
  void CancelRestartDestroy() { RestartEvent::OnGameRestart().Remove(this, &Singleton::GameManagerOnGameRestart); }
  void DestroyInstance() {
    GameManagerOnGameRestart(GameRestartState::Disposing);
    GameManagerOnGameRestart(GameRestartState::Clear);
  }
  void GameManagerOnGameRestart(GameRestartState stage) {
    if (!_instance) return;
    if (stage == GameRestartState::Disposing) RunGuarded(describe::name_of<T>, [this] { DestroyImpl(); });
    if (stage != GameRestartState::Clear) return;
    RestartEvent::OnGameRestart().Remove(this, &Singleton::GameManagerOnGameRestart);
    _creation.Forget();
    End(std::move(_instance));
  }

 protected:
  virtual void PostInitialize() {}
  virtual void DestroyImpl() {}

 private:
  static void Create() {
    _creation.Begin(describe::name_of<T>);
    auto made = std::make_unique<T>();
    RestartEvent::OnGameRestart().Add(static_cast<Singleton*>(made.get()), &Singleton::GameManagerOnGameRestart);
    static_cast<Singleton&>(*made).Initialize();
    _instance = std::move(made);
    static_cast<Singleton&>(*_instance).PostInitialize();
    _creation.End();
  }

  static inline std::unique_ptr<T> _instance;
  static inline SingletonCreation _creation;
};

}  // namespace game
