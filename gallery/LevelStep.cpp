#include "LevelStep.h"

#include "core/states/GameStateManager.h"
#include "core/utils/StringUtils.h"
#include "engine/assets/Assets.h"
#include "engine/platform/script/Step.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/CommonCreateLevelInfo.h"
#include "levels/provider/LevelsManager.h"
#include "modes/arena/lobby/ArenaGameStateEntity.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

std::shared_ptr<CommonCreateLevelInfo> Find(const std::string& name) {
  auto info = CommonCreateLevelInfo::Default();
  for (const std::string& path : Assets::List("configs"))
    if (const auto* settings = dynamic_cast<CommonLocationsSettings*>(Assets::LoadAny(path)))
      if (const auto found = settings->LevelInfoByName(StringUtils::ToCase(name, StringCaseType::Lower))) {
        info->LevelInfo = found.Level;
        info->LocationInfo = found.Location;
        info->IsLevelReplay = true;
        return info;
      }
  throw std::runtime_error(fmt::format("no list of levels has a \"{}\"", name));
}

/// Whatever is shown goes, such as the result of the level before.
void LeaveAll() {
  ScreensManager::Instance().CloseAllPopupsForce(ScreenBaseHideInfo::Force());
  GameStateManager::Instance().SetState(GameState::Finish);
}

Step Play(std::span<const std::string> words, const ScriptHooks&) {
  return [name = words[0]] {
    BeginLevel(Find(name));
    return true;
  };
}

Step PlayArena(std::span<const std::string>, const ScriptHooks&) {
  return [isAsked = false]() mutable {
    const bool isInLevel = GameStateManager::Instance().State() == GameState::Game;
    if (isAsked) return isInLevel;
    if (isInLevel) return false;  // the result of the fight before comes a while after its end
    isAsked = true;
    LeaveAll();
    GameStateManager::Instance().SetState(GameState::Revive);
    ArenaGameStateEntity::Instance().StartFight();
    return false;
  };
}

[[maybe_unused]] const bool kArena =
    AddStepKind({"arena", {}, "goes to the lobby and begins the next fight of the arena", &PlayArena});
[[maybe_unused]] const bool kLevel =
    AddStepKind({"level", {"NAME"}, "plays any level by the name of its file, such as G5", &Play});

}  // namespace

void BeginLevel(std::shared_ptr<CommonCreateLevelInfo> info) {
  LeaveAll();
  LevelsManager::Instance().Provider().CreateLevel(info);
  GameStateManager::Instance().SetState(GameState::Game);
}

}  // namespace gallery
