#pragma once
#include "accounts/consent/ConsentCountries.h"
#include "engine/assets/Asset.h"

namespace engine {
class Sprite;
}

namespace game {

class GDPRWindowController;
class UserConsentContext;
class UserConsentLocalization;
class UserConsentSettings;

/// One question of the consent flow.
class BaseStep : public Object {
  FIELDS(BaseStep, Object)
 public:
  virtual bool IsStepReadyToDo(const UserConsentContext& context) const = 0;
  virtual Task<> DoStep(UserConsentSettings& settings, UserConsentLocalization& localization,
                        UserConsentContext& context) = 0;
};

class UserConsentSettings : public Asset {
  FIELDS(UserConsentSettings, Asset, termsLink, privacyLink, companyName, companyLogo, TermsPrivacyVersion, brandLogo,
         popupTemplate, countries, initStep, prewarmedAttPrivoStep, settingsCmpStep, steps)
 public:
  std::string termsLink, privacyLink;
  std::string companyName;
  Ref<Sprite> companyLogo;
  std::string TermsPrivacyVersion = "1.0";
  Ref<Sprite> brandLogo;
  Ref<GDPRWindowController> popupTemplate;
  ConsentCountries countries;
  // Outside of the flow's order.
  std::unique_ptr<BaseStep> initStep;
  std::unique_ptr<BaseStep> prewarmedAttPrivoStep;
  std::unique_ptr<BaseStep> settingsCmpStep;
  std::vector<std::unique_ptr<BaseStep>> steps;

  void OnLoaded() override { CheckSteps(); }
  /// Throws when a needed step is missing or stands in the wrong place.
  void CheckSteps() const;
};

}  // namespace game
