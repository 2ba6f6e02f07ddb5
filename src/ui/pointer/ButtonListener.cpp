#include "ui/pointer/ButtonListener.h"

#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(ButtonListener)

void ButtonListener::Init() {
  if (!std::exchange(_shouldInit, false)) return;
  BindOwn(_graphic);
  if (_graphic)
    _startRaycastPaddings = _graphic->RaycastPadding();
  else
    log::Error("NO graphics on button listener! REMOVE IT! {}", Owner().PathName());
}

Graphic* ButtonListener::GetGraphics() {
  Init();
  return _graphic;
}

RectTransform& ButtonListener::UiRect() const { return OwnRect(*this); }

}  // namespace game
