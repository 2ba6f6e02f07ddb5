#include "characters/bots/BotStateTransitionController.h"

#include "characters/Character.h"
#include "characters/behaviour/EnemyImplementationBase.h"
#include "levels/fights/LevelBase.h"

namespace game {

REGISTER(BotStateLinkBase)
REGISTER(BotStateSettingsBase)
REGISTER(BotStateTransitionController)

void BotStateTransitionController::Initialize(bool startsWithLevel) {
  SetEnabled(false);
  _states.clear();
  AddState(*_startLink);
  ChangeState(*_startLink);
  if (startsWithLevel)
    _heard.Hear(_character->Level()->OnLevelStarted, this, &BotStateTransitionController::LevelStarted);
}

void BotStateTransitionController::Dispose() {
  _heard.End();
  if (_currentState) _currentState->Dispose();
  SetEnabled(false);
}

void BotStateTransitionController::AddState(BotStateLinkBase& link) {
  auto& state = _states[&link];
  if (state) return;
  state = link.Implementation();
  state->Link = &link;
  state->Character = _character;
  state->EnemyImplementation = dynamic_cast<EnemyImplementationBase*>(_character->CharacterImplementation());
  const BotStateBase& made = *state;
  const std::type_index type = typeid(made);
  const auto settings = std::find_if(_settings.begin(), _settings.end(),
                                     [&](const auto& one) { return one && one->StateType() == type; });
  if (settings != _settings.end()) state->Settings = *settings;
  state->Create();
  for (BotStateLinkBase* next : link.NextLinks)
    if (next) AddState(*next);
}

void BotStateTransitionController::ChangeState(BotStateLinkBase& link) {
  if (_currentState) {
    _currentState->StateExit();
    _currentState->Dispose();
  }
  _currentState = _states.at(&link).get();
  _currentState->Initialize();
  _currentState->StateEntry();
}

void BotStateTransitionController::OnFrame() {
  if (!_currentState) return;
  const bool canExit = _currentState->CanExit();
  for (BotStateLinkBase* next : _currentState->Link->NextLinks)
    if (next && (canExit || next->CanEntryInAnyTime) && _states.at(next)->CanEntry()) return ChangeState(*next);
  _currentState->UpdateState(Time::Delta());
}

}  // namespace game
