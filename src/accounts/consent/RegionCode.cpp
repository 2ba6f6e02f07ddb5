#include "accounts/consent/RegionCode.h"

#include <nlohmann/json.hpp>

#include "accounts/consent/ConsentLog.h"
#include "accounts/consent/DailyText.h"
#include "core/utils/StringUtils.h"
#include "engine/platform/HttpRequest.h"

namespace game {
namespace {

constexpr DailyText kRegion("CMP_region_code", "CMP_date_country_fetched");
constexpr size_t kPreviewLetters = 300;

std::string Preview(std::string text) {
  if (text.empty()) return "<empty>";
  std::replace_if(text.begin(), text.end(), [](char letter) { return letter == '\r' || letter == '\n'; }, ' ');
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

Task<std::string> RegionCode::Get(std::string geoIpUrl) {
  if (kRegion.IsOfToday()) {
    ConsentLog::Info("Not fetching geoip, since last successful fetch was less than 1 day ago.");
    co_return kRegion.Get();
  }
  std::string code = RegionIn(co_await HttpRequest::Get(geoIpUrl, RequestTimeoutSeconds), geoIpUrl);
  if (code.empty()) co_return kRegion.Get();
  if (IsValid(code)) kRegion.Set(code);
  co_return code;
}

void RegionCode::ClearCache() { kRegion.Clear(); }

}  // namespace game
