#pragma once
#include "core/config/ResourceAssetLink.h"
#include "core/lifecycle/Singleton.h"
#include "engine/assets/Asset.h"

namespace game {

/// How the program is to run.
class CommonGameConfig : public Asset {
  FIELDS(CommonGameConfig, Asset, MultiTouchEnabled, TargetFrameRate, vSyncCount)
 public:
  bool MultiTouchEnabled = true;
  int TargetFrameRate = 60;
  int vSyncCount = 1;  // 0 does not wait for the display
  bool IsDebug() const { return false; }
};

/// What happens after a player's data is gone.
struct DeletePlayerDataSetup {
  ResourceAssetLink FinalPopup;  // may be empty
  Callback<bool> Callback;       // with the success
};

/// Ends the game, or starts it afresh inside the running program.
class GameManager : public Singleton<GameManager>, public RestartEvent {
 public:
  static constexpr const char* RestartKey = "restart";
  static constexpr const char* DeleteAccountKey = "delete_account";

  CommonGameConfig* GameSetupConfig() const { return _gameSetupConfig; }

  /// Goes back to the loading scene with nothing but what is saved. Waits for the end of a start; ignored while a
  /// restart is under way.
  static Task<> TryRestartGame(Callback<> preRestartCallback = {});
  /// Of this device, of the cloud, and the account itself. When that fails the player keeps the game.
  static Task<> DeletePlayerData(DeletePlayerDataSetup setup);
  /// An upload is under way.
  static bool IsSaving();
  /// Saves nothing.
  static void QuitGame();
  /// The last thing that happens to the game in this process.
  static void ReleaseAll();

  void Initialize() override;

 private:
  Ref<CommonGameConfig> _gameSetupConfig;
};

}  // namespace game
