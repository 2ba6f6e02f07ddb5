#include "flow/LocalGameStateManager.h"

#include "engine/input/Input.h"
#include "engine/ui/events/EventSystem.h"
#include "levels/exts/SwitchLevelActivityLevelExt.h"
#include "levels/fights/LevelBase.h"
#include "levels/provider/LevelsManager.h"
#include "meta/idle/IdleController.h"
#include "meta/offers/OffersManager.h"
#include "modes/LevelGameScreen.h"
#include "modes/arena/lobby/ArenaGameStateEntity.h"
#include "modes/arena/screens/ArenaMenuScreen.h"
#include "modes/results/WinReward.h"
#include "screens/MenuScreen.h"
#include "screens/ScreensManager.h"
#include "screens/TransitionPopup.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/kinds/WeaponSkins.h"
#include "skins/progress/OneProgressSkinHandlerExt.h"

namespace game {

REGISTER(LocalGameStateManager)

void LocalGameStateManager::Initialize() {
  using enum GameState;
  RegisterState(Menu, None, {this, &LocalGameStateManager::ToMenuAwake});
  RegisterState(Menu, {Shop, Guns, Revive}, {this, &LocalGameStateManager::ToMenuBase});
  RegisterState(Game, {Menu, Revive, Finish}, {}, {this, &LocalGameStateManager::ToGame});
  RegisterState(Revive, {Menu, Shop, Guns}, {this, &LocalGameStateManager::ToArenaBase});
}

void LocalGameStateManager::ToMenuAwake() {
  WinReward::PayOwed();
  SkinUtils::CollectFilledProgressSkin(CharacterSkinHandler::Instance());
  SkinUtils::CollectFilledProgressSkin(WeaponSkinHandler::Instance());
  ToMenuFull();
  Offer();
}

// With the menu, before the player begins anything there. Gifts that greet him come first, and their coins land; who is
// busy by then sees the offer at the next start.
Task<> LocalGameStateManager::Offer() {
  const auto isGreeted = [] {
    return ScreensManager::Instance().IsPlayerFree() && !IdleController::Instance().IsIncomeDue();
  };
  co_await Until([] { return EventSystem::Current() != nullptr; });  // behind the loading picture there is none
  co_await NextFrame();                                              // the first gift shows itself
  if (!isGreeted()) {
    co_await Until(isGreeted);
    for (const double landed = Time::Unscaled() + 1; Time::Unscaled() < landed; co_await NextFrame())
      if (std::ranges::count(Input::Touches(), TouchPhase::Began, &Touch::phase)) co_return;
  }
  if (State() == GameState::Menu && isGreeted()) OffersManager::Instance().TryShowAnyOffer();
}

void LocalGameStateManager::ToMenuBase() {
  EnterMainPlace(GameState::Menu, true);
  ScreensManager::Instance().HideCurrentScreen({this, [] { ScreensManager::Instance().ShowScreen<MenuScreen>(); }},
                                               ScreenBaseHideInfo::Force());
}

void LocalGameStateManager::ToArenaBase() {
  EnterMainPlace(GameState::Revive, false);
  ScreensManager::Instance().HideCurrentScreen({this,
                                                [] {
                                                  auto info = std::make_shared<ArenaShowInfo>();
                                                  info->IsTutorialActive =
                                                      ArenaGameStateEntity::Instance().IsTutorial();
                                                  ScreensManager::Instance().ShowScreen<ArenaMenuScreen>(info);
                                                }},
                                               ScreenBaseHideInfo::Force());
}

void LocalGameStateManager::ToMenuFull() {
  CreateLevel();
  ToMenuBase();
}
void LocalGameStateManager::ToArenaFull() {
  CreateLevel();
  ToArenaBase();
}

void LocalGameStateManager::EnterMainPlace(GameState state, bool isLevelActive) {
  _currentMainState = state;
  SwitchLevelActivity(isLevelActive);
  CreateLocationInfo = nullptr;
  CreateLevelInfo = nullptr;
}

void LocalGameStateManager::ToGame() {
  LevelsManager::Instance().Provider().StartLevel();
  if (auto* level = LevelsManager::Instance().GetCurrentLevel<LevelBase>()) ShowGameScreen(*level);
  ScreensManager::Instance().UnBlockUi(ScreensManager::DefaultKey);
}

void LocalGameStateManager::CreateLevel() {
  auto info = CommonCreateLevelInfo::Default();
  info->LocationInfo = CreateLocationInfo;
  info->LevelInfo = CreateLevelInfo;
  LevelsManager::Instance().Provider().CreateLevel(info);
}

void LocalGameStateManager::SwitchLevelActivity(bool isActive) {
  CommonLevel* level = LevelsManager::Instance().GetCurrentLevel();
  if (auto* ext = level ? level->Exts().GetExt<SwitchLevelActivityLevelExt>() : nullptr)
    ext->SwitchLevelActivity(isActive);
}

void LocalGameStateManager::CollectProgressSkinsOnKey() {
  if (!Input::IsKeyDown(Key::Z)) return;
  for (ISkinHandler* handler :
       std::initializer_list<ISkinHandler*>{&CharacterSkinHandler::Instance(), &WeaponSkinHandler::Instance()})
    while (const ISkinReward* skin = SkinUtils::TryGetOneProgressSkin(*handler))
      skin->LockedData()->Collect(ResourceChangeInfo::EmptyCollect());
}

bool LocalGameStateManager::IsInTransition() const {
  return ScreensManager::Instance().IsPopupShowed<TransitionPopup>();
}

void LocalGameStateManager::ShowTransition(GameState nextState, const Callback<>& preShowCallback,
                                           const Callback<>& showCallback) {
  auto* popup = ScreensManager::Instance().GetScreen<TransitionPopup>();
  if (!popup) return;
  auto info = std::make_shared<CommonTransitionPopupShowInfo>();
  info->ShowCallback = {this, [this, popup = Ref(popup), nextState, preShowCallback, showCallback] {
                          preShowCallback();
                          ShowTransitionCallback(nextState);
                          ScreensManager::Instance().HidePopup(popup);
                          SetState(nextState);
                          showCallback();
                        }};
  ScreensManager::Instance().ShowPopup(popup, info);
}

// Between menu and lobby the level stays, and the registered change does the entry.
void LocalGameStateManager::ShowTransitionCallback(GameState nextState) {
  if (nextState == GameState::Revive && State() != GameState::Menu) ToArenaFull();
  if (nextState == GameState::Menu && State() != GameState::Revive) ToMenuFull();
}

}  // namespace game
