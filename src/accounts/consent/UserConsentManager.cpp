#include "accounts/consent/UserConsentManager.h"

#include "core/utils/TextFormat.h"
#include "engine/platform/Preferences.h"

namespace game {

REGISTER(BaseStep)
REGISTER(UserConsentSettings)

namespace {

constexpr const char* kConsentKey = "cons";

}  // namespace

bool UserConsentContext::GdprConsent() const { return Preferences::OfGame().GetInt(kConsentKey) > 0; }
bool UserConsentContext::GdprEverAnswered() const { return Preferences::OfGame().Has(kConsentKey); }
void UserConsentContext::SetGdprConsent(bool isGiven) {
  if (isGiven)
    Preferences::OfGame().SetInt(kConsentKey, 1);
  else
    Preferences::OfGame().Delete(kConsentKey);
  Preferences::OfGame().Save();
}

UserConsentManager& UserConsentManager::Instance() {
  static UserConsentManager& manager = Object::Lasting(*new UserConsentManager);
  return manager;
}

Task<> UserConsentManager::StartFlow(Callback<> onFlowFinished, bool isGpp) {
  _context.IsGpp = isGpp;
  log::Info("StartFlow called with isGpp: {}", ToText(isGpp));
  co_await NextFrame();
  const auto& settings = Assets::Load<UserConsentSettings>("configs/UserConsentSettings");
  try {
    for (const auto& step : settings.steps)
      if (step->IsStepReadyToDo(_context)) co_await step->DoStep(_context);
  } catch (const std::exception& error) {
    log::Error("The consent flow ends early: {}", error.what());
  }
  onFlowFinished();
}

}  // namespace game
