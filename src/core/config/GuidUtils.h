#pragma once
#include "core/Engine.h"

namespace game {

/// The ids of all assets, from the file "guids" that the build writes beside them.
struct GuidUtils {
  static constexpr size_t GuidLength = 32;
  static std::filesystem::path GuidsPath();
  static const std::map<std::string, std::string>& GuidMap() { return Known().paths; }
  /// Empty for an unknown id.
  static std::string GuidToAssetPath(const std::string& guid);
  /// The id of what the engine loads by this path; empty when there is none.
  static std::string ResourceToGuid(std::string_view resourcePath);

 private:
  struct Ids {
    std::map<std::string, std::string> paths;
    std::map<std::string, std::string, std::less<>> ofResources;
  };
  static const Ids& Known();
};

struct PathUtils {
  static constexpr std::string_view ResourceFolder = "Resources/";
  /// "screens/MenuScreen" for "Resources/screens/MenuScreen.json"; empty outside the resource folders.
  static std::string ResourcePath(const std::string& assetPath);
  /// "a.b" for "a.b.c"; empty for a text without an extension.
  static std::string RemovePathExtension(const std::string& text);
};

}  // namespace game
