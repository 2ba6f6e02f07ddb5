#pragma once
#include "engine/objects/Event.h"
#include "engine/ui/controls/BoundCall.h"
#include "engine/ui/controls/Selectable.h"

namespace engine {

/// Does something when clicked.
class Button : public Selectable, public IPointerClickHandler, public ISubmitHandler {
  FIELDS(Button, Selectable, _calls)
 public:
  /// Code may raise it itself, whether the button is locked or not.
  Event<> onClick;

  void OnPointerClick(PointerEvent& event) override;
  void OnSubmit(SelectionEvent& event) override;
  void OnCreated() override;
  void OnFieldsSet() override;

 private:
  void Click();

  std::vector<BoundCall> _calls;
};

/// Is on or off, and changes with every click.
class Toggle : public Selectable, public IPointerClickHandler, public ISubmitHandler {
  FIELDS(Toggle, Selectable, _isOn, _mark, _calls)
 public:
  bool IsOn() const { return _isOn; }
  /// Raises the event when it changes, whoever changes it.
  void SetOn(bool isOn);
  Event<bool> onValueChanged;

  void OnPointerClick(PointerEvent& event) override;
  void OnSubmit(SelectionEvent& event) override;
  void OnEnabled() override;
  void OnFieldsSet() override;

 private:
  void ShowMark();

  bool _isOn = false;
  Ref<SceneObject> _mark;  // active while it is on
  std::vector<BoundCall> _calls;
};

}  // namespace engine
