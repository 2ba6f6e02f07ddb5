#include "engine/objects/Method.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace gallery {
namespace {

using namespace engine;

/// Every control changes the picture, and what it told last is written below.
class ControlsBoard : public Component {
  FIELDS(ControlsBoard, Component, _told, _picture, _caption, _name, _choice, _size, _turn, _height, _scrollbar, _strip,
         _gray, _lock, _all)
 public:
  void OnFirstFrame() override {
    _name->onValueChanged.Add(this, [this](const std::string& name) { _caption->SetText(name); });
    _name->onEndEdit.Add(this, [this] { Tell(fmt::format("name: {}", _name->GetText())); });
    _choice->onValueChanged.Add(this, [this](int) {
      _picture->SetSprite(_choice->Selected()->sprite);
      Tell(fmt::format("picture: {}", _choice->Selected()->text));
    });
    _size->onValueChanged.Add(this, [this](float size) {
      _picture->GetTransform().SetLocalScale(glm::vec3(size));
      Tell(fmt::format("size: {:.2f}", size));
    });
    _turn->onValueChanged.Add(this, [this](float step) {
      _picture->GetTransform().SetLocalAngles({0, 0, -45 * step});
      Tell(fmt::format("turned: {:.0f}°", 45 * step));
    });
    _height->onValueChanged.Add(this, [this](float height) {
      _picture->Rectangle().SetAnchoredPosition({0, height});
      Tell(fmt::format("height: {:.0f}", height));
    });
    _scrollbar->onValueChanged.Add(this, &ControlsBoard::Scroll);
    _gray->onValueChanged.Add(this, [this](bool isGray) {
      _picture->Owner().Get<CanvasGroup>()->SetGray(isGray ? 1 : 0);
      Tell(isGray ? "gray" : "colourful");
    });
    _lock->onValueChanged.Add(this, [this](bool isLocked) {
      _all->SetInteractable(!isLocked);
      Tell(isLocked ? "all locked" : "all free");
    });
  }

  void Flip() {
    const glm::vec3 scale = _picture->GetTransform().LocalScale();
    _picture->GetTransform().SetLocalScale({-scale.x, scale.y, scale.z});
    Tell("flipped");
  }

 private:
  void Tell(const std::string& text) { _told->SetText(text); }
  void Scroll(float value) {
    const float hidden = _strip->Size().x - _strip->ParentRect()->Size().x;
    _strip->SetAnchoredPosition({-value * hidden, 0});
    Tell(fmt::format("scrolled: {:.0f}%", 100 * value));
  }

  Ref<Text> _told;
  Ref<Image> _picture;
  Ref<Text> _caption;
  Ref<InputField> _name;
  Ref<Dropdown> _choice;
  Ref<Slider> _size, _turn, _height;
  Ref<Scrollbar> _scrollbar;
  Ref<RectTransform> _strip;
  Ref<Toggle> _gray, _lock;
  Ref<CanvasGroup> _all;
};
REGISTER(ControlsBoard)
METHOD(ControlsBoard, Flip)

}  // namespace
}  // namespace gallery
