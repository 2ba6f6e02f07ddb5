/*
 * Turns a class name from an asset into its class. Empty text passes as no class, while an unknown
 * name throws with suggestions.
 */
#include "core/config/ClassReference.h"

namespace game {

bool ClassReference::Parse(std::string_view text, ClassReference& value) {
  value._info = FindClass(text);
  if (value._info || text.empty()) return true;
  std::vector<std::string_view> names;
  for (const ClassInfo* info : ClassesOf(Object::StaticClass())) names.push_back(info->name);
  throw std::runtime_error(fmt::format("no class is called \"{}\"{}", text, DidYouMean(text, names)));
}

}  // namespace game
