#include "core/loop/MainGameBehaviour.h"
#include "engine/objects/Method.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "flow/LocalGameStateManager.h"
#include "resources/currencies/Currencies.h"
#include "screens/ScreensManager.h"
#include "skins/kinds/CharacterSkins.h"
#include "skins/progress/CommonProgressSkinScreen.h"
#include "skins/progress/OneProgressSkinHandlerExt.h"
#include "skins/progress/OneProgressSkinUiController.h"
#include "ui/chain/ScreenControlElementBase.h"

namespace gallery {
namespace {

using namespace game;

/// Other ways to lead to the next skin than the one of the game's win screens, and chests that stand in the world.
/// The Z key wins all that the bars lead to.
class SkinBarsBoard : public Component {
  FIELDS(SkinBarsBoard, Component, _chain, _buttons, _chests)
 public:
  void OnFirstFrame() override {
    ScreensManager::Instance();
    MainGameBehaviour::Instance().AddUpdater(LoopUpdateType::Default,
                                             {GameStateManager::SpecificInstance<LocalGameStateManager>(),
                                              &LocalGameStateManager::CollectProgressSkinsOnKey});
  }
  void Chain() { _chaining = ShowChain(); }
  void Buttons() { Show(*_buttons); }
  void Chests() {
    KeysCurrencyHandler::Instance().AddResource(3, {});
    PopupBase& popup = *Show(*_chests);
    // Its camera sees the world as large as the interface.
    popup.Owner().GetInTree<Camera>(true)->SetSize(float(Screen::Size().y) / 2);
    SwitchBoard(false);
    popup.OnHide.Add(this, [this] { SwitchBoard(true); });
  }
  void WinOften() {
    if (auto* bar = CharacterSkinHandler::Instance().Exts().GetExt<OneProgressSkinHandlerExt>()) bar->AddProgress(40);
  }

 private:
  Task<> ShowChain() {
    PopupBase& popup = *Show(*_chain);
    auto& bar = *popup.Owner().GetInTree<OneProgressSkinUiController>(true);
    bar.OnShowProgressScreen.Add(this, [this, &popup] { GiveWay(popup, true); });
    bar.OnProgressScreenCompleted.Add(this, [this, &popup] {
      ScreensManager::Instance().HidePopup<ProgressSkinScreen>();
      GiveWay(popup, false);
    });
    const auto blocks = popup.Owner().GetAllInTree<ScreenControlElementBase>(true);
    for (ScreenControlElementBase* block : blocks) block->Hide();
    co_await Seconds(0.1);
    for (ScreenControlElementBase* block : blocks) block->TryShow();
  }
  /// As a win screen does it for the popup of the new skin.
  void GiveWay(PopupBase& popup, bool isHidden) {
    popup.SwitchVisibility(!isHidden);
    SwitchBoard(!isHidden);
  }
  void SwitchBoard(bool isSeen) { Owner().GetInParents<Canvas>()->SetEnabled(isSeen); }
  static PopupBase* Show(PopupBase& popup) {
    auto info = std::make_shared<CommonProgressSkinScreenInfo>();
    info->Reward = SkinUtils::TryGetOneProgressSkin(CharacterSkinHandler::Instance());
    ScreensManager& screens = ScreensManager::Instance();
    return screens.ShowPopup(dynamic_cast<PopupBase*>(screens.GetScreen(popup)), info);
  }

  Ref<PopupBase> _chain;
  Ref<PopupBase> _buttons;
  Ref<PopupBase> _chests;
  Task<> _chaining;
};
REGISTER(SkinBarsBoard)
METHOD(SkinBarsBoard, Chain)
METHOD(SkinBarsBoard, Buttons)
METHOD(SkinBarsBoard, Chests)
METHOD(SkinBarsBoard, WinOften)

}  // namespace
}  // namespace gallery
