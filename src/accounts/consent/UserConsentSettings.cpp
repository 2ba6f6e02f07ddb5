#include "accounts/consent/UserConsentSettings.h"

#include "accounts/consent/ConsentSteps.h"
#include "accounts/consent/window/GDPRWindowController.h"
#include "engine/text/Sprite.h"

namespace game {

REGISTER(BaseStep)
REGISTER(UserConsentSettings)

void UserConsentSettings::CheckSteps() const {
  bool hasGdpr = false, isGdprFirst = false, hasCmp = false, hasAtt = false, isAttAfterCmp = false;
  for (const auto& step : steps) {
    if (dynamic_cast<GdprStep*>(step.get())) {
      hasGdpr = true;
      isGdprFirst |= step == steps.front();
    }
    hasCmp |= dynamic_cast<CmpStep*>(step.get()) != nullptr;
    if (!dynamic_cast<AttStep*>(step.get())) continue;
    hasAtt = true;
    isAttAfterCmp |= hasCmp;
  }
  const char* fault = !hasGdpr         ? "GDPR step is required!"
                      : !isGdprFirst   ? "GDPR step should be first!"
                      : !hasCmp        ? "CMP step is required!"
                      : !hasAtt        ? "ATT step is required for IOS 14.5+!"
                      : !isAttAfterCmp ? "ATT step should be after CMP step!"
                                       : nullptr;
  if (fault) throw std::runtime_error(fmt::format("[Velor User Consent Manager] {}", fault));
}

}  // namespace game
