#pragma once
#include "engine/assets/Assets.h"
#include "engine/maths/Curve.h"
#include "ui/IScreenComponent.h"
#include "ui/pointer/ButtonListener.h"

namespace engine {
class Button;
}

namespace game {

/// Hears listeners while its screen is shown.
class UiPointerComponentBase : public Component, public IScreenComponent {
  FIELDS(UiPointerComponentBase, Component, _buttonListeners)
 public:
  void Show() override;

 protected:
  virtual void OnPointerUp() {}
  virtual void OnPointerDown(PointerEvent&) {}
  virtual void OnPointerClick() {}

 private:
  std::vector<Ref<ButtonListener>> _buttonListeners;
};

/// Hears listeners while it is enabled: the one on its own object, when none are named.
class OLDUiPointerComponentBase : public Component {
  FIELDS(OLDUiPointerComponentBase, Component, _buttonListeners)
 public:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  const std::vector<Ref<ButtonListener>>& Listeners() const { return _buttonListeners; }
  virtual void OnPointerUp() {}
  virtual void OnPointerDown(PointerEvent&) {}
  virtual void OnPointerClick() {}

 private:
  std::vector<Ref<ButtonListener>> _buttonListeners;
  game::Listeners _heard;
};

/// Clicks a button again and again while it is held, faster and faster as the curve says.
class HoldButtonComponent : public UiPointerComponentBase {
  FIELDS(HoldButtonComponent, UiPointerComponentBase, _button, _timeToClick, _holdCooldownCurve)
 public:
  void Hide() override;
  void OnLateFrame() override;

 protected:
  void OnPointerDown(PointerEvent&) override;
  void OnPointerUp() override;

 private:
  Ref<Button> _button;
  float _timeToClick = 0.5f;  // until the first repeat
  Curve _holdCooldownCurve;   // seconds to the next one, by their number

  bool _pointerDown = false;
  float _holdTime = 0;
  float _holdCoolDownTime = 0;
  int _clickCount = 0;
};

/// Writes every event of the pointer to the log.
class UiListenerLogger : public Component,
                         public IDragHandler,
                         public IPointerClickHandler,
                         public IPointerDownHandler,
                         public IPointerMoveHandler,
                         public IPointerEnterHandler,
                         public IPointerUpHandler,
                         public IPointerExitHandler {
  FIELDS(UiListenerLogger, Component)
 public:
  void OnDrag(PointerEvent&) override { log::Info("====OnDrag"); }
  void OnPointerClick(PointerEvent&) override { log::Info("====OnPointerClick"); }
  void OnPointerDown(PointerEvent&) override { log::Info("====OnPointerDown"); }
  void OnPointerMove(PointerEvent&) override { log::Info("====OnPointerMove"); }
  void OnPointerEnter(PointerEvent&) override { log::Info("====OnPointerEnter"); }
  void OnPointerUp(PointerEvent&) override { log::Info("====OnPointerUp"); }
  void OnPointerExit(PointerEvent&) override { log::Info("====OnPointerExit"); }
};

}  // namespace game
