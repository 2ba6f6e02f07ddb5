#include "screens/PopupShade.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"

namespace game {

REGISTER(PopupShade)

namespace {

constexpr float kSeconds = 0.2f;

std::vector<Ref<PopupShade>>& Shown() {
  static std::vector<Ref<PopupShade>> shown;
  return shown;
}

}  // namespace

void PopupShade::OnFieldsSet() {
  if (!Owner().Get<Graphic>()) throw std::runtime_error("a shade without a picture");
}

void PopupShade::Create() { _color = Owner().Get<Graphic>()->GetColor(); }

void PopupShade::Show() {
  Shown().emplace_back(this);
  ChooseTop();
  // The first one comes with its popup's own animation; those above it take the darkness over.
  _strength = Shown().size() == 1 ? 1 : 0;
  Owner().Get<Graphic>()->SetColor(_color.WithAlpha(_color.a * _strength));
}

void PopupShade::Hide() {
  std::erase(Shown(), this);
  ChooseTop();
}

void PopupShade::ChooseTop() {
  std::erase_if(Shown(), [](const auto& shade) { return !shade; });
  const auto order = [](const PopupShade& shade) { return Canvas::Of(shade.Owner())->SortingOrder(); };
  PopupShade* top = nullptr;
  for (const auto& shade : Shown()) {
    shade->_isTop = false;
    if (!top || order(*shade) >= order(*top)) top = shade;
  }
  if (top) top->_isTop = true;
}

void PopupShade::OnFrame() {
  const float target = _isTop ? 1 : 0;
  if (_strength == target) return;
  const float step = Time::UnscaledDelta() / kSeconds;
  _strength = _isTop ? std::min(_strength + step, 1.f) : std::max(_strength - step, 0.f);
  Owner().Get<Graphic>()->SetColor(_color.WithAlpha(_color.a * _strength));
}

}  // namespace game
