#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "engine/objects/Method.h"
#include "engine/platform/script/Step.h"
#include "levels/fights/LevelBonus.h"
#include "levels/objects/BonusFinishTrigger.h"
#include "levels/provider/LevelsManager.h"

namespace gallery {
namespace {

using namespace game;

LevelBase& Level() { return *LevelsManager::Instance().GetCurrentLevel<LevelBase>(); }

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

/// The story from its menu on, with buttons that end or restart the current level.
class LevelsBoard : public Component {
  FIELDS(LevelsBoard, Component)
 public:
  void OnFirstFrame() override { Begin(); }

  void Win() { WinLevel(); }
  void Lose() { LoseLevel(); }
  void Restart() { RestartLevel(); }

 private:
  Task<> Begin() {
    co_await CorvanelSave::Instance().LoadingAwait();
    GameStateManager::Instance().SetState(GameState::Menu);
  }
};
REGISTER(LevelsBoard)
METHOD(LevelsBoard, Win)
METHOD(LevelsBoard, Lose)
METHOD(LevelsBoard, Restart)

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
