#pragma once
#include "characters/bots/BotStateLinks.h"
#include "core/events/Listeners.h"

namespace game {

/// Leads an opponent through the graph of his states. Until his level starts he stays in the first one.
class BotStateTransitionController : public Component {
  FIELDS(BotStateTransitionController, Component, _character, _startLink, _settings)
 public:
  BotStateBase* CurrentState() const { return _currentState; }

  /// `startsWithLevel`: else somebody else enables it.
  void Initialize(bool startsWithLevel = true);
  void Dispose();

  void OnFrame() override;

 private:
  void AddState(BotStateLinkBase& link);
  void ChangeState(BotStateLinkBase& link);
  void LevelStarted() { SetEnabled(true); }

  Ref<Character> _character;
  Ref<BotStateLinkBase> _startLink;
  std::vector<Ref<BotStateSettingsBase>> _settings;

  std::map<const BotStateLinkBase*, std::unique_ptr<BotStateBase>> _states;
  Ref<BotStateBase> _currentState;
  Listeners _heard;
};

}  // namespace game
