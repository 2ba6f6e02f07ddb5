#include "screens/PopupBase.h"

#include "engine/ui/controls/Button.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(PopupBase)

void PopupBase::Create() {
  CanvasVisualBase::Create();
  _sourceSorting = SortingOrder();
}

void PopupBase::ShowImpl() {
  for (const auto& button : _closeButtons)
    if (button) _shown.Hear(button->onClick, this, &PopupBase::CloseInteract);
}

void PopupBase::HideImpl() { OnClosedViaButton.Clear(); }

void PopupBase::HideFinishImpl() { SetSortingOrder(_sourceSorting); }

void PopupBase::ClosePopup() { ScreensManager::Instance().HidePopup(this); }

void PopupBase::CloseInteract() {
  CloseButtonClicked();
  OnClosedViaButton();
  ClosePopup();
}

}  // namespace game
