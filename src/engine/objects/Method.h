#pragma once
#include "engine/objects/Class.h"

// Methods that assets call by name: from an event in an animation, from a button. Public ones, without parameters or
// with one text:
//
//   METHOD(FightButton, StartFight)     // in the class's .cpp, after REGISTER
namespace engine {

class SceneObject;

struct Method {
  std::string_view name;
  const ClassInfo* owner;
  void (*call)(Object& object, const std::string& text);
};

/// Of the class or its bases; none when it lets no assets call such a method.
const Method* FindMethod(const ClassInfo& info, std::string_view name);
/// Calls the method on all components of the object that have it; false when none does.
bool CallMethod(SceneObject& object, std::string_view name, const std::string& text = {});
/// Throws with the nearest right name when no class at all has such a method.
void RequireMethod(std::string_view name);

bool AddMethod(const Method& method);

namespace describe {

template <auto kMethod, class T>
void CallMethod(Object& object, const std::string& text) {
  if constexpr (std::is_invocable_v<decltype(kMethod), T&, const std::string&>)
    std::invoke(kMethod, static_cast<T&>(object), text);
  else
    std::invoke(kMethod, static_cast<T&>(object));
}

}  // namespace describe
}  // namespace engine

#define METHOD(Self, Name)                                               \
  [[maybe_unused]] static const bool ENGINE_JOIN(method_, __COUNTER__) = \
      ::engine::AddMethod({#Name, &Self::StaticClass(), &::engine::describe::CallMethod<&Self::Name, Self>});
