#pragma once
#include "engine/objects/SceneObject.h"

namespace engine {

/// What an asset lets happen when a control is used: the call of a method on an object's components.
struct BoundCall {
  VALUE(BoundCall, object, method, text)
  Ref<SceneObject> object;
  std::string method;
  std::string text;  // for methods that take one

  static void CallAll(const std::vector<BoundCall>& calls);
  /// Throws what an asset got wrong.
  static void Check(const std::vector<BoundCall>& calls);
};

}  // namespace engine
