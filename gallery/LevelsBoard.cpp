#include "characters/Character.h"
#include "characters/CharacterHealthComponent.h"
#include "core/save/CorvanelSave.h"
#include "core/states/GameStateManager.h"
#include "engine/objects/Method.h"
#include "levels/fights/LevelBonus.h"
#include "levels/objects/BonusFinishTrigger.h"
#include "levels/provider/LevelsManager.h"

namespace gallery {
namespace {

using namespace game;

/// The story from its menu on, with buttons that end or restart the current level.
class LevelsBoard : public Component {
  FIELDS(LevelsBoard, Component)
 public:
  void OnFirstFrame() override { Begin(); }

  void Win() {
    if (auto* bonus = dynamic_cast<LevelBonus*>(&Level()))
      return bonus->BonusFinishTrigger()->TriggerDamaged(*bonus->Player());
    for (const auto& enemy : std::vector(Level().Enemies())) enemy->HealthComponent()->ForceKill();
  }
  void Lose() {
    if (Level().Player()) Level().Player()->HealthComponent()->ForceKill();
  }
  void Restart() {
    LevelsManager::Instance().Provider().RestartLevel();
    LevelsManager::Instance().Provider().StartLevel();
  }

 private:
  Task<> Begin() {
    co_await CorvanelSave::Instance().LoadingAwait();
    GameStateManager::Instance().SetState(GameState::Menu);
  }
  static LevelBase& Level() { return *LevelsManager::Instance().GetCurrentLevel<LevelBase>(); }
};
REGISTER(LevelsBoard)
METHOD(LevelsBoard, Win)
METHOD(LevelsBoard, Lose)
METHOD(LevelsBoard, Restart)

}  // namespace
}  // namespace gallery
