#include "standins/consent/RegionService.h"

#include "core/Engine.h"
#include "engine/platform/Device.h"
#include "engine/platform/HttpRequest.h"
#include "standins/ServicesState.h"

namespace game {
namespace {

std::string CountryNow() {
  return RegionService::Country.empty() ? Device::SystemLocale().country : RegionService::Country;
}

HttpResponse TellRegion(const std::string& address) {
  if (Device::Reachability() == Reachability::None) return {0, "", "the network cannot be reached"};
  if (ServicesState::Now != ServicesState::Kind::Good) return {0, "", "Timeout was reached"};
  if (address.ends_with("/region")) return {200, fmt::format(R"({{"country_code": "{}"}})", CountryNow()), ""};
  if (address.ends_with("/place")) return {200, fmt::format(R"({{"country": "{}"}})", CountryNow()), ""};
  if (address.ends_with("/countries"))
    return {200,
            "at,be,bg,hr,cy,cz,dk,ee,fi,fr,de,gr,hu,ie,it,lv,lt,lu,mt,nl,pl,pt,ro,sk,si,es,se,uk,gb,no,li,is,br,ch",
            ""};
  return {404, "", "the server says 404"};
}

const bool isThere = [] {
  HttpRequest::AnswerFor("https://services.knockabout.example/", &TellRegion);
  Device::HasServicesItself();
  return true;
}();

}  // namespace
}  // namespace game
