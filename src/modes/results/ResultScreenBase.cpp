#include "modes/results/ResultScreenBase.h"

#include "audio/AudioUtils.h"
#include "core/states/GameStateManager.h"
#include "levels/provider/LevelsManager.h"
#include "screens/ScreensManager.h"
#include "services/adverts/AdvertisementManager.h"

namespace game {

REGISTER(ResultScreenBase)

void ResultScreenBase::ShowImpl() {
  ScreenBase::ShowImpl();
  _isLeaving = false;
  const auto info = std::dynamic_pointer_cast<ResultScreenShowInfo>(ShowData());
  if (!info) return;
  _showInfo = info;
  if (info->ShowSound) AudioUtils::Play(info->ShowSound);
}

void ResultScreenBase::FinishScreen() {
  if (std::exchange(_isLeaving, true)) return;
  game::ScreensManager& screens = game::ScreensManager::Instance();
  const bool hasChestRoom = ShouldShowChestRoom();
  screens.BlockUi(BlockScreenKey);
  if (!hasChestRoom) return Leave();
  screens.HideCurrentScreen({this, [this] {
                               game::ScreensManager::Instance().UnBlockUi(BlockScreenKey);
                               TryShowChestRoom({this, [this] {
                                                   game::ScreensManager::Instance().BlockUi(BlockScreenKey);
                                                   Leave();
                                                 }});
                             }});
}

void ResultScreenBase::Leave() {
  AdvertisementManager::Instance().ShowInterstitial(Placement());
  const CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  const bool isArena = level && level->LevelType() == LevelTypes::Arena;
  GameStateManager::Instance().ShowTransition(isArena ? GameState::Revive : GameState::Menu,
                                              _showInfo ? _showInfo->Callback : Callback<>());
  game::ScreensManager::Instance().UnBlockUi(BlockScreenKey);
}

}  // namespace game
