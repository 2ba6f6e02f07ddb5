/*
 * Writes class names in a chosen style and sorts lists of classes by that same text, so the order
 * always matches the names as that style shows them.
 */
#include "core/utils/SystemUtils.h"

namespace game {

void SystemUtils::SortTypes(std::vector<const ClassInfo*>& types, TypeSorterVisual visual) {
  std::sort(types.begin(), types.end(), [visual](const ClassInfo* x, const ClassInfo* y) {
    return TypeStringify(*x, visual) < TypeStringify(*y, visual);
  });
}

std::string SystemUtils::TypeStringify(const ClassInfo& type, TypeSorterVisual visual) {
  std::string name(visual == TypeSorterVisual::Default ? type.name : type.fullName);
  if (visual == TypeSorterVisual::AssemblySlash) std::replace(name.begin(), name.end(), '.', '/');
  return name;
}

}  // namespace game
