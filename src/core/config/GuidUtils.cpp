#include "core/config/GuidUtils.h"

#include "engine/assets/Assets.h"
#include "engine/platform/SafeFile.h"

namespace game {

std::filesystem::path GuidUtils::GuidsPath() { return Assets::ShippedFolder() / "guids"; }

const std::map<std::string, std::string>& GuidUtils::GuidMap() {
  static std::map<std::string, std::string> map;
  static std::filesystem::path readFrom;
  if (const auto path = GuidsPath(); path != readFrom) {
    readFrom = path;
    map.clear();
    const std::optional<std::string> text = SafeFile::Read(path);
    if (!text) log::Error("GuidMapper.Error can't find file : {}", path.string());
    for (std::string_view rest = text ? std::string_view(*text) : ""; !rest.empty();) {
      const std::string_view line = rest.substr(0, rest.find('\n'));
      rest.remove_prefix(std::min(line.size() + 1, rest.size()));
      if (line.size() > GuidLength) map.emplace(line.substr(0, GuidLength), line.substr(GuidLength));
    }
  }
  return map;
}

std::string GuidUtils::GuidToAssetPath(const std::string& guid) {
  const auto found = GuidMap().find(guid);
  return found == GuidMap().end() ? "" : found->second;
}

std::string PathUtils::RemovePathExtension(const std::string& text) {
  const size_t point = text.size() < 2 ? text.npos : text.find_last_of('.', text.size() - 2);
  return point == text.npos ? "" : text.substr(0, point);
}

}  // namespace game
