#include "ui/buttons/ButtonBase.h"

#include "engine/ui/controls/Button.h"
#include "screens/CanvasVisualUtils.h"

namespace game {

REGISTER(ButtonBase)

void ButtonBase::Create() {
  if (!BindOwn(_button)) log::Error("{} has no button", Owner().PathName());
}

void ButtonBase::Show() {
  if (_button) _shown.Hear(_button->onClick, this, &ButtonBase::ProcessClick);
}

void ButtonBase::ProcessClick() {
  OnPreClickEvent();
  if (!_analyticsAction.empty() && VisualRoot()) CanvasVisualUtils::SendAction(*VisualRoot(), _analyticsAction);
  Click();
  OnClickedEvent();
}

void ButtonBase::SimulateButtonClick() {
  if (_button) _button->onClick();
}

}  // namespace game
