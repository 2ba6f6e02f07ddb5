/*
 * Finds and calls methods by name, from a table that `METHOD` lines fill while the program starts.
 */
#include "engine/objects/Method.h"

#include "engine/objects/SceneObject.h"

namespace engine {
namespace {

std::vector<Method>& AllMethods() {
  // Made on first use, because the registering statics of different source files run in no fixed
  // order.
  static auto& methods = *new std::vector<Method>;
  return methods;
}

}  // namespace

bool AddMethod(const Method& method) {
  AllMethods().push_back(method);
  return true;
}

const Method* FindMethod(const ClassInfo& info, std::string_view name) {
  // The first registered match wins, even if a nearer class registers the same name later.
  for (const Method& method : AllMethods())
    if (method.name == name && info.IsA(*method.owner)) return &method;
  return nullptr;
}

bool CallMethod(SceneObject& object, std::string_view name, const std::string& text) {
  bool called = false;
  // This list is a copy: components that a called method adds are not called in this round.
  for (Component* component : object.Components()) {
    if (component->IsRetired()) continue;  // an earlier one ended it
    const Method* method = FindMethod(component->Class(), name);
    if (!method) continue;
    method->call(*component, text);
    called = true;
  }
  return called;
}

void RequireMethod(std::string_view name) {
  std::vector<std::string_view> names;
  for (const Method& method : AllMethods()) {
    if (method.name == name) return;
    names.push_back(method.name);
  }
  throw std::runtime_error(fmt::format("nothing can be called \"{}\"{}", name, DidYouMean(name, names)));
}

}  // namespace engine
