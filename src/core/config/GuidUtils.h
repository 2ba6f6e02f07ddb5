#pragma once
#include "core/Engine.h"

namespace game {

/// The ids of all assets, from the file "guids" that the build writes beside them.
struct GuidUtils {
  static constexpr size_t GuidLength = 32;
  static std::filesystem::path GuidsPath();
  static const std::map<std::string, std::string>& GuidMap();
  /// Empty for an unknown id.
  static std::string GuidToAssetPath(const std::string& guid);
};

struct PathUtils {
  /// "a.b" for "a.b.c"; empty for a text without an extension.
  static std::string RemovePathExtension(const std::string& text);
};

}  // namespace game
