#include "standins/SystemDialog.h"

#include "engine/input/Input.h"
#include "engine/ui/controls/Button.h"

namespace game {

REGISTER(SystemDialog)

void SystemDialog::OnFrame() {
  if (!Input::IsBackDown()) return;
  Input::TakeKeyDown(Key::Escape);
  if (_back && _back->IsRunning()) _back->onClick();
}

}  // namespace game
