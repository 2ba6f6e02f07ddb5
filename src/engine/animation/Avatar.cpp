/*
 * Looks up the parts of a figure by name, throwing with a suggestion when there is none, and finds
 * the other name of a pair.
 */
#include "engine/animation/Avatar.h"

namespace engine {

REGISTER(Avatar)

const Avatar::Part& Avatar::Find(std::string_view name) const {
  if (const auto found = _parts.find(name); found != _parts.end()) return found->second;
  std::vector<std::string_view> names;
  for (const auto& [known, part] : _parts) names.push_back(known);
  throw std::runtime_error(fmt::format("\"{}\" is no part of {}{}", name, Path(), DidYouMean(name, names)));
}

std::string Avatar::Mirrored(const std::string& name) {
  std::string other = name;
  // Both tests read name and not other, so an L turned into R is not turned back.
  if (name.ends_with('L')) other.back() = 'R';
  if (name.ends_with('R')) other.back() = 'L';
  return other;
}

}  // namespace engine
