#pragma once
#include "core/loading/SequentialExecutor.h"
#include "core/time/Waits.h"

namespace game {

class CommonTutorialConfig;
class CommonTutorialMaskPopup;

/// One request for a lesson.
class ShowTutorialResult : public Object {
 public:
  Ref<CommonTutorialMaskPopup> Popup;  // once it is shown
  Ref<CommonTutorialConfig> Config;
  engine::Callback<ShowTutorialResult&> Callback;                                               // when it begins
  const std::shared_ptr<WaitForComplete> CompleteWaiter = std::make_shared<WaitForComplete>();  // until it has ended
};

/// Decides when a lesson that may begin does begin.
class TutorialShowImpl : public Object {
  FIELDS(TutorialShowImpl, Object)
 public:
  virtual void Show(ShowTutorialResult& result) = 0;
  virtual void Cancel(ShowTutorialResult& result) = 0;
};

class DefaultTutorialShowImpl : public TutorialShowImpl {
  FIELDS(DefaultTutorialShowImpl, TutorialShowImpl)
 public:
  void Show(ShowTutorialResult& result) override;
  void Cancel(ShowTutorialResult&) override {}
};

/// A place in a sequence, which goes on when the lesson has ended.
class ShowTutorialResultSequentialExecutor : public SequentialExecutorImpl {
 public:
  Ref<ShowTutorialResult> TutorialResult;
  Task<> ProcessRoutine() override;
};

/// Takes its turn among other things that want to be shown, such as offers.
class SequenceTutorialShowImpl : public TutorialShowImpl {
  FIELDS(SequenceTutorialShowImpl, TutorialShowImpl, ShowIndex, SequenceOwner)
 public:
  void Show(ShowTutorialResult& result) override;
  void Cancel(ShowTutorialResult& result) override;

 private:
  int32_t ShowIndex = -1;
  Needed<CommonSequentialOwner> SequenceOwner;
  ShowTutorialResultSequentialExecutor _showExecutor;
};

}  // namespace game
