#include "screens/actions/MultiStateUiController.h"

#include "resources/spends/SpendMultiButtonStateComponent.h"
#include "screens/CanvasVisualUtils.h"
#include "services/adverts/ui/AdMultiButtonStates.h"
#include "services/purchases/ui/InAppMultiButtonStateComponent.h"

namespace game {

REGISTER(MultiStateUiExt)
REGISTER(MultiStateUiController)

void MultiStateUiController::TryInitialize() {
  if (std::exchange(_isInitialized, true)) return;
  for (const auto& state : _components) state->Create(*this);
  _exts.AddExts(_exts1);
  _exts.Create();
}

void MultiStateUiController::Show() {
  for (const auto& state : _components) state->Initialize();
  _exts.Initialize();
  if (!_currentState) SetCurrentState(_defaultState);
}

void MultiStateUiController::Hide() {
  if (_currentState) {
    if (_isAnalyticsEnabled) _prevAnalytics = _currentState->AnalyticsPrefix();
    _leavingState = std::exchange(_currentState, nullptr);
    _leavingState->Deactivate(true);
  }
  _exts.Dispose();
  for (const auto& state : _components) state->Dispose();
}
void MultiStateUiController::LeaveSight() {
  if (_leavingState) std::exchange(_leavingState, nullptr)->SwitchLook(false);
}

FreeMultiButtonStateComponent* MultiStateUiController::FreeImpl() {
  TryInitialize();
  return TryGetState<FreeMultiButtonStateComponent>();
}
SpendMultiButtonStateComponent* MultiStateUiController::SpendImpl() {
  TryInitialize();
  return TryGetState<SpendMultiButtonStateComponent>();
}
InAppMultiButtonStateComponent* MultiStateUiController::InAppImpl() {
  TryInitialize();
  return TryGetState<InAppMultiButtonStateComponent>();
}
AdMultiButtonStateComponent* MultiStateUiController::AdImpl() {
  TryInitialize();
  return TryGetState<AdMultiButtonStateComponent>();
}

void MultiStateUiController::SetCurrentState(MultiButtonStateComponent* state) {
  TryInitialize();
  if (state == _currentState.Get()) return;
  if (_currentState) {
    if (_isAnalyticsEnabled && !state) _prevAnalytics = _currentState->AnalyticsPrefix();
    _currentState->Deactivate();
  }
  _currentState = state;
  if (!state) return;
  LeaveSight();
  state->Activate();
  OnStateChangedEvent();
}

std::string MultiStateUiController::Purpose() const {
  if (_mainPurpose.empty() || PurposeExt.empty()) return _mainPurpose + PurposeExt;
  return _mainPurpose + "_" + PurposeExt;
}

ResourceChangeInfo MultiStateUiController::ChangeInfo() const {
  return {VisualRoot() ? VisualRoot()->Placement() : "", Purpose(), AnalyticsPrefix()};
}

std::string MultiStateUiController::AnalyticsPrefix() const {
  if (!IsRunning()) return "";
  return _currentState ? _currentState->AnalyticsPrefix() : _prevAnalytics;
}

void MultiStateUiController::StartProcess() {
  _startedWith = AnalyticsPrefix();
  OnStartProcessEvent();
}

void MultiStateUiController::InvokeFullCallback(bool isSuccess, const std::string& key) {
  InvokePreCallback(isSuccess, key);
  InvokeCallback(isSuccess);
}

void MultiStateUiController::InvokePreCallback(bool isSuccess, const std::string& key) {
  InvokeEventKey = key;
  OnPreCallbackEvent(isSuccess);
}

void MultiStateUiController::InvokeCallback(bool isSuccess) {
  const std::string prefix = _startedWith.value_or(AnalyticsPrefix());
  _startedWith.reset();
  if (_isAnalyticsEnabled && VisualRoot())
    CanvasVisualUtils::SendAction(*VisualRoot(), prefix + "_" + Purpose() + (isSuccess ? "_success" : "_failed"));
  isSuccess ? OnSuccessEvent() : OnFailedEvent();
}

}  // namespace game
