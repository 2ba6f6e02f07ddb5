#include "core/loop/MainGameBehaviour.h"
#include "core/pools/PoolUtils.h"
#include "core/time/TimeManager.h"
#include "engine/objects/Method.h"
#include "engine/ui/graphics/Box.h"
#include "engine/ui/graphics/Text.h"
#include "levels/GameStateEntity.h"

namespace gallery {
namespace {

using namespace game;

/// Two places of one scene, each with a camera, fog and sky of its own.
class DayPlace : public GameStateEntity<DayPlace> {
  FIELDS(DayPlace, GameStateEntity<DayPlace>, _stateObject, _gameState, _gameStateEntityInfo)
};
REGISTER(DayPlace)
class EveningPlace : public GameStateEntity<EveningPlace> {
  FIELDS(EveningPlace, GameStateEntity<EveningPlace>, _stateObject, _gameState, _gameStateEntityInfo)
};
REGISTER(EveningPlace)

/// Shows the game's clocks and their marks, and lets the player slow them down, stop them and go elsewhere.
class SceneBoard : public Component {
  FIELDS(SceneBoard, Component, _gameClock, _realClock, _lamps, _coin, _coinPlace)
 public:
  void OnFirstFrame() override {
    MainGameBehaviour& game = MainGameBehaviour::Instance();
    game.OftenUpdateEvent.Add(this, [this] { Flash(0); });
    game.SometimeUpdateEvent.Add(this, [this] { Flash(1); });
    game.RarelyUpdateEvent.Add(this, [this] { Flash(2); });
    DayPlace::Instance();
    EveningPlace::Instance();
    GoToDay();
  }
  void OnFrame() override {
    _gameClock->SetText(fmt::format("{:.1f}", Time::Scaled()));
    _realClock->SetText(fmt::format("{:.1f}", Time::Real()));
  }

  void RunNormally() { TimeManager::Instance().RemoveTimeScale("board"); }
  void RunSlowly() { TimeManager::Instance().SetTimeScale(0.2f, "board"); }
  void Stop() { TimeManager::Instance().SetZeroImmediate("board"); }
  void GoToDay() { GameStateManager::Instance().SetState(GameState::Shop1); }
  void GoToEvening() { GameStateManager::Instance().SetState(GameState::Shop2); }
  /// Out of the pool, and back into it after a while.
  void DropCoin() {
    Component& coin = PoolUtils::GetFromPool(*_coin, _coinPlace->Position(), _coinPlace->Rotation(), nullptr);
    Sequence::After(this, 3, {&coin, [&coin] { PoolUtils::ReturnObject(coin); }});
  }

 private:
  static constexpr Color kLit{1, 0.95f, 0.42f}, kDark{0.35f, 0.29f, 0.48f};
  void Flash(size_t lamp) {
    if (lamp >= _lamps.size()) return;
    Tween::Between(_lamps[lamp].Get(), kLit, kDark, 0.8, [box = _lamps[lamp]](const Color& color) {
      box->SetColor(color);
    }).Unscaled();
  }

  Ref<Text> _gameClock;
  Ref<Text> _realClock;
  std::vector<Ref<Box>> _lamps;  // every second, every 5 and every 30
  Ref<Transform> _coin;
  Ref<Transform> _coinPlace;
};
REGISTER(SceneBoard)
METHOD(SceneBoard, RunNormally)
METHOD(SceneBoard, RunSlowly)
METHOD(SceneBoard, Stop)
METHOD(SceneBoard, GoToDay)
METHOD(SceneBoard, GoToEvening)
METHOD(SceneBoard, DropCoin)

}  // namespace
}  // namespace gallery
