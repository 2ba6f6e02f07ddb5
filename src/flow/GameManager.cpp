/*
 * Restarts the game in place, deletes a player's data and ends the program. A restart saves, stops
 * what is running, loads the loading scene and releases the old managers one frame later through
 * the OnGameRestart states. ReleaseAll raises the same releasing states without a new start.
 */
#include "flow/GameManager.h"

#include "accounts/AuthService.h"
#include "accounts/DeletedAccount.h"
#include "audio/AudioSystemManager.h"
#include "core/config/GameConfigsProvider.h"
#include "core/loading/BuildScenes.h"
#include "core/save/CorvanelSave.h"
#include "core/time/DelayManager.h"
#include "core/time/TimeManager.h"
#include "engine/platform/App.h"
#include "flow/LoadingGameEntryPoint.h"
#include "screens/ScreensManager.h"
#include "ui/pointer/ButtonListeners.h"
#include "ui/pointer/GameInputModule.h"

namespace game {

REGISTER(CommonGameConfig)

void GameManager::Initialize() { _gameSetupConfig = GameConfigsProvider::Instance().GetConfig<CommonGameConfig>(); }

// Its own manager is released half-way, so this touches no instance of it.
Task<> GameManager::TryRestartGame(Callback<> preRestartCallback) {
  if (!IsCreated()) co_return;
  // A start that is still under way would go on beside the new one, and neither would come to its end.
  while (LoadingGameEntryPoint::IsCreated()) co_await NextFrame();
  // Looked at after the wait, not before: several callers may have waited together, and the first
  // to go on sets the flag that sends the others away.
  if (_isRestart) co_return;
  _isRestart = true;
  // Has to come before the next line, which makes saving unavailable under the restart key.
  CorvanelSave::Instance().SaveAllForce(SaveType::FileSystem);
  CorvanelSave::Instance().IsSaveAvailable.SetValue(RestartKey, false);
  preRestartCallback();
  TimeManager::Instance().SetZeroImmediate(RestartKey);
  Tween::KillAll();
  if (AudioSystemManager::IsCreated()) AudioSystemManager::Instance().ResetAllEffects();
  DelayManager::Instance().StopAll();
  // Raised while the old scene is still there; Disposing and Clear follow a frame later.
  OnGameRestart()(GameRestartState::Prepare);
  Scenes::Load(BuildScenes::Path(BuildScenes::Loading));
  co_await NextFrame();
  // The new loading scene has begun in this frame; its first step waits until the old managers are gone.
  DelayManager::Instance().StopAll();
  OnGameRestart()(GameRestartState::Disposing);
  OnGameRestart()(GameRestartState::Clear);
  // Drops the listeners of this run, so that the next restart does not call managers that are
  // gone.
  OnGameRestart().Clear();
  ButtonPointerListener::GameRestart();
  GameInputModule::GameRestart();
  Tween::KillAll();
  Time::SetScale(1);
  _isRestart = false;
}

Task<> GameManager::DeletePlayerData(DeletePlayerDataSetup setup) {
  ScreensManager::Instance().BlockUi(DeleteAccountKey);
  CorvanelSave& save = CorvanelSave::Instance();
  bool success = true;
  try {
    DeletedAccount::BeginDeletion();
    save.IsSaveAvailable.SetValue(DeleteAccountKey, false);
    // When this throws, the account has not been touched yet. The second clearing, after the
    // account is gone, takes what was stored in between.
    co_await save.ClearAllData();
    co_await AuthService::Instance().DeleteAccount();
    co_await save.ClearAllData();
  } catch (const std::exception& error) {
    success = false;
    log::Error("Delete account failed. {}", error.what());
    save.RestoreClearedData();
  }
  DeletedAccount::EndDeletion();
  // The popup below needs the interface unblocked, or the player could not close it.
  ScreensManager::Instance().UnBlockUi(DeleteAccountKey);
  if (success && !setup.FinalPopup.IsEmpty())
    if (PopupBase* popup = ScreensManager::Instance().ShowPopup(setup.FinalPopup)) {
      const Signal isHidden;
      popup->OnHide.Add(popup, [isHidden] { isHidden.Set(); });
      // The callback waits until the popup is hidden. After a failure, or without a popup, it
      // comes at once.
      co_await isHidden;
    }
  setup.Callback(success);
}

bool GameManager::IsSaving() { return CorvanelSave::IsCreated() && CorvanelSave::Instance().IsUploading(); }
void GameManager::QuitGame() { App::Quit(); }

void GameManager::ReleaseAll() {
  OnGameRestart()(GameRestartState::Disposing);
  OnGameRestart()(GameRestartState::Clear);
  OnGameRestart().Clear();
}

}  // namespace game
