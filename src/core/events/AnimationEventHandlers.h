#pragma once
#include "core/Engine.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/StateBehaviour.h"

namespace game {

/// Hears the events named `OnEvent` in the clips that its object's animator plays.
class AnimationEventHandler : public Component {
  FIELDS(AnimationEventHandler, Component)
 public:
  /// While locked it passes events by.
  bool IsLocked = false;

  void OnEvent(const std::string& eventKey) {
    if (!IsLocked) EventHandled(eventKey);
  }

 protected:
  virtual void EventHandled(const std::string& /*eventKey*/) {}
};

/// Sends events on to the whole game, under keys of its own.
class AnimationKeysEventHandler : public AnimationEventHandler {
  FIELDS(AnimationKeysEventHandler, AnimationEventHandler, _infos)
 public:
  struct EventInfo {
    VALUE(EventInfo, Key, EventKey)
    std::string Key, EventKey;
  };

 protected:
  void EventHandled(const std::string& eventKey) override;

 private:
  std::vector<EventInfo> _infos;
};

/// Passes events to handlers on other objects.
class AnimationGroupEventHandler : public AnimationEventHandler {
  FIELDS(AnimationGroupEventHandler, AnimationEventHandler, _handlers)
 protected:
  void EventHandled(const std::string& eventKey) override;

 private:
  std::vector<Ref<AnimationEventHandler>> _handlers;
};

/// Tells the whole game that an animator has left the state.
class StateAnimatorListener : public StateBehaviour {
  FIELDS(StateAnimatorListener, StateBehaviour, exitKey)
 public:
  void OnStateLeft(Animator&, const AnimatorStateInfo&) override;

 private:
  std::string exitKey;
};

/// For code that follows a state of one animator: `animator.GetBehaviour<StateMachineCustomBehaviour>()`.
class StateMachineCustomBehaviour : public StateBehaviour {
  FIELDS(StateMachineCustomBehaviour, StateBehaviour)
 public:
  Event<const AnimatorStateInfo&> OnStateEnterEvent;
  Event<> OnStateExitEvent;

  void OnStateEntered(Animator&, const AnimatorStateInfo& info) override { OnStateEnterEvent(info); }
  void OnStateLeft(Animator&, const AnimatorStateInfo&) override { OnStateExitEvent(); }
};

/// Clips of which one is to take the place of the default one by chance.
struct RandomAnimatorClipContainer {
  VALUE(RandomAnimatorClipContainer, DefaultClip, Clips)
  Ref<AnimationClip> DefaultClip;
  std::vector<Ref<AnimationClip>> Clips;
};

}  // namespace game
