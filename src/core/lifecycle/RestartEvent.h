#pragma once
#include "core/Engine.h"

namespace game {

/// What the receivers of a restart do at each stage: stop their work, let go of what they hold, forget themselves.
enum class GameRestartState : int32_t { None = 0, Prepare = 1, Disposing = 2, Clear = 3 };
ENUM(GameRestartState, None, Prepare, Disposing, Clear)

/// The signal of a restart inside the running program. `GameManager` raises it; every singleton listens.
class RestartEvent {
 public:
  static Event<GameRestartState>& OnGameRestart();
  /// True from the start of a restart until its last step.
  static bool IsRestart() { return _isRestart; }

 protected:
  static inline bool _isRestart = false;
};

void TellFailure(std::string_view what, std::exception_ptr error);

/// One step of several at the end of something. Its failure must not keep the others from theirs: a restart that ends
/// half-way leaves a game that stands still and no longer saves.
template <class F>
void RunGuarded(std::string_view what, F&& step) {
  try {
    step();
  } catch (...) {
    TellFailure(what, std::current_exception());
  }
}

/// What both kinds of singletons do alike while their one object is made, whatever its class.
class SingletonCreation {
 public:
  /// Complains when what makes the object asks for it.
  void Begin(std::string_view name);
  void End();
  void AddListener(bool isCreated, const Callback<>& callback);
  bool RemoveListener(bool isCreated, const Callback<>& callback);
  void Forget();

 private:
  Event<> _listeners;
  bool _begun = false;
};

/// Managers that exist as soon as somebody asks for them.
struct IInitable {
  virtual ~IInitable() = default;
  virtual void Initialize() = 0;
};
struct IGameInitializeEntity {
  virtual ~IGameInitializeEntity() = default;
  virtual void CreateInitializeEntity() = 0;
};

}  // namespace game
