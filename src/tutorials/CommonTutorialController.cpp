#include "tutorials/CommonTutorialController.h"

namespace game {

REGISTER(CommonTutorialController)

void CommonTutorialController::TryCreate() {
  if (std::exchange(_isCreated, true)) return;
  int index = _startAnalyticsIndex;
  for (const auto& ext : _exts) {
    ext->Controller = this;
    ext->AnalyticsStepIndex = index;
    if (ext->IsAnalyticsTutorial()) index += int(ext->Tutorial()->UiInfos.size());
  }
}

void CommonTutorialController::PreInitializeTutorial(const TutorialExtData& data) {
  for (const auto& ext : _exts) ext->PreInitialize(data);
  _state = State::PreInitialized;
}

void CommonTutorialController::InitializeTutorial(const TutorialExtData& data) {
  TryCreate();
  if (_state == State::None) PreInitializeTutorial(data);
  if (_state == State::PreInitialized) {
    for (const auto& ext : _exts) {
      _heard.Hear(ext->OnActivated, this, &CommonTutorialController::ExtActivated);
      ext->Initialize();
    }
    _state = State::Initialized;
  }
  CommonTutorialManager::Instance().RegisterController(*this);
}

void CommonTutorialController::DisposeTutorial() {
  CommonTutorialManager::Instance().UnRegisterController(*this);
  if (_state != State::Initialized) return;
  _heard.End();
  for (const auto& ext : _exts) ext->Dispose();
  _state = State::None;
}

void CommonTutorialController::OnFrame() {
  if (_state != State::Initialized) return;
  for (const auto& ext : _exts) ext->Refresh(Time::Delta());
}

void CommonTutorialController::CompleteAll() {
  for (const auto& ext : _exts)
    if (!ext->IsCompleted()) ext->CompleteAndHide();
}

TutorialExt* CommonTutorialController::TryGetExt(const ClassInfo& type) const {
  const auto found = std::find_if(_exts.begin(), _exts.end(), [&](const auto& ext) { return &ext->Class() == &type; });
  return found == _exts.end() ? nullptr : found->get();
}

}  // namespace game
