/*
 * Takes one lesson from waiting through showing to done. PreInitialize learns from the manager
 * whether the lesson is still to be had, Initialize subscribes and makes the first try, and
 * Refresh tries again until CanActivate holds. By default activation sends a request to the
 * manager, whose callback, ShowProcess, brings the popup and starts the steps. Two sets of
 * listeners split this life: _available ends when the lesson is done, _shown when it is cancelled
 * or disposed of.
 */
#include "tutorials/TutorialExt.h"

#include "screens/conditions/CommonConditionsUtils.h"
#include "tutorials/CommonTutorialController.h"

namespace game {

REGISTER(TutorialExt)
REGISTER(ConditionOneTimeTutorExt)

namespace {

CommonTutorialManager& Manager() { return CommonTutorialManager::Instance(); }

}  // namespace

void TutorialExt::Tell(std::string_view what) const {
  if (Controller && Controller->IsDebug()) log::Info("{} {}", what, Class().name);
}

// ---- Life

void TutorialExt::PreInitialize(const TutorialExtData& data) {
  ApplyData(data);
  _isTutorial = Manager().GetTutorialAvailable(*_tutorial);
  if (_isTutorial && _tutorial->CanInitComplete()) CompleteConditionOnRefresh();
  // Asked a second time because CompleteConditionOnRefresh may just have completed the lesson and
  // cleared _isTutorial.
  if (_isTutorial) PreInitializeActiveTutorial();
}

void TutorialExt::Initialize() {
  _isTutorialActivated = !_isTutorial;
  if (!_isTutorial) return InitializeCompletedTutorial();
  InitializeActiveTutorial();
  SubscribeAvailable();
  ActivateConditionsOnRefresh();
  TryActivateTutorial();
}

void TutorialExt::Refresh(float deltaTime) {
  if (_isTutorial) {
    if (!_isTutorialActivated) {
      TryActivateTutorial();
    } else if (_isShowAwait && IsShowOnActivate() && !CanActivate()) {
      // A request still waiting is withdrawn when its conditions stop holding, and a later Refresh
      // may ask again. Once the lesson is shown, _isShowAwait is false and this branch leaves it
      // alone.
      DeactivateTutorial();
      HideTutorial();
    }
  }
  if (!_isTutorialShow || !CanRefreshTutorial()) return;
  RefreshShowedTutorial(deltaTime);
  RefreshTutorialInfo();
}

void TutorialExt::Dispose() {
  if (_isTutorial) DisposeAvailableTutorial();
  if (_isTutorialShow) DisposeShowed();
  HideTutorial();
  ClearData();
}

void TutorialExt::DisposeAvailableTutorial() {
  _isTutorial = false;
  _available.End();
}

void TutorialExt::DisposeShowed() {
  // With _isTutorialActivated cleared, a cancelled lesson that is not done can be activated again
  // by Refresh.
  _isTutorialActivated = _isTutorialShow = false;
  _step = -1;
  _shown.End();
}

// ---- Its moment

void TutorialExt::TryActivateTutorial() {
  if (_isTutorialActivated || !CanActivate()) return;
  // Set first, so that whatever runs inside ActivateTutorial, handlers of OnActivated included,
  // already finds the lesson activated.
  _isTutorialActivated = true;
  ActivateTutorial();
  Tell("TryActivateTutorial Finish");
}

void TutorialExt::ActivateTutorial() {
  if (IsShowOnActivate()) ShowTutorial();
  OnActivated();
}

void TutorialExt::DeactivateTutorial() {
  Tell("DeactivateTutorial");
  _isTutorialActivated = false;
}

void TutorialExt::ShowTutorial() {
  Tell("ShowTutorial");
  // Set before the request, because the callback may clear it before TryShowTutorial returns; set
  // afterwards, it would stay true on a shown lesson.
  _isShowAwait = true;
  Manager().TryShowTutorial(*_tutorial, {this, &TutorialExt::ShowProcess});
}

void TutorialExt::HideTutorial() {
  Tell("HideTutorial");
  _isShowAwait = false;
  Manager().CancelTutorial(*_tutorial);
}

void TutorialExt::ShowProcess(ShowTutorialResult& request) {
  Tell("ShowProcess");
  _isShowAwait = false;
  _popup = request.Popup;
  ShowTutorialFinish();
}

void TutorialExt::ShowTutorialFinish() {
  SubscribeShowed();
  _isTutorialShow = true;
  CommonConditionsUtils::AddListener(_tutorial->ShowingConditions,
                                     _shown.Listener(this, &TutorialExt::ShowConditionOnRefresh));
  ShowConditionOnRefresh();
  CalculateStep();
}

void TutorialExt::ShowConditionOnRefresh() {
  _isVisible = CommonConditionsUtils::IsConditionsSuccess(_tutorial->ShowingConditions);
  // Scaled to zero rather than closed, so the step and the listeners are kept until the conditions
  // hold again.
  if (_popup) _popup->GetTransform().SetLocalScale(glm::vec3(_isVisible ? 1 : 0));
}

// ---- What it listens to

void TutorialExt::SubscribeAvailable() {
  _available.Hear(Manager().OnTutorialCompleted, this, &TutorialExt::InstanceOnOnTutorialCompleted);
  CommonConditionsUtils::AddListener(_tutorial->ActivateConditions,
                                     _available.Listener(this, &TutorialExt::ActivateConditionsOnRefresh));
}

void TutorialExt::SubscribeShowed() {
  _shown.Hear(Manager().OnTutorialCanceled, this, &TutorialExt::InstanceOnOnTutorialCanceled);
  CommonConditionsUtils::AddListener(_tutorial->InitCompleteConditions,
                                     _shown.Listener(this, &TutorialExt::CompleteConditionOnRefresh));
}

void TutorialExt::ActivateConditionsOnRefresh() {
  _isActivateConditionSuccess = CommonConditionsUtils::IsConditionsSuccess(_tutorial->ActivateConditions);
}

void TutorialExt::CompleteConditionOnRefresh() {
  if (CommonConditionsUtils::IsConditionsSuccess(_tutorial->InitCompleteConditions)) CompleteAndHide();
}

void TutorialExt::InstanceOnOnTutorialCanceled(CommonTutorialConfig& config) {
  if (&config == _tutorial) DisposeShowed();
}

void TutorialExt::InstanceOnOnTutorialCompleted(CommonTutorialConfig& config) {
  if (&config != _tutorial) return;
  Tell("InstanceOnOnTutorialCompleted");
  DisposeAvailableTutorial();
  if (_isTutorialShow) ProcessComplete();
}

// ---- Steps

void TutorialExt::SetStep(int step) {
  _step = step;
  // Moving on completes the step before the new one: SetStep(0) completes nothing, SetStep(1)
  // completes 0, and a jump from 0 to 3 completes only 2. The last step is left to
  // CompleteAndHide.
  if (step > 0) CompleteStep(step - 1);
  SetStepImpl();
  RefreshTutorialInfo();
}

void TutorialExt::CompleteStep(int index) {
  Tell(fmt::format("CompleteStep {}", index));
  Manager().TrySendCompleteStepEvent(*this, index);
}

void TutorialExt::RefreshTutorialInfo() {
  RefreshTutorialInfoImpl();
  ApplyStepInfo();
}

void TutorialExt::ApplyStepInfo() {
  if (!_popup || !_isTutorialShow || !_isVisible) return;  // nothing can be placed on what has no size
  // Checked before the cast, as -1 would turn into a huge index; a step without an entry gets
  // EmptyInfo.
  const bool isStep = ListUtills::IsIndexCorrect(_tutorial->UiInfos, _step);
  _popup->RefreshStepInfo(isStep ? *_tutorial->UiInfos[size_t(_step)] : *_tutorial->EmptyInfo);
}

void TutorialExt::CompleteAndHide() {
  Tell("CompleteAndHide");
  CompleteStep(_step);
  CompleteTutorial(true);
}

void TutorialExt::CompleteTutorial(bool shouldHide) {
  Tell("CompleteTutorial");
  // Cleared before the manager is told, so handlers of its completion event already see
  // IsCompleted as true.
  _isTutorial = false;
  Manager().CompleteTutorial(*_tutorial, shouldHide);
}

}  // namespace game
