#include "tutorials/CommonTutorialManager.h"

#include "analytics/AnalyticsManager.h"
#include "core/save/CorvanelSave.h"
#include "profile/StatisticsData.h"
#include "screens/ScreensManager.h"
#include "tutorials/CommonTutorialController.h"

namespace game {

REGISTER(CommonTutorialManagerSaveData)

namespace {

struct CommonTutorialShowInfo : PopupShowInfo, ICommonTutorialShowInfo {
  explicit CommonTutorialShowInfo(CommonTutorialConfig& config) : _config(&config) {}
  CommonTutorialConfig* TutorialConfig() const override { return _config; }

 private:
  Ref<CommonTutorialConfig> _config;
};

}  // namespace

TutorialActivateOrCompleteListener::TutorialActivateOrCompleteListener(CommonTutorialManager& manager,
                                                                       CommonTutorialConfig& config)
    : _config(&config) {
  _isSuccess = !manager.GetTutorialAvailable(config) || manager.IsCurrent(config);
  if (_isSuccess) return;
  manager.OnTutorialStarted.Add(this, &TutorialActivateOrCompleteListener::TellOf);
  manager.OnTutorialCompleted.Add(this, &TutorialActivateOrCompleteListener::TellOf);
}

void TutorialActivateOrCompleteListener::TellOf(CommonTutorialConfig& config) {
  if (&config == _config) SetSuccess(true);
}

void TutorialActivateOrCompleteListener::SetSuccess(bool value) {
  _isSuccess = value;
  Refresh();
}

void CommonTutorialManager::Initialize() {
  _data = CorvanelSave::Instance().GetData<CommonTutorialManagerSaveData>();
  if (!_data) _data = &_unsavedData;
  _analyticsSaveData = CorvanelSave::Instance().GetData<AnalyticsSaveData>();
  OnTutorialCompleted.Add(this, &CommonTutorialManager::TellCompleted);
}

// ---- Requests

bool CommonTutorialManager::TryShowTutorial(CommonTutorialConfig& config,
                                            const Callback<ShowTutorialResult&>& showCallback) {
  if (!GetTutorialAvailable(config) || config.UiInfos.empty()) return false;
  auto request = std::make_unique<ShowTutorialResult>();
  request->Config = &config;
  request->Callback = showCallback;
  Place(std::move(request));
  return true;
}

void CommonTutorialManager::Place(Request request) {
  while (_currentTutorial) {
    CommonTutorialConfig& shown = *_currentTutorial->Config;
    if (shown.Type != CommonTutorialType::Skippable) return Queue(std::move(request));
    if (_currentTutorial->Popup) _currentTutorial->Popup->OnHide.Remove(this, &CommonTutorialManager::PopupHidden);
    CompleteTutorial(shown, true);
    FinishTutorial();
  }
  if (_currentAwaitShow) return Queue(std::move(request));
  ShowTutorial(std::move(request));
}

void CommonTutorialManager::Queue(Request request) {
  for (size_t i = _awaits.size(); i-- > 0;)
    if (i < _awaits.size() && _awaits[i]->Config->Type == CommonTutorialType::Skippable)
      CompleteTutorial(*_awaits[i]->Config, true);
  _awaits.push_back(std::move(request));
}

void CommonTutorialManager::ShowTutorial(Request request) {
  ShowTutorialResult& shown = *request;
  _currentAwaitShow = std::move(request);
  if (TutorialShowImpl* impl = shown.Config->ShowImpl.get())
    impl->Show(shown);
  else
    ProcessShowTutorial(shown);
}

void CommonTutorialManager::ProcessShowTutorial(ShowTutorialResult& request) {
  if (_currentAwaitShow.get() != &request) return;  // it was cancelled meanwhile
  _currentTutorial = std::move(_currentAwaitShow);
  CommonTutorialConfig& config = *request.Config;
  _data->CanSendTutorialStartEvent[config.Key] = false;
  IsTutorialInProgress.SetValue(true);

  ScreensManager& screens = ScreensManager::Instance();
  auto* popup = config.Popup.IsEmpty() ? screens.GetScreen<CommonTutorialMaskPopup>()
                                       : screens.GetScreen<CommonTutorialMaskPopup>(config.Popup);
  request.Popup = popup;
  if (!popup) return FinishTutorial();
  popup->CompleteHide();  // that of the lesson before must not end this one
  screens.ShowPopup(popup, std::make_shared<CommonTutorialShowInfo>(config));
  popup->OnHide.Add(this, &CommonTutorialManager::PopupHidden);
  const auto callback = std::exchange(request.Callback, {});
  OnTutorialStarted(config);
  callback(request);
}

void CommonTutorialManager::CompleteTutorial(CommonTutorialConfig& config, bool shouldHide) {
  _data->CanSendTutorialCompleteEvent[config.Key] = false;
  SetTutorialAvailable(config, false);
  OnTutorialCompleted(config);
  if (shouldHide) CancelTutorial(config);
}

void CommonTutorialManager::CancelTutorial(CommonTutorialConfig& config) {
  std::erase_if(_awaits, [&](const Request& request) { return request->Config == &config; });
  if (IsCurrent(config)) {
    ScreensManager::Instance().HidePopup(_currentTutorial->Popup);
    OnTutorialCanceled(config);
  }
  if (_currentAwaitShow && _currentAwaitShow->Config == &config) {
    if (config.ShowImpl) config.ShowImpl->Cancel(*_currentAwaitShow);
    _currentAwaitShow.reset();
    FinishTutorial();
  }
}

void CommonTutorialManager::FinishTutorial() {
  if (_currentTutorial) {
    _currentTutorial->CompleteWaiter->Complete();
    IsTutorialInProgress.SetValue(false);
    End(std::move(_currentTutorial));
  }
  if (_awaits.empty() || _currentTutorial || _currentAwaitShow) return;
  Request next = std::move(_awaits.front());
  _awaits.erase(_awaits.begin());
  ShowTutorial(std::move(next));
}

// ---- What is known of lessons

bool CommonTutorialManager::GetTutorialAvailable(const CommonTutorialConfig& config) {
  return _data->CanShowTutorial.GetValueSave(config.Key, true);
}
void CommonTutorialManager::SetTutorialAvailable(const CommonTutorialConfig& config, bool value) {
  _data->CanShowTutorial[config.Key] = value;
}

bool CommonTutorialManager::IsCurrent(const CommonTutorialConfig& config) const {
  return _currentTutorial && _currentTutorial->Config == &config;
}

TutorialActivateOrCompleteListener& CommonTutorialManager::ActivateOrCompleteListener(CommonTutorialConfig& config) {
  auto& listener = _activateOrCompleteListeners[config.Key];
  if (!listener) listener = std::make_unique<TutorialActivateOrCompleteListener>(*this, config);
  return *listener;
}

void CommonTutorialManager::RegisterController(CommonTutorialController& controller) {
  _controllers.push_back(&controller);
  ActivateListener.Refresh();
}
void CommonTutorialManager::UnRegisterController(CommonTutorialController& controller) {
  std::erase(_controllers, &controller);
  ActivateListener.Refresh();
}

TutorialExt* CommonTutorialManager::TryGetExt(const ClassInfo& tutorialType) const {
  for (const CommonTutorialController* controller : _controllers)
    if (TutorialExt* ext = controller ? controller->TryGetExt(tutorialType) : nullptr) return ext;
  return nullptr;
}

void CommonTutorialManager::TrySendCompleteStepEvent(const TutorialExt& ext, int index) {
  const auto& steps = ext.Tutorial()->UiInfos;
  if (!ext.IsAnalyticsTutorial() || !ListUtills::IsIndexCorrect(steps, index)) return;
  const std::string& name = steps[size_t(index)]->AnalyticsName;
  if (!_analyticsSaveData || !_analyticsSaveData->TrySend(name)) return;
  AnalyticsManager& analytics = AnalyticsManager::Instance();
  analytics.SendEvent(StepEvent, {{StepNameParam, fmt::format("{:02}_{}", index + ext.AnalyticsStepIndex, name)}},
                      AnalyticsType::CustomEvents);
  analytics.ForceSendAllEvents();
}

}  // namespace game
