#pragma once
#include <any>

#include "core/lifecycle/Singleton.h"

namespace game {

using EventParameters = std::vector<std::any>;

struct IEventHandler {
  virtual ~IEventHandler() = default;
  virtual void OnEvent(const std::string& key, const EventParameters& parameters) = 0;
};

/// The same for components that are placed in scenes.
class EventHandlerBase : public Component, public IEventHandler {
  FIELDS(EventHandlerBase, Component)
};

/// Carries events from animations, animator states and buttons to whoever listens to their keys.
class EventsManager : public Singleton<EventsManager> {
 public:
  /// With `shouldAutoUnsubscribe` the handler hears of one event only. It may subscribe several times.
  void Subscribe(const std::string& key, IEventHandler& handler, bool shouldAutoUnsubscribe = false);
  /// Takes back the handler's first subscription to the key.
  void Unsubscribe(const std::string& key, const IEventHandler& handler);
  /// Who subscribes or leaves during a send does so for the next one.
  void Send(const std::string& key, const EventParameters& parameters = {});

 private:
  struct EventHandlerInfo {
    Ref<IEventHandler> Handler;
    bool ShouldAutoUnsubscribe = false;
  };
  std::map<std::string, std::vector<EventHandlerInfo>, std::less<>> _handlersDictionary;
};

struct EventKeys {
  static constexpr const char* CommonGameDown = "Common/Game/Down";
  static constexpr const char* CommonGameUp = "Common/Game/Up";
  static constexpr const char* GameDown = "Game/Down";
  static constexpr const char* GameUp = "Game/Up";
  static constexpr const char* MissionsDown = "Missions/Down";
  static constexpr const char* MissionsUp = "Missions/Up";
};

struct AnimationEventKeys {
  static constexpr const char* CommonTransitionAnimationShowed = "CommonTransitionAnimationShowed";
};

struct ConditionUiTypes {
  static constexpr const char* None = "None";
  static constexpr const char* WinsCount = "WinsCount";
  static constexpr const char* BattlesCount = "BattlesCount";
};

}  // namespace game
