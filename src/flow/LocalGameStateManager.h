#pragma once
#include "core/states/GameStateManager.h"
#include "levels/locations/CommonLocationInfo.h"

namespace game {

/// The game's own changes of state: menu, lobby, a level being played.
class LocalGameStateManager : public GameStateManager {
  FIELDS(LocalGameStateManager, GameStateManager)
 public:
  /// What the next level shall be; none for the player's own. Both are forgotten in the menu and in the lobby.
  Ref<CommonLocationInfo> CreateLocationInfo;
  Ref<CommonLevelInfo> CreateLevelInfo;
  /// The last main place: menu or lobby.
  GameState CurrentMainState() const { return _currentMainState; }

  using GameStateManager::ShowTransition;
  void ShowTransition(GameState nextState, const Callback<>& preShowCallback, const Callback<>& showCallback) override;
  bool IsInTransition() const override;
  void CreateLevel();
  // With a new level behind them.
  void ToMenuFull();
  void ToArenaFull();
  /// The camera of the current level, if it can be switched.
  void SwitchLevelActivity(bool isActive);
  /// For developers who add it to the frame: the Z key wins all skins that a bar can lead to.
  void CollectProgressSkinsOnKey();

  void Initialize() override;

 private:
  void ToMenuAwake();
  Task<> Offer();
  void ToMenuBase();
  void ToArenaBase();
  void ToGame();
  void EnterMainPlace(GameState state, bool isLevelActive);
  void ShowTransitionCallback(GameState nextState);

  GameState _currentMainState = GameState::None;
};

}  // namespace game
