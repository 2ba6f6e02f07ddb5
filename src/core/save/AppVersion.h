#pragma once
#include "core/Engine.h"

namespace game {

/// A version text such as "1.10.2", compared part by part. Missing parts, and parts that are no numbers, count as 0.
class AppVersion {
 public:
  explicit AppVersion(std::string version);

  const std::string& Version() const { return _version; }
  /// -1, 0 or 1; any version is above none.
  int CompareTo(const AppVersion* other) const;
  int CompareTo(const AppVersion& other) const { return CompareTo(&other); }

 private:
  std::string _version;
  std::vector<int32_t> _numbers;
};

struct AppVersionUtils {
  /// down < version <= up
  static bool IsUpgrade(const AppVersion& version, const AppVersion& down, const AppVersion& up) {
    return version.CompareTo(down) > 0 && version.CompareTo(up) <= 0;
  }
};

}  // namespace game
