#include "standins/SystemToast.h"

#include "engine/assets/Assets.h"
#include "engine/text/Localization.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/graphics/Text.h"

namespace game {

REGISTER(SystemToast)

namespace {

constexpr float kSeconds = 2, kFade = 0.2f;

}  // namespace

SystemToast& SystemToast::Show(const std::string& text) {
  static Ref<SystemToast> shown;
  if (shown) Destroy(shown->Owner());
  shown = &Instantiate(Assets::Load<SystemToast>("ui/SystemToast"));
  Scenes::Keep(shown->Owner());
  shown->_text->SetText(Localization::Translate(text));
  return *shown;
}

void SystemToast::Hide() { _age = std::max(_age, kSeconds - kFade); }

void SystemToast::OnFrame() {
  _age += Time::UnscaledDelta();
  if (_group) _group->SetAlpha(std::clamp(std::min(_age, kSeconds - _age) / kFade, 0.f, 1.f));
  if (_age >= kSeconds) Destroy(Owner());
}

}  // namespace game
