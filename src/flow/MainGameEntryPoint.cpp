#include "flow/MainGameEntryPoint.h"

#include "accounts/AuthService.h"
#include "core/config/GameConfigsProvider.h"
#include "developer/panel/MarketingManager.h"
#include "profile/client/Defaults.h"
#include "profile/client/UserProfileService.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(MainGameEntryPoint)

Event<>& MainGameEntryPoint::OnStartEvent() {
  static Event<> event;
  return event;
}

void MainGameEntryPoint::Initialize() {
  GameEntryPointBase::Initialize();
  GameConfigsProvider::Instance().RegisterConfigs(_gameConfigs);
  AnalyticsManager::Instance().RegisterGlobalExt(*this);  // what a tester does while the game loads counts as his, too
}

void MainGameEntryPoint::OnFirstFrame() {
  OnStartEvent().RaiseOnce();
  if (IsCreated()) return;
  // The scene was opened by itself, without the loading scene.
  _isAutoLoad = true;
  Instance().StartLoading({});
}

void MainGameEntryPoint::AddMainSceneLoadingInfo(double seconds) {
  if (_isLogAvailable) AddLoadingData(fmt::format("Main scene loaded for time:{:.5f}", seconds));
}

void MainGameEntryPoint::FinishLoadEntities() {
  GameEntryPointBase::FinishLoadEntities();
  if (_isAutoLoad) GameFinishInitialize();
  AnalyticsManager::Instance().RegisterGlobalExt(AuthService::Instance());
}

void MainGameEntryPoint::FillGlobalParameters(AnalyticsParameters& parameters) {
  parameters.Set(CheaterParam, MarketingManager::IsCreated());
  if (Defaults::UserProfile) parameters.Set(ProfileIdParam, Defaults::UserProfile->UserProfileId());
}

void MainGameEntryPoint::GameFinishInitialize() {
  _isLaunched = true;
  ScreensManager::Instance().SetActiveEventSystem(true);
  SetFirstStart(false);
  LoadStepIndex = 0;
  OnGameFullLoadedEvent();
}

void MainGameEntryPoint::DestroyImpl() { OnStartEvent().Clear(); }

}  // namespace game
