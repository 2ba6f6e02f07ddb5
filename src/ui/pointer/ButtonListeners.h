#pragma once
#include "core/events/Listeners.h"
#include "engine/ui/events/Handlers.h"

namespace engine {
class Button;
}

namespace game {

/// Sends its key to the whole game when its button is clicked.
class ButtonClickListener : public Component {
  FIELDS(ButtonClickListener, Component, _key, _button)
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void OnClick();

  std::string _key;
  Ref<Button> _button;
  Listeners _heard;
};

/// Who presses: the canvas or the game's own reading of the input. One at a time.
enum class CurrentControlType : int32_t { None = 0, Ui = 1, Input = 2 };
ENUM(CurrentControlType, None, Ui, Input)

/// Tells the whole game of presses and releases on its object, and knows which pointers hold it down.
class ButtonPointerListener : public Component, public IPointerDownHandler, public IPointerUpHandler {
  FIELDS(ButtonPointerListener, Component, _downKey, _upKey)
 public:
  /// With the key and the listener; `ProcessPointer` is the pointer that did it.
  static Event<const std::string&, ButtonPointerListener&>& OnDown();
  static Event<const std::string&, ButtonPointerListener&>& OnUp();
  /// Drops all who listen.
  static void GameRestart();

  const PointerEvent* ProcessPointer() const { return _processPointer; }
  int PointersCounts() const { return int(_pointers.size()); }
  /// None when no pointer holds it.
  const PointerEvent* LastPointer() const { return _pointers.empty() ? nullptr : &_pointers.back(); }

  void ProcessPointerDown(const PointerEvent& event, CurrentControlType controlType);
  void ProcessPointerUp(const PointerEvent& event, CurrentControlType controlType);
  /// Ends a press that would stay open on a hidden screen.
  void ForcePointerUp();

  void OnPointerDown(PointerEvent& event) override {
    if (event.button == PointerButton::Left) ProcessPointerDown(event, CurrentControlType::Ui);
  }
  void OnPointerUp(PointerEvent& event) override {
    if (event.button == PointerButton::Left) ProcessPointerUp(event, CurrentControlType::Ui);
  }

 private:
  void FinishRelease(const PointerEvent& event);

  std::string _downKey, _upKey;
  std::vector<PointerEvent> _pointers;
  const PointerEvent* _processPointer = nullptr;
  CurrentControlType _currentControlType = CurrentControlType::None;
};

}  // namespace game
