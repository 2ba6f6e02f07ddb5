#include "core/save/AppVersion.h"

#include "engine/maths/Number.h"

namespace game {
namespace {

int32_t ReadPart(std::string_view part) {
  const auto isSpace = [](char letter) { return std::isspace(static_cast<unsigned char>(letter)) != 0; };
  while (!part.empty() && isSpace(part.front())) part.remove_prefix(1);
  while (!part.empty() && isSpace(part.back())) part.remove_suffix(1);
  if (part.starts_with('+')) part.remove_prefix(1);
  return engine::ToNumber<int32_t>(part).value_or(0);
}

}  // namespace

AppVersion::AppVersion(std::string version) : _version(std::move(version)) {
  std::string_view rest = _version;
  for (;;) {
    const size_t point = rest.find('.');
    _numbers.push_back(ReadPart(rest.substr(0, point)));
    if (point == rest.npos) break;
    rest.remove_prefix(point + 1);
  }
}

int AppVersion::CompareTo(const AppVersion* other) const {
  if (!other) return 1;
  const auto part = [](const std::vector<int32_t>& numbers, size_t at) {
    return at < numbers.size() ? numbers[at] : 0;
  };
  for (size_t i = 0; i < std::max(_numbers.size(), other->_numbers.size()); ++i) {
    const int32_t mine = part(_numbers, i), theirs = part(other->_numbers, i);
    if (mine != theirs) return mine < theirs ? -1 : 1;
  }
  return 0;
}

}  // namespace game
