#pragma once
#include "core/Engine.h"

namespace game {

/// Names a class in an asset; it stands for that class and all that derive from it. An asset that names none that there
/// is cannot be read.
class ClassReference {
 public:
  ClassReference() = default;
  explicit ClassReference(std::string_view name) : _info(FindClass(name)) {}

  static bool Parse(std::string_view text, ClassReference& value);
  std::string ToText() const { return _info ? std::string(_info->name) : ""; }
  bool Includes(const Object& object) const { return _info && object.Class().IsA(*_info); }
  /// None when the asset names none.
  const ClassInfo* Info() const { return _info; }

 private:
  const ClassInfo* _info = nullptr;
};

}  // namespace game
