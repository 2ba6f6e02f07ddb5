#include "ui/texts/AnimatedNumberInfoUiElement.h"

#include "ui/animation/DynamicUiElement.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(AnimatedNumberInfoUiElement)

void AnimatedNumberInfoUiElement::OnCreated() { _dynamicUiElement->Setup(); }

void AnimatedNumberInfoUiElement::SetText(const std::string& text) { _text->SetText(_textFormat, text); }
void AnimatedNumberInfoUiElement::SetText(const std::string& text, const Color& color) {
  _text->SetColor(color);
  SetText(text);
}
void AnimatedNumberInfoUiElement::SetResultText(const std::string& text) { _text->SetPlainText(text, true); }

void AnimatedNumberInfoUiElement::SetupForTransform(const Transform& root) {
  GetTransform().SetLocalScale(glm::vec3(1));
  GetTransform().SetLocalRotation(glm::quat(1, 0, 0, 0));
  GetTransform().SetPosition(root.Position());
}

void AnimatedNumberInfoUiElement::Initialize(const std::string& text, const Color& color, const Callback<>& callback) {
  SetText(text, color);
  Initialize(callback);
}

void AnimatedNumberInfoUiElement::Initialize(const Callback<>& callback) {
  _callback = callback;
  _dynamicUiElement->StartAnimation(AnimationTargetValueType::Start, AnimationTargetValueType::Target,
                                    {this, &AnimatedNumberInfoUiElement::Finish});
  InitializeImpl();
}

void AnimatedNumberInfoUiElement::Finish() {
  std::exchange(_callback, {})();
  Dispose();
}

void AnimatedNumberInfoUiElement::Dispose() {
  _dynamicUiElement->StopAnimating(false);
  _callback = {};
  PoolUtils::ReturnObject(*this, _poolType);
}

// The object stays active: that is cheaper, and an idle copy waits out of sight.
void AnimatedNumberInfoUiElement::SwitchPoolObjectActivity(bool) { _text->SetEnabled(false); }

}  // namespace game
