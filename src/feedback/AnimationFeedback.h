#pragma once
#include "core/events/AnimationEventHandlers.h"
#include "feedback/EffectSpawner.h"
#include "feedback/GameImpactInfo.h"

namespace game {

/// Lets effects appear at events of the animation.
class AnimationEffectEventHandler : public AnimationEventHandler {
  FIELDS(AnimationEffectEventHandler, AnimationEventHandler, _eventInfos)
 public:
  struct EventInfo {
    VALUE(EventInfo, Key, Effect)
    std::string Key;
    Ref<EffectSpawner> Effect;
  };

 protected:
  void EventHandled(const std::string& eventKey) override;

 private:
  std::vector<EventInfo> _eventInfos;
};

/// Makes events of the animation heard and felt.
class AnimationImpactsEventHandler : public AnimationEventHandler {
  FIELDS(AnimationImpactsEventHandler, AnimationEventHandler, _eventInfos)
 public:
  struct EventInfo {
    VALUE(EventInfo, Key, Impact)
    std::string Key;
    GameImpactInfo Impact;
  };

 protected:
  void EventHandled(const std::string& eventKey) override;

 private:
  std::vector<EventInfo> _eventInfos;
};

/// Lets each step of the animation sound like the ground below it.
class StepsEventHandler : public AnimationEventHandler {
  FIELDS(StepsEventHandler, AnimationEventHandler, _ground)
 protected:
  void EventHandled(const std::string& eventKey) override;

 private:
  LayerMask _ground;
};

/// Tells code that the animation of a surrounding has ended; bound to an event at its end.
class CapsuleEnvironmentAnimatorHandler : public Component {
  FIELDS(CapsuleEnvironmentAnimatorHandler, Component)
 public:
  Event<> OnComplete;
  void Complete() { OnComplete(); }
};

}  // namespace game
