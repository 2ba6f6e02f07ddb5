/*
 * Maps asset ids to paths and resource paths back to ids. Both maps are filled together from one
 * text file at the first question, and each line holds an id followed directly by its path.
 */
#include "core/config/GuidUtils.h"

#include "engine/assets/Assets.h"
#include "engine/platform/SafeFile.h"

namespace game {

std::filesystem::path GuidUtils::GuidsPath() { return Assets::ShippedFolder() / "guids"; }

const GuidUtils::Ids& GuidUtils::Known() {
  static Ids ids;
  static std::filesystem::path readFrom;
  const std::filesystem::path path = GuidsPath();
  // The file is read again only when its path changes. The path is noted before reading, so a
  // missing file is logged once and not tried again.
  if (path == readFrom) return ids;
  readFrom = path;
  ids = {};
  const std::optional<std::string> text = SafeFile::Read(path);
  if (!text) log::Error("GuidMapper.Error can't find file : {}", path.string());
  for (std::string_view rest = text ? std::string_view(*text) : ""; !rest.empty();) {
    const std::string_view line = rest.substr(0, rest.find('\n'));
    // The last line may lack a line break: with 50 characters left, 50 go and not 51.
    rest.remove_prefix(std::min(line.size() + 1, rest.size()));
    // A line of 32 characters or fewer has no path after its id.
    if (line.size() <= GuidLength) continue;
    const std::string guid(line.substr(0, GuidLength)), asset(line.substr(GuidLength));
    ids.paths.emplace(guid, asset);
    // Assets outside the resource folders all share the empty key here, which is why
    // `ResourceToGuid` turns an empty path away.
    ids.ofResources.emplace(PathUtils::ResourcePath(asset), guid);
  }
  return ids;
}

std::string GuidUtils::GuidToAssetPath(const std::string& guid) {
  const auto found = GuidMap().find(guid);
  return found == GuidMap().end() ? "" : found->second;
}

std::string GuidUtils::ResourceToGuid(std::string_view resourcePath) {
  const auto found = Known().ofResources.find(resourcePath);
  return found == Known().ofResources.end() || resourcePath.empty() ? "" : found->second;
}

std::string PathUtils::ResourcePath(const std::string& assetPath) {
  const size_t folder = assetPath.find(ResourceFolder);
  return folder == assetPath.npos ? "" : RemovePathExtension(assetPath.substr(folder + ResourceFolder.size()));
}

std::string PathUtils::RemovePathExtension(const std::string& text) {
  // The search skips the last character, so a point at the very end does not count: "a.b." gives
  // "a".
  const size_t point = text.size() < 2 ? text.npos : text.find_last_of('.', text.size() - 2);
  return point == text.npos ? "" : text.substr(0, point);
}

}  // namespace game
