#pragma once
#include "tutorials/CommonTutorialManager.h"

namespace game {

/// What a level or a screen hands to its lessons when it is made; kinds of levels derive their own.
struct TutorialExtData {
  virtual ~TutorialExtData() = default;
};

/// The logic of one lesson: it waits for its conditions, asks to be shown, and then goes from step to step:
///
///   void CalculateStep() override { SetStep(0); }
///   void RefreshTutorialInfoImpl() override { StepInfo(0).Position = _button->GetTransform().Position(); }
class TutorialExt : public Object {
  FIELDS(TutorialExt, Object, _tutorial, _isAnalyticsTutorial)
 public:
  Event<> OnActivated;
  Ref<CommonTutorialController> Controller;
  int AnalyticsStepIndex = 0;  // under which its first step is reported

  CommonTutorialConfig* Tutorial() const { return _tutorial; }
  bool IsAnalyticsTutorial() const { return _isAnalyticsTutorial; }
  /// -1 before the first one.
  int Step() const { return _step; }
  /// Its moment has come, or it was done before.
  bool IsTutorialActivated() const { return _isTutorialActivated; }
  bool IsCompleted() const { return !_isTutorial; }

  // By its controller.
  void PreInitialize(const TutorialExtData& data);
  void Initialize();
  void Refresh(float deltaTime);
  void Dispose();

  void SetStep(int step);
  void CompleteAndHide();
  void CompleteSilent() { CompleteTutorial(false); }
  void CompleteTutorial(bool shouldHide);
  void HideTutorial();
  void ShowTutorial();
  void CompleteStep(int index);
  void RefreshTutorialInfo();

 protected:
  virtual bool CanActivate() const { return _isActivateConditionSuccess; }
  virtual bool IsShowOnActivate() const { return true; }
  virtual bool CanRefreshTutorial() const { return true; }
  virtual void ApplyData(const TutorialExtData&) {}
  virtual void ClearData() {}
  virtual void PreInitializeActiveTutorial() {}
  virtual void InitializeActiveTutorial() {}
  virtual void InitializeCompletedTutorial() {}
  /// The lesson is on the screen: say which step it begins with.
  virtual void CalculateStep() {}
  virtual void RefreshShowedTutorial(float /*deltaTime*/) {}
  /// Each frame and at each step, before the step is shown.
  virtual void RefreshTutorialInfoImpl() {}
  virtual void ProcessComplete() {}
  virtual void SetStepImpl() {}
  // Who overrides these calls the base as well.
  virtual void SubscribeShowed();
  virtual void SubscribeAvailable();
  virtual void ActivateTutorial();
  virtual void DeactivateTutorial();
  virtual void ShowTutorialFinish();

  CommonTutorialMaskPopup* Popup() const { return _popup; }
  CommonTutorialUiInfo& StepInfo(int step) const { return *_tutorial->UiInfos.at(size_t(step)); }
  void ApplyStepInfo();

  Listeners _shown;  // heard while the lesson is on the screen

 private:
  void Tell(std::string_view what) const;
  void TryActivateTutorial();
  void ShowProcess(ShowTutorialResult& request);
  void ActivateConditionsOnRefresh();
  void ShowConditionOnRefresh();
  void CompleteConditionOnRefresh();
  void InstanceOnOnTutorialCanceled(CommonTutorialConfig& config);
  void InstanceOnOnTutorialCompleted(CommonTutorialConfig& config);
  void DisposeAvailableTutorial();
  void DisposeShowed();

  Ref<CommonTutorialConfig> _tutorial;
  bool _isAnalyticsTutorial = true;

  Listeners _available;  // heard until the lesson is done
  Ref<CommonTutorialMaskPopup> _popup;
  int _step = -1;
  bool _isTutorialActivated = false;
  bool _isActivateConditionSuccess = false;
  bool _isTutorial = false;      // not done yet
  bool _isTutorialShow = false;  // on the screen
  bool _isShowAwait = false;     // asked for, but not there yet
  bool _isVisible = true;        // by its showing conditions
};

/// Done the moment its conditions hold: other conditions can ask whether that was ever so.
class ConditionOneTimeTutorExt : public TutorialExt {
  FIELDS(ConditionOneTimeTutorExt, TutorialExt)
 protected:
  void ActivateTutorial() override {
    TutorialExt::ActivateTutorial();
    CompleteAndHide();
  }
};

}  // namespace game
