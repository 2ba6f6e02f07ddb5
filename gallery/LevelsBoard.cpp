#include "BoardVisual.h"
#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "engine/objects/Method.h"
#include "engine/platform/script/Step.h"
#include "levels/fights/LevelBonus.h"
#include "levels/hud/CommonAddMoneyUiHandler.h"
#include "levels/hud/CommonLocationUiElements.h"
#include "levels/markers/TransformWoc.h"
#include "levels/objects/BonusFinishTrigger.h"
#include "levels/provider/LevelsManager.h"

namespace gallery {
namespace {

using namespace game;

LevelBase& Level() {
  if (auto* level = LevelsManager::Instance().GetCurrentLevel<LevelBase>()) return *level;
  throw std::runtime_error("no level is played");
}

void WinLevel() {
  if (auto* bonus = dynamic_cast<LevelBonus*>(&Level()))
    return bonus->BonusFinishTrigger()->TriggerDamaged(*bonus->Player());
  for (const auto& enemy : std::vector(Level().Enemies())) enemy->HealthComponent()->ForceKill();
}
void LoseLevel() {
  if (Level().Player()) Level().Player()->HealthComponent()->ForceKill();
}
void RestartLevel() {
  LevelsManager::Instance().Provider().RestartLevel();
  LevelsManager::Instance().Provider().StartLevel();
}

struct LevelsShowInfo : CanvasVisualShowInfo, ICommonAddMoneyUiShowInfo {
  explicit LevelsShowInfo(ICommonAddMoneyController& money) : _money(&money) {}
  ICommonAddMoneyController* AddMoneyController() const override { return _money; }

 private:
  ICommonAddMoneyController* _money;
};

/// The story from its menu on, with buttons that end or restart the current level, and signs that say what it is.
class LevelsBoard : public BoardVisual, public ICommonAddMoneyController {
  FIELDS(LevelsBoard, BoardVisual, _signs, _number, _marks)
 public:
  Event<const std::string&, const Color&>& OnMoneyAdded() override { return _moneyAdded; }
  void OnFirstFrame() override { Begin(); }

  void Win() { WinLevel(); }
  void Lose() { LoseLevel(); }
  void Restart() { RestartLevel(); }
  void Earn() { _moneyAdded("+5", Color(1, 0.85f, 0.3f, 1)); }

 private:
  Task<> Begin() {
    co_await CorvanelSave::Instance().LoadingAwait();
    LevelsManager::Instance().OnLevelCreated.Add(this, &LevelsBoard::ShowSigns);
    GameStateManager::Instance().SetState(GameState::Menu);
  }
  /// As a screen that comes with each level.
  void ShowSigns(CommonLevel* level) {
    if (_signs->IsActive()) ComponentCaller()->Hide();
    _signs->SetActive(true);
    ShowComponents(std::make_shared<LevelsShowInfo>(*this));
    _number->Initialize(*level->LocationInfo);
    MarkHero();
  }
  /// As one could mark any object.
  void MarkHero() const {
    auto& marked = Level().Owner().Add<TransformWocConnector>();
    marked.AddTarget(Level().Player()->Owner().Add<WocTransformTarget>());
    for (IWocTarget* target : marked.CurrentTargets()) _marks->AddCharacterTarget(*target);
  }

  Ref<SceneObject> _signs;
  Ref<CommonLocationUiSideElement> _number;
  Ref<TransformWocUiController> _marks;
  Event<const std::string&, const Color&> _moneyAdded;
};
REGISTER(LevelsBoard)
METHOD(LevelsBoard, Win)
METHOD(LevelsBoard, Lose)
METHOD(LevelsBoard, Restart)
METHOD(LevelsBoard, Earn)

Step End(std::span<const std::string> words, const ScriptHooks&) {
  static const std::map<std::string, void (*)(), std::less<>> kEnds = {
      {"win", &WinLevel}, {"lose", &LoseLevel}, {"restart", &RestartLevel}};
  const auto found = kEnds.find(words[0]);
  if (found == kEnds.end()) throw std::invalid_argument("expected win, lose or restart");
  return [end = found->second] {
    end();
    return true;
  };
}

[[maybe_unused]] const bool kEnd = AddStepKind({"end", {"HOW"}, "win, lose or restart the level that is played", &End});

}  // namespace
}  // namespace gallery
