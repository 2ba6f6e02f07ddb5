#pragma once
#include "core/events/ActionsContainer.h"
#include "core/lifecycle/SingletonBehaviour.h"
#include "core/values/IConditionController.h"

namespace game {

enum class LoopUpdateType : int32_t {
  Default = 0,  // every frame
  Late = 1,     // after the frame's updates
  Fixed = 2,    // every physics step
  None = 3,
};
ENUM(LoopUpdateType, Default, Late, Fixed, None)

/// The heartbeat of the game: turns the engine's calls into events and updater lists that every system subscribes to.
class MainGameBehaviour : public SingletonBehaviourAutoCreate<MainGameBehaviour>, public IConditionController {
  FIELDS(MainGameBehaviour, SingletonBehaviourAutoCreate<MainGameBehaviour>)
 public:
  static constexpr int kOrder = -1000;  // before every other component
  static constexpr float OftenUpdateTime = 1, SometimeUpdateTime = 5, RarelyUpdateTime = 30;

  /// On unscaled time: every 1 s, 5 s and 30 s, all three in the first frame.
  Event<> OftenUpdateEvent;
  Event<> SometimeUpdateEvent;
  Event<> RarelyUpdateEvent;
  Event<> UpdateEvent;
  Event<> FixedUpdateEvent;
  Event<> LateUpdateEvent;
  Event<bool> ApplicationPauseEvent;
  /// On pause, one after the other: the save comes after every other exit hook.
  Event<> ApplicationTryExitEvent;
  /// Also when the player turns to another window.
  Event<> ApplicationTryExitEventForSaving;
  /// He is back at this one.
  Event<> ApplicationReturnEvent;

  /// The lists are walked live: who joins during a walk is part of it.
  void AddUpdater(LoopUpdateType updateType, const Callback<>& callback);
  void RemoveUpdater(LoopUpdateType updateType, const Callback<>& callback);

  /// Raises the three timed events at once, after a jump of the game clock; their countdowns go on.
  void UpdateAll();

  const std::string& UserId() const { return _userId; }
  void SetUserId(std::string id) { _userId = std::move(id); }
  static inline bool IsQuiting = false;

  void OnCreated() override;
  void OnFrame() override;
  void OnPhysicsStep() override;
  void OnLateFrame() override;
  void OnPause(bool paused) override;
  void OnFocus(bool focused) override { focused ? ApplicationReturnEvent() : ApplicationTryExitEventForSaving(); }
  void OnQuit() override { IsQuiting = true; }

 private:
  void OnTaskFailed(std::exception_ptr error);
  bool IsDue(float& countdown, float period) const;

  float _oftenUpdateTime = -1;
  float _sometimeUpdateTime = -1;
  float _rarelyUpdateTime = -1;
  std::string _userId;
  std::array<ActionsContainer<>, 3> _updates;
};

}  // namespace game
