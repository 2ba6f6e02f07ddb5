#include "accounts/consent/ConsentCountries.h"

#include "accounts/consent/ConsentLog.h"
#include "accounts/consent/DailyText.h"
#include "accounts/consent/RegionCode.h"
#include "core/utils/StringUtils.h"
#include "engine/platform/Device.h"
#include "engine/platform/HttpRequest.h"

namespace game {
namespace {

constexpr DailyText kCodes("CMP_CountryCodes", "CMP_CountryCodesDate");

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
  if (!kCodes.IsKnown()) return ConsentLog::Info("Using built-in CMP countries list");
  const std::string list = kCodes.Get();
  Use(list);
  ConsentLog::Info("Using the cached CMP countries list of the preferences: {}", list);
}

Task<> ConsentCountries::UpdateCountries(Ref<Object> owner, ConsentCountries* countries) {
  ConsentLog::Info("Try update CMP countries list.");
  if (kCodes.IsOfToday()) {
    countries->Use(kCodes.Get());
    ConsentLog::Info("Using cached CMP countries list, since last update was today");
    co_return;
  }
  if (Device::Reachability() == Reachability::None) {
    ConsentLog::Info("Can't download CMP countries list, no internet connection, using cached one");
    countries->UseCachedCmpCountriesList();
    co_return;
  }
  const HttpResponse response =
      co_await HttpRequest::Get(countries->UrlCmpCountriesList, RegionCode::RequestTimeoutSeconds);
  if (!owner) co_return;
  const std::string list = StringUtils::Trim(response.body);
  if (response.IsSuccess() && !list.empty()) {
    countries->Use(list);
    ConsentLog::Info("Using downloaded country list: {}", list);
    kCodes.Set(list);
    co_return;
  }
  if (response.IsSuccess())
    ConsentLog::Warning("Downloaded CMP countries list is empty");
  else
    ConsentLog::Info("Failed to download CMP countries list: {}", response.error);
  countries->UseCachedCmpCountriesList();
}

}  // namespace game
