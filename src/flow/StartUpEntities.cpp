#include "flow/StartUpEntities.h"

#include "accounts/AuthService.h"
#include "accounts/DeletedAccount.h"
#include "accounts/consent/UserConsentManager.h"
#include "accounts/identity/ApplicationIdentity.h"
#include "analytics/AnalyticsManager.h"
#include "core/config/GameContainer.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "core/time/TimeManager.h"
#include "engine/input/Input.h"
#include "engine/platform/App.h"
#include "flow/ConfigCacheManager.h"
#include "flow/GameManager.h"
#include "flow/NewerGame.h"
#include "flow/NotSavedWarning.h"
#include "levels/locations/CommonLevelInfo.h"
#include "levels/provider/LevelsManager.h"
#include "meta/chests/ChestRoomManager.h"
#include "meta/shop/ShopGameStateEntity.h"
#include "modes/daily/DailyEventsManager.h"
#include "profile/SessionManager.h"
#include "profile/StatisticsManager.h"
#include "resources/currencies/Currencies.h"
#include "screens/MenuScreen.h"
#include "screens/ScreensManager.h"
#include "screens/toasts/ToastManager.h"
#include "services/NetworkManager.h"
#include "services/links/DeepLinkHandler.h"
#include "services/providers/AppsflyerProvider.h"
#include "services/providers/PluginsProviderManager.h"
#include "services/purchases/InAppManager.h"
#include "services/rate/RateManager.h"

namespace game {

REGISTER(ServicesGameInitializeEntity)
REGISTER(VelorConsentFlowInitializeEntity)
REGISTER(CommonStartGameInitializeEntity)
REGISTER(LocalGameInitializeEntity)

Task<> ServicesGameInitializeEntity::Load() {
  AppsflyerProvider::OnDeepLinkFetch().Add(this,
                                           [](const std::string& link) { DeepLinkHandler::Instance().Open(link); });
  PluginsProviderManager::Instance().Load();
  co_await AuthService::Instance().LoadingAwait();
  if (CorvanelSave::IsCreated()) log::Error("Saves used before initialization");
  NotSavedWarning::Instance().DummyCall();
  NewerGame::Instance().DummyCall();
  co_await CorvanelSave::Instance().LoadingAwait();
  AnalyticsManager::Instance().DummyCall();
  co_await GameInitializeEntityBase::Load();
}

Task<> VelorConsentFlowInitializeEntity::Load() {
  DeletedAccount::FinishDeletionHere();  // a new player is also asked for his consent
  const Signal isFinished;
  UserConsentManager::Instance().StartFlow({this, [isFinished] { isFinished.Set(); }}, false);
  co_await isFinished;
  const OperationResult identity = co_await ApplicationIdentity::RequestAsync();
  MainGameBehaviour::Instance().SetUserId(identity.Result);
  log::Info("{}", identity.Result);
  co_await GameInitializeEntityBase::Load();
}

Task<> CommonStartGameInitializeEntity::Load() {
  if (const CommonGameConfig* config = GameManager::Instance().GameSetupConfig()) {
    Input::SetMultitouch(config->MultiTouchEnabled);
    App::SetTargetFrameRate(config->TargetFrameRate);
    App::SetVerticalSync(config->vSyncCount);
  }
  InAppManager::Instance().DummyCall();
  TimeManager::Instance().DummyCall();
  LevelsManager::Instance().DummyCall();
  NetworkManager::Instance().DummyCall();
  StatisticsManager::Instance().DummyCall();
  SessionManager::Instance().DummyCall();
  GameStateManager::Instance().DummyCall();
  GameContainer::Instance().DummyCall();
  CoinsCurrencyHandler::Instance().DummyCall();
  ToastManager::Instance().DummyCall();
  ScreensManager::Instance().DummyCall();
  ScreensManager::Instance().SetActiveEventSystem(false);  // until the launch
  RateManager::Instance().DummyCall();
  ConfigCacheManager::Instance().DummyCall();
  co_await GameInitializeEntityBase::Load();
}

Task<> LocalGameInitializeEntity::Load() {
  DailyEventsManager::Instance().DummyCall();
  CharacterShopGameStateEntity::Instance().DummyCall();
  WeaponShopGameStateEntity::Instance().DummyCall();
  ChestRoomManager::Instance().DummyCall();  // gives back the keys of a visit that was cut off
  // What takes long gets frames of its own: the loading picture must not stand still.
  co_await NextFrame();
  LevelProvider& levels = LevelsManager::Instance().Provider();
  levels.RefreshLevelInfo();
  if (CommonLevelInfo* next = levels.CurrentLevelInfo()) co_await next->LoadAsync();
  co_await NextFrame();
  ScreensManager::Instance().GetScreen<MenuScreen>();
  co_await NextFrame();
  GameStateManager::Instance().SetState(GameState::Menu);
  co_await GameInitializeEntityBase::Load();
}

}  // namespace game
