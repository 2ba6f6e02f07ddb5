#include "LevelStep.h"

#include "core/states/GameStateManager.h"
#include "engine/assets/Assets.h"
#include "engine/platform/script/Step.h"
#include "levels/locations/CommonLocationsSettings.h"
#include "levels/provider/CommonCreateLevelInfo.h"
#include "levels/provider/LevelsManager.h"
#include "screens/ScreensManager.h"

namespace gallery {
namespace {

using namespace game;

std::shared_ptr<CommonCreateLevelInfo> Find(const std::string& name) {
  auto info = CommonCreateLevelInfo::Default();
  for (const std::string& path : Assets::List("configs"))
    if (const auto* settings = dynamic_cast<CommonLocationsSettings*>(Assets::LoadAny(path)))
      if (const auto found = settings->LevelInfoByName(name)) {
        info->LevelInfo = found.Level;
        info->LocationInfo = found.Location;
        info->IsLevelReplay = true;
        return info;
      }
  throw std::runtime_error(fmt::format("there is no level \"{}\"", name));
}

Step Play(std::span<const std::string> words, const ScriptHooks&) {
  return [name = words[0]] {
    BeginLevel(Find(name));
    return true;
  };
}

[[maybe_unused]] const bool kLevel =
    AddStepKind({"level", {"NAME"}, "plays any level of the story or the calendar, such as g5", &Play});

}  // namespace

void BeginLevel(const std::shared_ptr<CommonCreateLevelInfo>& info) {
  ScreensManager::Instance().CloseAllPopupsForce(ScreenBaseHideInfo::Force());
  LevelsManager::Instance().Provider().CreateLevel(info);
  GameStateManager::Instance().SetState(GameState::Finish);  // whatever went before
  GameStateManager::Instance().SetState(GameState::Game);
}

}  // namespace gallery
