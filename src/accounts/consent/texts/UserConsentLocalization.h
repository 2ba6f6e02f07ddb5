#pragma once
#include "core/Engine.h"
#include "engine/assets/Asset.h"

namespace game {

/// The consent popup's words in one language. They are prepared for a text that shows letters as they stand.
class UserConsentLanguage {
 public:
  VALUE(UserConsentLanguage, languageIso, GDPRDescription, GDPRAcceptButton, GDPRHeader, GDPRTermsButton,
        GDPRPrivacyButton)
  static constexpr const char* PlaceholderCompany = "<companyname>";
  std::string languageIso;  // "en-US"
  std::string GDPRDescription, GDPRAcceptButton, GDPRHeader, GDPRTermsButton, GDPRPrivacyButton;

  bool IsArabic() const { return languageIso == "ar"; }
  bool IsHebrew() const { return languageIso == "iw-IL"; }
  bool IsHindi() const { return languageIso == "hi"; }
  bool IsThai() const { return languageIso == "th"; }
  bool GoesOverflow() const { return IsArabic() || IsHebrew(); }
  /// The same language, whatever the country.
  bool FallbackIso(std::string_view iso) const;

  std::string Header() const { return Prepared(GDPRHeader); }
  std::string Terms() const { return Prepared(GDPRTermsButton); }
  std::string Privacy() const { return Prepared(GDPRPrivacyButton); }
  std::string Accept() const { return Prepared(GDPRAcceptButton); }
  std::string Description(const std::string& companyName) const;

 private:
  std::string Prepared(const std::string& text) const;
  std::string ArabicDescription(const std::string& companyName) const;
};

/// The consent popup's words. It begins in the system's language, and has nothing to do with the game's own choice.
class UserConsentLocalization : public Asset {
  FIELDS(UserConsentLocalization, Asset, localizations)
 public:
  static constexpr const char* EnglishIso = "en-US";
  std::vector<UserConsentLanguage> localizations;

  void OnLoaded() override;
  /// Throws for a language that nobody has written.
  void SetLanguage(const std::string& iso);
  void SetLanguageOrEnglish(const std::string& iso);
  static std::string GetLanguageIso();
  const UserConsentLanguage& GetLocalization() const;

  std::string GetGDPRHeaderLocalized() const { return GetLocalization().Header(); }
  std::string GetGDPRDescriptionLocalized(const std::string& companyName) const {
    return GetLocalization().Description(companyName);
  }
  std::string GetGDPRTermsButtonTextLocalized() const { return OnTwoLines(GetLocalization().Terms()); }
  std::string GetGDPRPrivacyButtonTextLocalized() const { return OnTwoLines(GetLocalization().Privacy()); }
  std::string GetAcceptText() const { return GetLocalization().Accept(); }

 private:
  const UserConsentLanguage* Find(const std::string& iso) const;
  static std::string OnTwoLines(std::string text);

  std::string _currentLanguage;
};

}  // namespace game
