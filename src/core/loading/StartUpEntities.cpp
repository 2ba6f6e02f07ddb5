#include "core/loading/StartUpEntities.h"

#include "accounts/AuthService.h"
#include "core/config/ConfigCacheManager.h"
#include "core/config/GameContainer.h"
#include "core/lifecycle/GameManager.h"
#include "core/loop/NetworkManager.h"
#include "core/loop/SessionManager.h"
#include "core/loop/TimeManager.h"
#include "core/save/CorvanelSave.h"
#include "core/save/StatisticsManager.h"
#include "core/states/GameStateManager.h"
#include "engine/input/Input.h"
#include "engine/platform/App.h"
#include "levels/LevelProvider.h"
#include "screens/ScreensManager.h"
#include "screens/toasts/ToastManager.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/providers/PluginsProviderManager.h"

namespace game {

REGISTER(ServicesGameInitializeEntity)
REGISTER(CommonStartGameInitializeEntity)
REGISTER(LocalGameInitializeEntity)

Task<> ServicesGameInitializeEntity::Load() {
  PluginsProviderManager::Instance().Load();
  co_await AuthService::Instance().LoadingAwait();
  if (CorvanelSave::IsCreated()) log::Error("Saves used before initialization");
  co_await CorvanelSave::Instance().LoadingAwait();
  AnalyticsManager::Instance().DummyCall();
  co_await GameInitializeEntityBase::Load();
}

Task<> CommonStartGameInitializeEntity::Load() {
  if (const CommonGameConfig* config = GameManager::Instance().GameSetupConfig()) {
    App::SetTargetFrameRate(config->TargetFrameRate);
    App::SetVerticalSync(config->vSyncCount);
  }
  TimeManager::Instance().DummyCall();
  LevelsManager::Instance().DummyCall();
  NetworkManager::Instance().DummyCall();
  StatisticsManager::Instance().DummyCall();
  SessionManager::Instance().DummyCall();
  GameStateManager::Instance().DummyCall();
  GameContainer::Instance().DummyCall();
  ToastManager::Instance().DummyCall();
  ScreensManager::Instance().DummyCall();
  ScreensManager::Instance().SetActiveEventSystem(false);  // until the launch
  ConfigCacheManager::Instance().DummyCall();
  co_await GameInitializeEntityBase::Load();
}

Task<> LocalGameInitializeEntity::Load() {
  GameStateManager::Instance().SetState(GameState::Menu);
  co_await GameInitializeEntityBase::Load();
}

}  // namespace game
