#pragma once
#include <string>

namespace game {

/// Stands in for the publisher's server that knows where a player is, and in which countries the consent form is
/// needed. It answers for the addresses below "https://services.knockabout.example/".
struct RegionService {
  /// Two letters; empty for the country that the system is set to.
  static inline std::string Country;
};

}  // namespace game
