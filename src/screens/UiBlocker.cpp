#include "screens/UiBlocker.h"

#include "engine/platform/Screen.h"
#include "engine/ui/events/EventSystem.h"
#include "screens/ScreensManager.h"

namespace game {

REGISTER(UiBlocker)

namespace {

constexpr float kUnnoticed = 0.7f;  // seconds

}  // namespace

void UiBlocker::OnFrame() {
  if (!_sign) return;
  _waited = IsWaiting() ? _waited + Time::UnscaledDelta() : 0;
  _sign->SetActive(_waited > kUnnoticed);
}

bool UiBlocker::IsWaiting() const {
  const auto isHeld = [](const std::string& key) { return ScreensManager::Instance().IsUiBlockedBy(key); };
  if (!IsActive() || std::none_of(_waits.begin(), _waits.end(), isHeld)) return false;
  // What they have opened above the game, such as an advert, is no longer a wait.
  return EventSystem::Current() && EventSystem::Raycast(glm::vec2(Screen::Size()) / 2.f).object == &Owner();
}

}  // namespace game
