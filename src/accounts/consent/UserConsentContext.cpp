#include "accounts/consent/UserConsentContext.h"

#include "accounts/consent/ConsentLog.h"
#include "core/time/DateTime.h"
#include "engine/platform/Preferences.h"

namespace game {
namespace {

constexpr const char* kGdpr = "cons";
constexpr const char* kAtt = "consatt";
constexpr const char* kCmp = "conscmp";
constexpr const char* kVersion = "consver";
constexpr const char* kTerms = "constpver";
constexpr double kCmpDays = 30;

Preferences& Store() { return Preferences::OfGame(); }
void Keep(const char* key, const std::string& text) {
  Store().SetText(key, text);
  Store().Save();
}
void Forget(const char* key) {
  Store().Delete(key);
  Store().Save();
}

/// "06/15/2026 14:03:27"
bool ParseGeneral(const std::string& text, DateTime& date) {
  int month, day, year, hour, minute, second, end = 0;
  if (std::sscanf(text.c_str(), "%2d/%2d/%4d %2d:%2d:%2d%n", &month, &day, &year, &hour, &minute, &second, &end) != 6 ||
      size_t(end) != text.size() || month < 1 || month > 12 || year < 1 || day < 1 ||
      day > DateTime::DaysInMonth(year, month) || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 ||
      second > 59)
    return false;
  date = DateTime(year, month, day, hour, minute, second, DateTime::Kind::Utc);
  return true;
}

}  // namespace

bool UserConsentContext::GdprConsent() const { return Store().GetInt(kGdpr) > 0; }
bool UserConsentContext::GdprEverAnswered() const { return Store().Has(kGdpr); }
void UserConsentContext::SetGdprConsent(bool isGiven) {
  if (!isGiven) return Forget(kGdpr);
  Store().SetInt(kGdpr, 1);
  Store().Save();
}

bool UserConsentContext::AttEverAnswered() const { return Store().Has(kAtt); }
void UserConsentContext::SetAttAnswered() {
  Store().SetInt(kAtt, 1);
  Store().Save();
}

bool UserConsentContext::CmpEverShown() const {
  const std::string text = Store().GetText(kCmp);
  if (text.empty()) return false;
  DateTime answered;
  if (!ParseGeneral(text, answered)) {
    Store().Delete(kCmp);
    return false;
  }
  const TimeSpan age = DateTime::UtcNow() - answered;
  if (age < TimeSpan()) SetCmpAnswered();  // by a clock that was ahead
  return age.TotalDays() < kCmpDays;
}
void UserConsentContext::SetCmpAnswered() const { Keep(kCmp, DateTime::UtcNow().ToString()); }
void UserConsentContext::ResetCmpAnswered() { Forget(kCmp); }

void UserConsentContext::SaveVersionOfPrivoAsCurrent() const {
  Keep(kVersion, _version);
  ConsentLog::Info("Save current version of Privo: {}!", _version);
}
void UserConsentContext::SaveTermsPrivacyVersion(const std::string& version) { Keep(kTerms, version); }
bool UserConsentContext::IsTermsPrivacyVersionMatch(const std::string& version) const {
  const std::string accepted = Store().GetText(kTerms);
  return !accepted.empty() && accepted == version;
}

}  // namespace game
