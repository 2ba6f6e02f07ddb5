#include "accounts/consent/UserConsentManager.h"
#include "accounts/consent/texts/UserConsentLocalization.h"
#include "accounts/consent/window/GDPRWindowController.h"
#include "engine/assets/Assets.h"
#include "engine/objects/Method.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/graphics/Text.h"
#include "standins/consent/ConsentFormSdk.h"
#include "standins/consent/RegionService.h"

namespace gallery {
namespace {

using namespace game;

/// Asks for all consents as at a first start, here or in a country with a consent form.
class ConsentBoard : public Component {
  FIELDS(ConsentBoard, Component, _state)
 public:
  void OnFirstFrame() override { ShowState("no answer yet"); }
  void StartHere() { Start("US"); }
  void StartInEurope() { Start("DE"); }
  void ShowOptions() { ChangeAnswers(); }
  /// The terms in the next language.
  void ShowTerms() {
    const auto& languages = Assets::Load<UserConsentLocalization>("configs/UserConsentLocalization").localizations;
    UserConsentManager::Instance().ShowGdprUi(true, languages[_next++ % languages.size()].languageIso);
  }

 private:
  void Start(const std::string& country) {
    UserConsentManager::Instance().RemoveConsent();
    for (const char* key : {"constpver", "CMP_region_code"}) Preferences::OfGame().Delete(key);
    RegionService::Country = country;
    ShowState("asking");
    UserConsentManager::Instance().StartFlow({this, [this] { ShowState("done"); }}, false);
  }
  Task<> ChangeAnswers() {
    co_await UserConsentManager::Instance().ShowCmpFromSettings();
    ShowState("changed");
  }
  void ShowState(std::string_view word) {
    const std::string purposes = ConsentFormSdk::PurposeConsents();
    _state->SetText(fmt::format("{}; terms {}, purposes {}", word,
                                UserConsentManager::Instance().GdprConsent() ? "accepted" : "open",
                                purposes.empty() ? "–" : purposes));
  }

  Ref<Text> _state;
  size_t _next = 0;
};
REGISTER(ConsentBoard)
METHOD(ConsentBoard, StartHere)
METHOD(ConsentBoard, StartInEurope)
METHOD(ConsentBoard, ShowOptions)
METHOD(ConsentBoard, ShowTerms)

}  // namespace
}  // namespace gallery
