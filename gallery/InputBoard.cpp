#include "engine/input/Input.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Text.h"
#include "ui/pointer/DisplayPointerUtils.h"

namespace gallery {
namespace {

using namespace engine;

/// Tells what fingers, mouse and keys do.
class InputBoard : public Component {
  FIELDS(InputBoard, Component, _place, _key, _words, _mark)
 public:
  void OnFirstFrame() override {
    for (Ref<SceneObject>& mark : _marks) mark = &Instantiate(*_mark, &Owner());
  }
  void OnFrame() override {
    ShowFingers();
    for (const KeyPress& press : Input::KeyPresses()) {
      _key->SetText(std::string(NameOf(press.key)));
      if (press.key == Key::Backspace) _typed.clear();
    }
    if (Input::TypedText().empty()) return;
    _typed += Input::TypedText();
    _words->SetText(_typed);
  }

 private:
  static std::string_view NameOf(Key key) {
    for (const EnumEntry& entry : EnumEntries(key))
      if (Key(entry.value) == key) return entry.name;
    return "";
  }

  void ShowFingers() {
    const std::vector<Touch>& touches = Input::Touches();
    const Canvas& canvas = *Canvas::Of(Owner());
    for (size_t i = 0; i < _marks.size(); ++i) {
      _marks[i]->SetActive(i < touches.size());
      if (i < touches.size()) _marks[i]->GetTransform().SetPosition(canvas.ScreenToWorld(touches[i].position));
    }
    if (touches.empty()) return;
    const glm::vec3 onDisplay = game::DisplayPointerUtils::ScaledPointerPosition(touches.front().position);
    if (onDisplay.z > 0)
      return _place->SetText(fmt::format("display {}: {:.0f} {:.0f}", onDisplay.z + 1, onDisplay.x, onDisplay.y));
    const glm::vec2 place = touches.front().position / glm::vec2(Screen::Size()) * 100.f;
    _place->SetText(fmt::format("{:.0f} {:.0f}", place.x, 100 - place.y));
  }

  Ref<Text> _place, _key, _words;
  Ref<SceneObject> _mark;
  std::array<Ref<SceneObject>, 5> _marks;
  std::string _typed;
};
REGISTER(InputBoard)

/// Counts how often a button was pressed.
class PressCounter : public Component {
  FIELDS(PressCounter, Component, _button, _count)
 public:
  void OnFirstFrame() override {
    _button->onClick.Add(this, [this] { _count->SetText(std::to_string(++_presses)); });
  }

 private:
  Ref<Button> _button;
  Ref<Text> _count;
  int _presses = 0;
};
REGISTER(PressCounter)

/// Is there as long as a toggle is off.
class Lid : public Component {
  FIELDS(Lid, Component, _opener)
 public:
  void OnFirstFrame() override {
    _opener->onValueChanged.Add(this, [this](bool isOpen) { Owner().SetActive(!isOpen); });
  }

 private:
  Ref<Toggle> _opener;
};
REGISTER(Lid)

}  // namespace
}  // namespace gallery
