#include "BoardVisual.h"
#include "characters/characteristics/PlayerCharacteristicsUi.h"
#include "characters/fever/FeverModeUi.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/save/CorvanelSave.h"
#include "core/time/CommonDateManager.h"
#include "engine/objects/Method.h"
#include "meta/idle/IdleController.h"
#include "meta/idleProgression/IdleProgressionUi.h"
#include "meta/progression/CommonProgressionUi.h"
#include "resources/currencies/Currencies.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

struct MetaShowInfo : CanvasVisualShowInfo,
                      IIdleProgressionUiShowInfo,
                      IProgressionScreenShowInfo,
                      IOverrideProgressionStartValue,
                      IFeverModeScreenInfo,
                      IPlayerCharacteristicsScreenShowInfo {};

/// Shows parts that wait for a screen which has them, and what becomes of them in odd cases.
class MetaBoard : public BoardVisual {
  FIELDS(MetaBoard, BoardVisual, _progression, _otherProgressions, _fever, _part)
 public:
  void OnCreated() override {
    const auto info = std::make_shared<MetaShowInfo>();
    if (_progression) {
      _experience = std::make_unique<CommonProgressionController>(*_progression);
      info->ProgressionController = _experience.get();
      info->OverrideProgressionStartValue = 50;  // what was seen last
      _meter = std::make_unique<FeverModeInfo>(*_fever);
      _meter->Initialize();
      info->FeverModeInfo = _meter.get();
      info->PlayerCharacteristicsManager = &PlayerCharacteristicsManager::Instance();
    } else {
      info->ProgressionManager = &IdleProgressionManager::Instance();
    }
    ShowComponents(info);
  }
  void OnFrame() override {
    if (_meter) _meter->Update(Time::Delta());
  }

  // The clock, as if the game were left and opened again.
  void Hour() { ComeBackAfter(TimeSpan::FromHours(1)); }
  void TenYears() { ComeBackAfter(TimeSpan::FromDays(3653)); }
  void BackInTime() { ComeBackAfter(-TimeSpan::FromDays(2)); }

  void Coins() { CoinsCurrencyHandler::Instance().AddResource(1000, ResourceChangeInfo::At("board")); }
  void NoCoins() { CoinsCurrencyHandler::Instance().SetResource(0, ResourceChangeInfo::At("board")); }
  void HighLevels() {
    for (auto& [type, info] : CorvanelSave::Instance().GetData<IdleProgressionManagerSaveData>()->ProgressionInfos)
      info.RealLevel += 1000;
    IdleProgressionManager::Instance().Refresh();
  }
  void Reset() { IdleProgressionManager::Instance().ResetLevels(); }

  // Experience, fever and characteristics.
  void Gain() { _experience->SetCurrentValue(_experience->CurrentValue() + 130); }
  void GainMuch() { _experience->SetCurrentValue(_experience->ValueForLevel(_experience->CurrentLevel() + 400)); }
  void Lose() { _experience->SetCurrentValue(_experience->CurrentValue() / 2); }
  /// The same experience, with levels that are given in another way.
  void ChangeLevels() {
    auto next =
        std::make_unique<CommonProgressionController>(*_otherProgressions[_others++ % _otherProgressions.size()]);
    next->SetCurrentValue(_experience->CurrentValue());
    for (auto* bar : Owner().GetAllInTree<CommonProgressionUiControllerBase>()) bar->SetController(next.get());
    _experience = std::move(next);
  }
  void Hit() { _meter->AddDefaultValue(); }
  void Refill() { _meter->Initialize(); }
  void Look() { PlayerCharacteristicsManager::Instance().AddOneTemporary(_part); }
  void Wear() {
    PlayerCharacteristicsManager::Instance().CleanTemporary(true);
    PlayerCharacteristicsManager::Instance().SetPartCharacteristics(_part);
    _part.Value = -_part.Value;  // the next thing to look at
  }

 private:
  static void ComeBackAfter(TimeSpan time) {
    MainGameBehaviour::Instance().ApplicationTryExitEvent();
    CommonDateManager::Instance().AddDebugTime(time);
    MainGameBehaviour::Instance().ApplicationPauseEvent(false);
    if (ScreensManager::Instance().IsPlayerFree()) IdleController::Instance().CheckIdlePopup();
  }

  Ref<CommonProgressionConfig> _progression;
  std::vector<Ref<CommonProgressionConfig>> _otherProgressions;
  size_t _others = 0;
  Ref<FeverModeSettings> _fever;
  PlayerCharacteristicsInfo _part;
  std::unique_ptr<CommonProgressionController> _experience;
  std::unique_ptr<FeverModeInfo> _meter;
};
REGISTER(MetaBoard)
METHOD(MetaBoard, Hour)
METHOD(MetaBoard, TenYears)
METHOD(MetaBoard, BackInTime)
METHOD(MetaBoard, Coins)
METHOD(MetaBoard, NoCoins)
METHOD(MetaBoard, HighLevels)
METHOD(MetaBoard, Reset)
METHOD(MetaBoard, Gain)
METHOD(MetaBoard, GainMuch)
METHOD(MetaBoard, Lose)
METHOD(MetaBoard, ChangeLevels)
METHOD(MetaBoard, Hit)
METHOD(MetaBoard, Refill)
METHOD(MetaBoard, Look)
METHOD(MetaBoard, Wear)

}  // namespace
}  // namespace gallery
