#pragma once
#include "core/Engine.h"

namespace game {

/// Knows in which countries the consent form is needed. The publisher's list replaces the built-in one; the last one
/// that came is kept.
class ConsentCountries {
 public:
  VALUE(ConsentCountries, UrlCmpCountriesList, GeoIpUrl, _cmpCountryCodes)
  std::string UrlCmpCountriesList;
  std::string GeoIpUrl;

  bool IsCmpRequiredForCountry(std::string_view code) const { return Has(_cmpCountryCodes, code); }
  bool IsCountryInGdprRegion(std::string_view code) const { return Has(GdprRegion(), code); }

  /// Asks at most once a day.
  static Task<> UpdateCountries(Ref<Object> owner, ConsentCountries* countries);

 private:
  static bool Has(const std::vector<std::string>& codes, std::string_view code) {
    return std::find(codes.begin(), codes.end(), code) != codes.end();
  }
  static const std::vector<std::string>& GdprRegion();
  static std::vector<std::string> BuiltInCodes();
  void Use(const std::string& list);
  void UseCachedCmpCountriesList();

  std::vector<std::string> _cmpCountryCodes = BuiltInCodes();
};

}  // namespace game
