#include "core/states/GameStateManager.h"
#include "engine/objects/Method.h"
#include "engine/render/Surroundings.h"
#include "engine/ui/Canvas.h"
#include "feedback/EffectSpawner.h"
#include "screens/FloatingSortingComponent.h"
#include "screens/ScreensManager.h"
#include "screens/TransitionPopup.h"
#include "screens/toasts/ToastManager.h"
#include "settings/popup/CommonSettingsPopup.h"

namespace gallery {
namespace {

using namespace game;

/// Opens windows over one another, queues toasts, and rebuilds the place under a transition.
class ScreensBoard : public Component {
  FIELDS(ScreensBoard, Component, _places, _skies, _toasts, _levels, _sign)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance().DummyCall();  // brings what answers to the fingers
    GameStateManager::Instance().OnPreGameStateChanged.Add(this, &ScreensBoard::StateChanged);
    ShowPlace();
  }

  void ShowWindow() { ScreensManager::Instance().ShowPopup<CommonSettingsPopup>(); }
  void ShowTwoWindows() {
    ShowWindow();
    ToastManager::Instance().ShowNoNetwork();
  }
  void ShowToasts() {
    for (const auto& toast : _toasts) ToastManager::Instance().ShowToast(toast);
  }
  void ShowLevels() { ScreensManager::Instance().ShowPopup(_levels); }
  void RaiseSign() {
    _sign->SetSortingOrder(_sign->SortingOrder() == 0 ? 10 : 0);
    _sign->Owner().GetInTree<FloatingSortingComponent>()->RefreshSorting();
    _sign->Owner().Get<EffectSpawner>()->Spawn();
  }
  void GoOn() {
    auto info = std::make_shared<CommonTransitionPopupShowInfo>();
    info->ShowCallback = {this, [this] {
                            ++_place;
                            ShowPlace();
                            ScreensManager::Instance().HidePopup<TransitionPopup>();
                          }};
    ScreensManager::Instance().ShowPopup<TransitionPopup>(info);
  }

 private:
  void StateChanged(GameState state) {
    if (state == GameState::LevelsScreen) ScreensManager::Instance().CloseAllPopups();
  }
  void ShowPlace() {
    const size_t shown = _place % _places.size();
    for (size_t i = 0; i < _places.size(); ++i) _places[i]->SetActive(i == shown);
    Surroundings::Current().sky = _skies.at(shown);
  }

  std::vector<Ref<SceneObject>> _places;
  std::vector<Ref<Material>> _skies;
  std::vector<Ref<ToastInfoBase>> _toasts;
  Ref<PopupBase> _levels;
  Ref<Canvas> _sign;
  size_t _place = 0;
};
REGISTER(ScreensBoard)
METHOD(ScreensBoard, ShowWindow)
METHOD(ScreensBoard, ShowTwoWindows)
METHOD(ScreensBoard, ShowToasts)
METHOD(ScreensBoard, GoOn)
METHOD(ScreensBoard, ShowLevels)
METHOD(ScreensBoard, RaiseSign)

}  // namespace
}  // namespace gallery
