#pragma once
#include "core/Engine.h"

namespace game {

/// The country in which the network sees the player, in two small letters.
struct RegionCode {
  static constexpr double RequestTimeoutSeconds = 7;
  /// Asks at most once a day. Empty when nobody knows.
  static Task<std::string> Get(std::string geoIpUrl);
  static void ClearCache();
  static bool IsValid(std::string_view code) { return code.size() == 2; }
};

}  // namespace game
