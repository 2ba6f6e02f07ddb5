#include "accounts/consent/window/GDPRWindowController.h"

#include "accounts/consent/UserConsentSettings.h"
#include "accounts/consent/texts/UserConsentLocalization.h"
#include "core/utils/StringUtils.h"
#include "engine/sound/AudioSource.h"
#include "engine/text/Sprite.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/SocialManager.h"

namespace game {

REGISTER(HeaderBlockController)
REGISTER(GDPRWindowController)

namespace {

/// The parts of a label that came on several lines.
std::string ToOneLine(std::string text) {
  std::replace(text.begin(), text.end(), '\n', ' ');
  return StringUtils::Trim(text);
}

/// A copy plays, since the popup goes at once.
Task<> PlayCopy(const AudioSource& original) {
  const Ref<AudioSource> sound = &Instantiate(original);
  Scenes::Keep(sound->Owner());
  sound->Play();
  co_await Until([sound] { return !sound || !sound->IsPlaying(); });
  if (sound) Destroy(sound->Owner());
}

}  // namespace

void HeaderBlockController::Setup(Sprite* logo, Sprite* topImage) {
  _headerContainer->SetActive(logo);
  _bigCompanyLogo->SetActive(logo && !topImage);
  _smallCompanyLogo->SetActive(logo && topImage);
  (topImage ? _smallLogoImage : _bigLogoImage)->SetSprite(logo);
  _topImage->SetSprite(topImage);
}

void GDPRWindowController::Initialize(const Callback<bool>& onClose, const UserConsentLocalization& texts,
                                      const UserConsentSettings& settings) {
  _onClose = onClose;
  _isAccepted = false;
  _headerBlockController->Setup(settings.companyLogo, settings.brandLogo);
  const bool isAsGiven = texts.GetLocalization().GoesOverflow();
  const std::pair<Text*, std::string> words[] = {{_headerText, texts.GetGDPRHeaderLocalized()},
                                                 {_gdprText, texts.GetGDPRDescriptionLocalized(settings.companyName)},
                                                 {_termsText, ToOneLine(texts.GetGDPRTermsButtonTextLocalized())},
                                                 {_privacyText, ToOneLine(texts.GetGDPRPrivacyButtonTextLocalized())},
                                                 {_acceptText, texts.GetAcceptText()}};
  for (const auto& [text, word] : words) {
    text->SetAsGiven(isAsGiven);
    text->SetText(word);
  }
  if (isAsGiven) _gdprText->SetWraps(false);

  _acceptButton->onClick.Add(this, &GDPRWindowController::Accept);
  _closeButton->onClick.Add(this, &GDPRWindowController::Close);
  _termsButton->onClick.Add(this, [link = settings.termsLink] { UrlConfig::Open(link); });
  _privacyButton->onClick.Add(this, [link = settings.privacyLink] { UrlConfig::Open(link); });
  _eventSystem->SetActive(!EventSystem::Current());
  Appear();
}

Task<> GDPRWindowController::Appear() {
  _canvasGroup->SetAlpha(0);
  co_await Frames(4);  // its parts have found their sizes
  _canvasGroup->SetAlpha(1);
}

void GDPRWindowController::AddOnClickListener(const Callback<>& action) { _acceptButton->onClick.Add(action); }

void GDPRWindowController::Accept() {
  _isAccepted = true;
  if (_acceptSound) PlayCopy(*_acceptSound);
  Close();
}

void GDPRWindowController::Close() { std::exchange(_onClose, {})(_isAccepted); }

}  // namespace game
