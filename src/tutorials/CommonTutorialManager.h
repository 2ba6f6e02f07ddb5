#pragma once
#include "core/collections/SafeDictionary.h"
#include "core/save/CorvanelSaveData.h"
#include "core/values/ConditionListener.h"
#include "tutorials/CommonTutorialConfig.h"

namespace game {

class AnalyticsSaveData;
class CommonTutorialController;
class CommonTutorialManager;
class TutorialExt;

/// Which lessons the player has had, by their keys.
class CommonTutorialManagerSaveData : public CorvanelSaveData {
  FIELDS(CommonTutorialManagerSaveData, CorvanelSaveData, CanShowTutorial, CanSendTutorialStartEvent,
         CanSendTutorialCompleteEvent)
 public:
  SafeDictionary<std::string, bool> CanShowTutorial;
  SafeDictionary<std::string, bool> CanSendTutorialStartEvent;
  SafeDictionary<std::string, bool> CanSendTutorialCompleteEvent;
};

/// For conditions that look at lessons: speaks up when an answer may have changed.
class TutorialListener : public ConditionListener {};

/// Knows whether one lesson is or was shown, or is done.
class TutorialActivateOrCompleteListener : public TutorialListener {
 public:
  TutorialActivateOrCompleteListener(CommonTutorialManager& manager, CommonTutorialConfig& config);
  bool IsSuccess() const { return _isSuccess; }
  void SetSuccess(bool value);

 private:
  void TellOf(CommonTutorialConfig& config);

  Ref<CommonTutorialConfig> _config;
  bool _isSuccess = false;
};

/// Shows lessons, one at a time, and remembers which are done. Their logic asks for them:
///
///   CommonTutorialManager::Instance().TryShowTutorial(config, {this, &Lesson::Begun});
class CommonTutorialManager : public Singleton<CommonTutorialManager> {
 public:
  static constexpr const char* StepEvent = "tutorial";
  static constexpr const char* StepNameParam = "step_name";

  Event<CommonTutorialConfig&> OnTutorialCanceled;
  Event<CommonTutorialConfig&> OnTutorialCompleted;
  Event<CommonTutorialConfig&> OnTutorialStarted;

  ChangeableValue<bool> IsTutorialInProgress;
  TutorialListener CompleteListener;
  /// A lesson began to wait for its moment, or its place in the game came or went.
  TutorialListener ActivateListener;
  TutorialActivateOrCompleteListener& ActivateOrCompleteListener(CommonTutorialConfig& config);

  /// False when the player has had it. Else it is shown now or later, and the callback then hears of it. One that may
  /// be skipped makes room; others are waited for.
  bool TryShowTutorial(CommonTutorialConfig& config, const Callback<ShowTutorialResult&>& showCallback);
  void ProcessShowTutorial(ShowTutorialResult& request);
  /// The player has had it for good. One that waits stays in the queue unless it is to be hidden.
  void CompleteTutorial(CommonTutorialConfig& config, bool shouldHide);
  /// Gone for now, shown or waiting.
  void CancelTutorial(CommonTutorialConfig& config);
  void FinishTutorial();

  bool GetTutorialAvailable(const CommonTutorialConfig& config);
  void SetTutorialAvailable(const CommonTutorialConfig& config, bool value);
  bool IsCurrent(const CommonTutorialConfig& config) const;

  void RegisterController(CommonTutorialController& controller);
  void UnRegisterController(CommonTutorialController& controller);
  /// Of exactly this class, in any place that is there now.
  TutorialExt* TryGetExt(const ClassInfo& tutorialType) const;

  /// Once in a player's life for each step.
  void TrySendCompleteStepEvent(const TutorialExt& ext, int index);

  void Initialize() override;

 private:
  using Request = std::unique_ptr<ShowTutorialResult>;

  void Place(Request request);
  void Queue(Request request);
  void ShowTutorial(Request request);
  void PopupHidden() { FinishTutorial(); }
  void TellCompleted(CommonTutorialConfig&) { CompleteListener.Refresh(); }

  Ref<CommonTutorialManagerSaveData> _data;
  Ref<AnalyticsSaveData> _analyticsSaveData;
  CommonTutorialManagerSaveData _unsavedData;  // where nothing is saved, as in a gallery
  Request _currentAwaitShow;                   // its moment is up to somebody else
  Request _currentTutorial;
  std::vector<Request> _awaits;
  std::vector<Ref<CommonTutorialController>> _controllers;
  std::map<std::string, std::unique_ptr<TutorialActivateOrCompleteListener>> _activateOrCompleteListeners;
};

}  // namespace game
