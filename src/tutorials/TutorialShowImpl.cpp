/*
 * Begins a requested lesson at once, or holds it for its turn in a sequence; either way
 * ProcessShowTutorial of the manager does the showing.
 */
#include "tutorials/TutorialShowImpl.h"

#include "tutorials/CommonTutorialManager.h"

namespace game {

REGISTER(TutorialShowImpl)
REGISTER(DefaultTutorialShowImpl)
REGISTER(SequenceTutorialShowImpl)

void DefaultTutorialShowImpl::Show(ShowTutorialResult& result) {
  CommonTutorialManager::Instance().ProcessShowTutorial(result);
}

Task<> ShowTutorialResultSequentialExecutor::ProcessRoutine() {
  if (!TutorialResult) co_return;
  // The shared pointer is copied so that the waiter outlives the request, which may be gone before
  // the wait ends.
  const auto waiter = TutorialResult->CompleteWaiter;
  CommonTutorialManager::Instance().ProcessShowTutorial(*TutorialResult);
  co_await WaitFor(waiter);
}

void SequenceTutorialShowImpl::Show(ShowTutorialResult& result) {
  _showExecutor.TutorialResult = &result;
  SequenceOwner->GetSequentialLauncher()->Add(_showExecutor, ShowIndex);
}

void SequenceTutorialShowImpl::Cancel(ShowTutorialResult&) {
  SequenceOwner->GetSequentialLauncher()->Cancel(_showExecutor);
}

}  // namespace game
