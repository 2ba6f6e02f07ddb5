#include "flow/LoadingSteps.h"

#include "flow/LoadingGameEntryPoint.h"
#include "flow/LoadingScreens.h"

namespace game {

REGISTER(CommonLoadingStepImpl)
REGISTER(LoadingVerificationImpl)
REGISTER(RestartLoadingVerificationImpl)
REGISTER(DummyLoadingVerificationImpl)
REGISTER(CommonLoadingContainer)
REGISTER(MainLoadingStep)
REGISTER(LoadGameLoadingStep)
REGISTER(LaunchGameLoadingStep)
REGISTER(HideLoadScreenLoadingStep)

LoadingGameEntryPoint& CommonLoadingStepImpl::EntryPoint() const { return Main->LoadingManager(); }

bool RestartLoadingVerificationImpl::IsVerified() const { return RestartEvent::IsRestart(); }

void CommonLoadingContainer::InitializeImpl() {
  for (const auto& step : _steps) step->Initialize(*this);
}
void CommonLoadingContainer::DisposeImpl() {
  for (const auto& step : _steps) step->Dispose();
}
void CommonLoadingContainer::TryHideLoadingScreen() {
  if (auto* step = TryGetStep<LoadScreenLoadingStep>()) step->HideScreen();
}

Task<> MainLoadingStep::ProcessStep() {
  const Signal isLoaded;
  EntryPoint().OnLoadedEvent.Add(this, [isLoaded] { isLoaded.Set(); });
  EntryPoint().StartLoading();
  co_await isLoaded;
}
Task<> LoadGameLoadingStep::ProcessStep() { co_await EntryPoint().LoadGame(); }
Task<> LaunchGameLoadingStep::ProcessStep() { co_await EntryPoint().LaunchGame(); }
Task<> HideLoadScreenLoadingStep::ProcessStep() {
  Main->TryHideLoadingScreen();
  co_return;
}

}  // namespace game
