#include "accounts/consent/texts/UserConsentLocalization.h"

#include "accounts/consent/ConsentLog.h"
#include "core/utils/StringUtils.h"
#include "engine/platform/Device.h"
#include "engine/text/VisualOrder.h"

namespace game {

REGISTER(UserConsentLocalization)

namespace {

constexpr size_t kLongLabel = 18, kLongCompany = 12;  // letters

std::string ToLower(std::string_view text) { return StringUtils::ToCase(text, StringCaseType::Lower); }
size_t CountLetters(std::string_view text) {
  return size_t(std::count_if(text.begin(), text.end(), [](char byte) { return (byte & 0xC0) != 0x80; }));
}
void Replace(std::string& text, std::string_view what, std::string_view by) {
  for (size_t at = text.find(what); at != text.npos; at = text.find(what, at + by.size()))
    text.replace(at, what.size(), by);
}
/// One letter before the place, which stays on the new line.
void BreakBefore(std::string& text, size_t place) {
  if (place == text.npos || place == 0) return;
  do --place;
  while (place > 0 && (text[place] & 0xC0) == 0x80);
  text.insert(place, "\n");
}

}  // namespace

bool UserConsentLanguage::FallbackIso(std::string_view iso) const {
  return iso.substr(0, iso.find('-')) == std::string_view(languageIso).substr(0, languageIso.find('-'));
}

std::string UserConsentLanguage::Prepared(const std::string& text) const {
  return IsArabic() ? ToVisualOrder(text) : IsHebrew() ? Reversed(text) : StringUtils::Trim(text);
}

std::string UserConsentLanguage::Description(const std::string& companyName) const {
  if (IsArabic()) return ArabicDescription(companyName);
  if (IsHebrew())
    return "ינא ,וז היצקילפאב שומיש ידי לע\nשומישה יאנתל יתמכסה תא עיבמ\nרשאמו " + companyName +
           " לש\n.תויטרפה תוינידמ תא יתארקש";
  std::string text = GDPRDescription;
  Replace(text, PlaceholderCompany, companyName);
  return StringUtils::Trim(text);
}

/// The words stand from the left to the right already, so a line that is broken by its width would begin with the last
/// ones: it is broken here, around the company, and the lines change places.
std::string UserConsentLanguage::ArabicDescription(const std::string& companyName) const {
  std::string text = GDPRDescription;
  Replace(text, PlaceholderCompany, companyName);
  text = ToVisualOrder(text);
  if (!companyName.empty()) {
    BreakBefore(text, text.find(companyName.front()));
    const size_t last = text.rfind(companyName.back());
    if (CountLetters(companyName) >= kLongCompany && last != text.npos) text.insert(last + 1, "\n");
  }
  BreakBefore(text, text.find("ط"));
  std::string lines;
  for (size_t end = text.size();;) {
    const size_t begin = end == 0 ? text.npos : text.rfind('\n', end - 1);
    const size_t from = begin == text.npos ? 0 : begin + 1;
    lines += text.substr(from, end - from) + "\n";
    if (begin == text.npos) return lines;
    end = begin;
  }
}

void UserConsentLocalization::OnLoaded() { SetLanguageOrEnglish(GetLanguageIso()); }

std::string UserConsentLocalization::GetLanguageIso() {
  const Device::Locale locale = Device::SystemLocale();
  const std::string code = ToLower(locale.language + "-" + locale.country);
  ConsentLog::Info("Lang ISO {}", code);
  return code;
}

const UserConsentLanguage* UserConsentLocalization::Find(const std::string& iso) const {
  std::string wanted = ToLower(iso);
  if (wanted.starts_with("he")) wanted.replace(0, 2, "iw");  // the texts call Hebrew by its older code
  for (const UserConsentLanguage& language : localizations)
    if (ToLower(language.languageIso) == wanted) return &language;
  for (const UserConsentLanguage& language : localizations)
    if (language.FallbackIso(wanted)) return &language;
  return nullptr;
}

void UserConsentLocalization::SetLanguage(const std::string& iso) {
  const UserConsentLanguage* language = Find(iso);
  if (!language) throw std::invalid_argument("nobody has written consent texts for the language \"" + iso + "\"");
  _currentLanguage = language->languageIso;
}

void UserConsentLocalization::SetLanguageOrEnglish(const std::string& iso) {
  const bool isWritten = Find(iso);
  if (!isWritten) ConsentLog::Info("Can't find language with iso {}!", iso);
  SetLanguage(isWritten ? iso : EnglishIso);
}

const UserConsentLanguage& UserConsentLocalization::GetLocalization() const {
  const UserConsentLanguage* language = Find(_currentLanguage);
  if (!language) throw std::logic_error("there are no consent texts");
  return *language;
}

std::string UserConsentLocalization::OnTwoLines(std::string text) {
  const size_t space = text.rfind(' ');
  if (CountLetters(text) >= kLongLabel && space != text.npos) text[space] = '\n';
  return StringUtils::Trim(text);
}

}  // namespace game
