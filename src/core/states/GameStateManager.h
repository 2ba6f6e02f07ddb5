#pragma once
#include "core/lifecycle/SingletonBehaviour.h"
#include "core/values/IConditionController.h"

namespace game {

enum class GameState : int32_t {
  None = 0,
  Menu = 1,  // the main menu, with the current story level behind it
  Game = 2,  // a level being played
  Shop = 3,
  Loading = 4,
  LevelsScreen = 5,
  Finish = 6,  // the level result screens
  Guns = 7,    // the weapon shop
  Revive = 8,  // the arena lobby
  Shop1 = 9,
  Shop2 = 10,
  Shop3 = 11,
  Shop4 = 12,
  Shop5 = 13,
  MetaBuilding = 14,
};
ENUM(GameState, None, Menu, Game, Shop, Loading, LevelsScreen, Finish, Guns, Revive, Shop1, Shop2, Shop3, Shop4, Shop5,
     MetaBuilding)

/// Owns the one state the game is in and runs what is registered for a change from one state to another. The game's own
/// changes are registered by the subclass that its template carries.
class GameStateManager : public SingletonBehaviourResource<GameStateManager>, public IConditionController {
  FIELDS(GameStateManager, SingletonBehaviourResource<GameStateManager>)
 public:
  Event<GameState> OnPreGameStateChanged;
  Event<GameState> OnGameStateChanged;

  GameState State() const { return _gameState; }
  /// The whole change happens inside this call; both states are stored before the first event. A change from inside a
  /// handler runs completely first, and the outer one's remaining steps see its state.
  void SetState(GameState state);
  /// The same below a cover, under which the next place is made ready. The first callback comes before that, the second
  /// one when all is there; either may be none. Here, where there is no cover, at once.
  virtual void ShowTransition(GameState nextState, const Callback<>& preShowCallback, const Callback<>& showCallback);
  void ShowTransition(GameState nextState, const Callback<>& showCallback = {}) {
    ShowTransition(nextState, {}, showCallback);
  }
  /// One is on its way; another one would not begin.
  virtual bool IsInTransition() const { return false; }
  GameState PrevState() const { return _prevState; }
  void SetPrevState(GameState state) { _prevState = state; }

  /// Of several entries for one pair only the first is used. Either callback may be empty.
  void RegisterState(GameState state, GameState prevState, const Callback<>& callback,
                     const Callback<>& postCallback = {});
  void RegisterState(GameState state, std::initializer_list<GameState> prevStates, const Callback<>& callback,
                     const Callback<>& postCallback = {});

  /// None when the game's manager is of another kind.
  template <class T>
  static T* SpecificInstance() {
    return dynamic_cast<T*>(&Instance());
  }

 protected:
  virtual void ApplyNewState(GameState newState);
  virtual void PostApplyNewState(GameState newState);

 private:
  struct GameStateSwitchInfo {
    GameState PrevState;
    Callback<> Apply;
    Callback<> PostApply;
  };
  /// None when nothing is registered for the current change.
  const GameStateSwitchInfo* FindSwitch(GameState newState) const;

  std::map<GameState, std::vector<GameStateSwitchInfo>> _registeredStates;
  GameState _gameState = GameState::None;
  GameState _prevState = GameState::None;
};

}  // namespace game
