#include "accounts/consent/ConsentCountries.h"

#include <nlohmann/json.hpp>

#include "accounts/consent/ConsentLog.h"
#include "core/time/DateTime.h"
#include "core/utils/StringUtils.h"
#include "engine/platform/Device.h"
#include "engine/platform/HttpRequest.h"
#include "engine/platform/Preferences.h"

namespace game {
namespace {

constexpr const char* kCodes = "CMP_CountryCodes";
constexpr const char* kCodesDate = "CMP_CountryCodesDate";
constexpr const char* kRegion = "CMP_region_code";
constexpr const char* kRegionDate = "CMP_date_country_fetched";
constexpr double kTimeoutSeconds = 7;
constexpr size_t kPreviewLetters = 300;

Preferences& Cache() { return Preferences::OfGame(); }
std::string Today() { return DateTime::Now().Format("yyyy-MM-dd"); }
bool IsOfToday(const char* key, const char* dateKey) { return Cache().Has(key) && Cache().GetText(dateKey) == Today(); }
void KeepForToday(const char* key, const char* dateKey, const std::string& text) {
  Cache().SetText(key, text);
  Cache().SetText(dateKey, Today());
  Cache().Save();
}

std::string Preview(std::string text) {
  if (text.empty()) return "<empty>";
  std::replace_if(
      text.begin(), text.end(), [](char letter) { return letter == '\r' || letter == '\n'; }, ' ');
  return text.size() > kPreviewLetters ? text.substr(0, kPreviewLetters) + "..." : text;
}

/// Empty when the answer is of no use.
std::string RegionIn(const HttpResponse& response, const std::string& url) {
  const std::string body = StringUtils::Trim(response.body);
  if (!response.IsSuccess() || body.empty()) {
    ConsentLog::Info("GeoIP failure. reason={} url={} http={} error={} bodyPreview={}",
                     response.IsSuccess() ? "empty_body" : "request_failed", url, response.status,
                     response.IsSuccess() ? "unknown" : response.error, Preview(response.body));
    return "";
  }
  const auto json = nlohmann::json::parse(body, nullptr, false);
  if (json.is_discarded()) {
    ConsentLog::Error("GeoIP parse error. url={} msg=no JSON bodyPreview={}", url, Preview(body));
    return "";
  }
  const auto found = json.is_object() ? json.find("country_code") : json.end();
  const std::string code =
      found != json.end() && found->is_string() ? StringUtils::Trim(found->get<std::string>()) : "";
  if (code.empty())
    ConsentLog::Error("GeoIP missing country_code. url={} http={} bodyPreview={}", url, response.status, Preview(body));
  return StringUtils::ToCase(code, StringCaseType::Lower);
}

}  // namespace

std::vector<std::string> ConsentCountries::BuiltInCodes() {
  return {"at", "be", "bg", "hr", "cy", "cz", "dk", "ee", "fi", "fr", "de", "gr", "hu", "ie", "it", "lv", "lt",
          "lu", "mt", "nl", "pl", "pt", "ro", "sk", "si", "es", "se", "uk", "gb", "no", "li", "is", "br", "ch"};
}

const std::vector<std::string>& ConsentCountries::GdprRegion() {
  static const std::vector<std::string> region = [] {
    std::vector<std::string> codes = BuiltInCodes();
    std::erase(codes, "br");
    return codes;
  }();
  return region;
}

void ConsentCountries::Use(const std::string& list) {
  _cmpCountryCodes.clear();
  for (size_t from = 0; from <= list.size();) {
    const size_t to = std::min(list.find(',', from), list.size());
    _cmpCountryCodes.push_back(StringUtils::Trim(list.substr(from, to - from)));
    from = to + 1;
  }
}

void ConsentCountries::UseCachedCmpCountriesList() {
  const std::string list = Cache().GetText(kCodes);
  if (!Cache().Has(kCodes)) return ConsentLog::Info("Using built-in CMP countries list");
  Use(list);
  ConsentLog::Info("Using the cached CMP countries list of the preferences: {}", list);
}

Task<> ConsentCountries::UpdateCountries(Ref<Object> owner, ConsentCountries* countries) {
  ConsentLog::Info("Try update CMP countries list.");
  if (IsOfToday(kCodes, kCodesDate)) {
    countries->Use(Cache().GetText(kCodes));
    ConsentLog::Info("Using cached CMP countries list, since last update was today");
    co_return;
  }
  if (Device::Reachability() == Reachability::None) {
    ConsentLog::Info("Can't download CMP countries list, no internet connection, using cached one");
    countries->UseCachedCmpCountriesList();
    co_return;
  }
  const HttpResponse response = co_await HttpRequest::Get(countries->UrlCmpCountriesList, kTimeoutSeconds);
  if (!owner) co_return;
  const std::string list = StringUtils::Trim(response.body);
  if (response.IsSuccess() && !list.empty()) {
    countries->Use(list);
    ConsentLog::Info("Using downloaded country list: {}", list);
    KeepForToday(kCodes, kCodesDate, list);
    co_return;
  }
  if (response.IsSuccess())
    ConsentLog::Warning("Downloaded CMP countries list is empty");
  else
    ConsentLog::Info("Failed to download CMP countries list: {}", response.error);
  countries->UseCachedCmpCountriesList();
}

Task<std::string> ConsentCountries::GetRegion(std::string geoIpUrl) {
  if (IsOfToday(kRegion, kRegionDate)) {
    ConsentLog::Info("Not fetching geoip, since last successful fetch was less than 1 day ago.");
    co_return Cache().GetText(kRegion);
  }
  std::string code = RegionIn(co_await HttpRequest::Get(geoIpUrl, kTimeoutSeconds), geoIpUrl);
  if (code.empty()) co_return Cache().GetText(kRegion);
  if (IsValidRegion(code)) KeepForToday(kRegion, kRegionDate, code);
  co_return code;
}

void ConsentCountries::ClearRegionCache() { Cache().Delete(kRegion); }

}  // namespace game
