#pragma once
#include "core/Engine.h"

namespace game {

enum class TypeSorterVisual : int32_t { Default = 0, Full = 1, AssemblySlash = 2 };
ENUM(TypeSorterVisual, Default, Full, AssemblySlash)

/// Makes and copies objects of described classes, and writes the names of those.
struct SystemUtils {
  /// None when the class is no T, or abstract.
  template <class T>
  static std::unique_ptr<T> CreateInstance(const ClassInfo& type) {
    return type.create && type.IsA(T::StaticClass()) ? std::unique_ptr<T>(static_cast<T*>(type.create())) : nullptr;
  }
  /// With copies of all that the object owns; what it refers to is shared.
  template <class T>
  static std::unique_ptr<T> MakeCopy(const T& src) {
    return std::unique_ptr<T>(static_cast<T*>(CopyObject(src).release()));
  }

  static void SortTypes(std::vector<const ClassInfo*>& types, TypeSorterVisual visual);
  /// "Gun", "Corvanel.Save.Gun" or "Corvanel/Save/Gun".
  static std::string TypeStringify(const ClassInfo& type, TypeSorterVisual visual);
};

}  // namespace game
