#pragma once
#include "engine/objects/Type.h"

// One line describes a class for assets, templates, saves and look-ups:
//
//   class Gun : public Component {                       // Gun.h
//     FIELDS(Gun, Component, _speed, _fire, _holder)     // stands first; the members after it are private
//    public:
//     ...
//     float _speed = 0;
//     Ref<Body> _holder;                                 // the .cpp includes Body.h
//   };
//   REGISTER(Gun)                                        // Gun.cpp, in the class's namespace
namespace engine {

class Component;

/// What the frame loop calls on components. A class that does not override one is not in its list.
enum class FrameCall : uint8_t { PhysicsStep, Frame, LateFrame };
constexpr size_t kFrameCalls = 3;

/// All running components of one class, for one frame call. Those that left are empty places until the frame's end.
struct CallList {
  /// Calls list[at] up to `end`; `at` tells where an error came from.
  using Run = void (*)(const CallList& list, size_t end, size_t& at);

  std::vector<Component*> components;
  size_t holes = 0;
};

struct ClassInfo {
  std::string_view name;      // short: "Gun"
  std::string_view fullName;  // with its namespace where stored names carry one: "Corvanel.Save.OwnCorvanelSaveData"
  const ClassInfo* base;      // none for Object
  std::span<const FieldInfo> fields;  // its own ones; the base has the rest
  Object* (*create)();                // none for an abstract class
  std::string_view file;              // that registers it

  // Components only. Classes of lower `order` (their constant kOrder) run first.
  int order = 0;
  bool hasFirstFrame = false;
  std::array<CallList::Run, kFrameCalls> run{};
  mutable std::array<CallList*, kFrameCalls> lists{};

  bool IsA(const ClassInfo& other) const {
    for (const ClassInfo* info = this; info; info = info->base)
      if (info == &other) return true;
    return false;
  }
  /// The field of this name in the class or its bases, as assets write it.
  const FieldInfo* FindField(std::string_view field) const;

  /// Where in an object of exactly this class its T begins, asked once a pair. None when it is no T.
  template <class T>
  T* Cast(Object* object) const;

 private:
  static constexpr int32_t kUnknown = INT32_MIN, kNo = INT32_MIN + 1;
  static int NextCastId();
  int32_t& CastOffset(int id) const {
    if (size_t(id) >= _castOffsets.size()) AddCastOffsets(id);
    return _castOffsets[size_t(id)];
  }
  void AddCastOffsets(int id) const;
  mutable std::vector<int32_t> _castOffsets;
};

/// Whether assets mean this field by `written`: they begin with a small letter, whatever the code does.
bool IsField(std::string_view name, std::string_view written);

/// By short or full name; none when there is no such class.
const ClassInfo* FindClass(std::string_view name);
/// All registered classes that derive from `base`, by name.
std::vector<const ClassInfo*> ClassesOf(const ClassInfo& base);
/// Ends the program when another class has its name.
const ClassInfo& AddClass(const ClassInfo& info);

/// The name that is closest to `wanted`, for "did you mean"; empty when none is near.
std::string_view NearestName(std::string_view wanted, std::span<const std::string_view> names);
/// `; did you mean "Nearest"?`, the end of a message; empty when no name is near.
std::string DidYouMean(std::string_view wanted, const std::vector<std::string_view>& names);

template <class T>
T* ClassInfo::Cast(Object* object) const {
  static const int id = NextCastId();
  int32_t& offset = CastOffset(id);
  if (offset == kUnknown) {
    T* target = dynamic_cast<T*>(object);
    offset = target ? static_cast<int32_t>(reinterpret_cast<char*>(target) - reinterpret_cast<char*>(object)) : kNo;
  }
  return offset == kNo ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(object) + offset);
}

namespace describe {

template <class T>
void AddCallbacks(ClassInfo& info);  // in Component.h

ClassInfo MakeClass(std::string_view name, std::string_view fullName, const ClassInfo& base,
                    std::span<const FieldInfo> fields, std::string_view file);

/// Called from inside T, whose fields may be private.
template <class T>
ClassInfo MakeClass(std::string_view name, std::string_view fullName, std::span<const FieldInfo> fields,
                    std::string_view file) {
  ClassInfo info = MakeClass(name, fullName, T::Super::StaticClass(), fields, file);
  if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
    info.create = []() -> Object* { return new T; };
  if constexpr (std::is_base_of_v<Component, T>) AddCallbacks<T>(info);
  return info;
}

}  // namespace describe
}  // namespace engine

#define ENGINE_FIELDS_BODY(Self, ...)                                                   \
  template <class D = Self>                                                             \
  static std::span<const ::engine::FieldInfo> OwnFields() {                             \
    static constexpr std::array<::engine::FieldInfo, ENGINE_COUNT(__VA_ARGS__)> fields{ \
        {ENGINE_EACH(ENGINE_FIELD, D __VA_OPT__(, ) __VA_ARGS__)}};                     \
    return fields;                                                                      \
  }

/// Describes a class: itself, its base and the fields that assets, templates or saves hold.
#define FIELDS(Self, Base, ...)                                               \
 public:                                                                      \
  using Super = Base;                                                         \
  using Described = Self;                                                     \
  static const ::engine::ClassInfo& StaticClass();                            \
  const ::engine::ClassInfo& Class() const override { return StaticClass(); } \
                                                                              \
 private:                                                                     \
  ENGINE_FIELDS_BODY(Self, __VA_ARGS__)

/// In the class's .cpp, in its namespace. REGISTER_AS adds the full name under which save files and old data know it.
#define REGISTER(Self) REGISTER_AS(Self, "")
#define REGISTER_AS(Self, FullName)                                                          \
  const ::engine::ClassInfo& Self::StaticClass() {                                           \
    static const ::engine::ClassInfo info =                                                  \
        ::engine::describe::MakeClass<Self>(#Self, FullName, OwnFields<>(), __FILE__);       \
    return info;                                                                             \
  }                                                                                          \
  [[maybe_unused]] static const ::engine::ClassInfo& ENGINE_JOIN(registered_, __COUNTER__) = \
      ::engine::AddClass(Self::StaticClass());
