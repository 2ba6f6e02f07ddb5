#pragma once
#include "engine/objects/Each.h"
#include "engine/objects/Object.h"

// Descriptions of field types: one table a type, walked by the one reader, copier and writer that exist.
namespace engine {

struct ClassInfo;
struct Type;

enum class Kind : uint8_t {
  Bool,
  Integer,  // any width; `integer` reads and writes it with a range check
  Float,    // float or double
  Text,     // std::string
  Vector,   // 2 to 4 floats; a quaternion is written as its Euler angles
  Rotation,
  Enum,    // by name; flags as "A|B"
  Parsed,  // a value type with its own text form
  Struct,  // fields by name, or all in order as a list
  List,
  Map,
  Reference,  // Ref<T>
  Owned,      // std::unique_ptr<T>: a polymorphic object that belongs to this field
};

/// An owned object that its owner cannot do without: whoever leaves it out of an asset is told so.
template <class T>
struct Needed : std::unique_ptr<T> {
  using std::unique_ptr<T>::unique_ptr;
  using std::unique_ptr<T>::operator=;
};

struct EnumEntry {
  std::string_view name;
  int64_t value;
};

struct FieldInfo {
  std::string_view name;
  uint32_t offset;
  const Type* type;

  void* In(void* object) const { return static_cast<char*>(object) + offset; }
  const void* In(const void* object) const { return static_cast<const char*>(object) + offset; }
};

struct Type {
  Kind kind;
  uint32_t size;
  std::string_view name;                               // for messages
  void (*copy)(void* to, const void* from) = nullptr;  // only for what holds no references and no owned objects
  void (*onRead)(void*) = nullptr;                     // all of the value has been read; may throw what is wrong

  /// Fills a fresh value and puts it in place only when `fill` succeeds.
  bool (*replace)(void* to, bool (*fill)(void* fresh, void* context), void* context) = nullptr;

  // Bool, Integer, Enum. `set` refuses what the type cannot hold.
  bool (*setInteger)(void*, int64_t) = nullptr;
  int64_t (*getInteger)(const void*) = nullptr;
  std::span<const EnumEntry> (*entries)() = nullptr;

  // Parsed
  bool (*parse)(void*, std::string_view) = nullptr;
  std::string (*text)(const void*) = nullptr;

  // Struct
  std::span<const FieldInfo> (*fields)() = nullptr;

  // List and Map; a map's element is its value, `key` the type of its keys
  const Type* element = nullptr;
  const Type* key = nullptr;
  size_t (*count)(const void*) = nullptr;
  void* (*at)(void*, size_t) = nullptr;
  void* (*add)(void*, const void* key) = nullptr;  // a fresh element at the end, or the one of this key
  void (*clear)(void*) = nullptr;
  void (*each)(const void*, void (*visit)(void* context, const void* key, const void* value), void* context) = nullptr;

  bool isNeeded = false;  // Owned only

  // Reference and Owned. The target's class is none for an interface.
  const ClassInfo* (*target)() = nullptr;
  Object* (*get)(const void*) = nullptr;
  bool (*set)(void*, Object*) = nullptr;  // Owned takes the object over; false when it is of another kind
};

/// The one description of T, made by the compiler where it is first used.
template <class T>
struct TypeOf {
  static const Type value;
};

// What a value type says about itself.
template <class T>
concept HasTextForm = requires(const T& value, std::string_view text, T& out) {
  { T::Parse(text, out) } -> std::same_as<bool>;
  { value.ToText() } -> std::convertible_to<std::string>;
};
template <class T>
concept HasFields = requires { T::StructFields(); };
/// A value type that is written like its one member, and checks or completes it in `OnRead`.
template <class T>
concept IsWrittenAsMember = requires(T& value) {
  typename T::WrittenAs;
  value.OnRead();
};
template <class T>
concept HasEntries = requires(T value) { EnumEntries(value); };

namespace describe {

template <class T>
constexpr std::string_view NameOf() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... [T = game::Gun]"
  const auto from = text.find("T = ") + 4;
  text = text.substr(from, text.rfind(']') - from);
  const auto colon = text.find_last_of(':');
  return colon == text.npos || text.find('<') != text.npos ? text : text.substr(colon + 1);
}
template <class T>
inline constexpr std::string_view name_of = NameOf<T>();

template <class T>
struct IsList : std::false_type {};
template <class E>
struct IsList<std::vector<E>> : std::true_type {};
template <class E, size_t N>
struct IsList<std::array<E, N>> : std::true_type {};

template <class T>
concept IsMap = requires(T& map, const typename T::key_type& key) {
  typename T::mapped_type;
  map[key];
  map.clear();
};

template <class T>
struct Pointee {};
template <class T>
struct Pointee<Ref<T>> {
  using Target = T;
};
template <class T>
struct Pointee<std::unique_ptr<T>> {
  using Target = T;
};
template <class T>
struct Pointee<Needed<T>> {
  using Target = T;
};

/// Copied by plain assignment: no references that a copied tree would have to turn to its own objects.
template <class T>
constexpr bool IsPlain() {
  if constexpr (IsList<T>::value)
    return IsPlain<typename T::value_type>();
  else if constexpr (IsWrittenAsMember<T>)
    return IsPlain<typename T::WrittenAs>();
  else
    return std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string> ||
           std::is_same_v<T, glm::vec2> || std::is_same_v<T, glm::vec3> || std::is_same_v<T, glm::vec4> ||
           std::is_same_v<T, glm::quat> || HasTextForm<T>;
}

template <class T>
const ClassInfo* TargetClass() {
  if constexpr (std::is_base_of_v<Object, T>)
    return &T::StaticClass();
  else
    return nullptr;
}

template <class T>
constexpr Type Make() {
  Type type{};
  type.size = sizeof(T);
  type.name = name_of<T>;
  if constexpr (IsPlain<T>())
    type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };

  if constexpr (std::is_default_constructible_v<T> && std::is_move_assignable_v<T>)
    type.replace = [](void* to, bool (*fill)(void*, void*), void* context) {
      T fresh{};
      if (!fill(&fresh, context)) return false;
      *static_cast<T*>(to) = std::move(fresh);
      return true;
    };

  if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
    type.kind = std::is_same_v<T, bool> ? Kind::Bool : std::is_enum_v<T> ? Kind::Enum : Kind::Integer;
    type.setInteger = [](void* to, int64_t value) {
      if constexpr (!std::is_enum_v<T>)
        if (!std::in_range<std::conditional_t<std::is_same_v<T, bool>, uint8_t, T>>(value)) return false;
      *static_cast<T*>(to) = static_cast<T>(value);
      return true;
    };
    type.getInteger = [](const void* from) { return static_cast<int64_t>(*static_cast<const T*>(from)); };
    if constexpr (std::is_enum_v<T>) {
      static_assert(HasEntries<T>, "describe the enumeration with ENUM(Name, values...)");
      type.entries = []() -> std::span<const EnumEntry> { return EnumEntries(T{}); };
    }
  } else if constexpr (std::is_floating_point_v<T>) {
    type.kind = Kind::Float;
  } else if constexpr (std::is_same_v<T, std::string>) {
    type.kind = Kind::Text;
  } else if constexpr (std::is_same_v<T, glm::vec2> || std::is_same_v<T, glm::vec3> || std::is_same_v<T, glm::vec4>) {
    type.kind = Kind::Vector;
  } else if constexpr (std::is_same_v<T, glm::quat>) {
    type.kind = Kind::Rotation;
  } else if constexpr (HasTextForm<T>) {
    type.kind = Kind::Parsed;
    type.parse = [](void* to, std::string_view text) { return T::Parse(text, *static_cast<T*>(to)); };
    type.text = [](const void* from) -> std::string { return static_cast<const T*>(from)->ToText(); };
  } else if constexpr (HasFields<T>) {
    type.kind = Kind::Struct;
    type.fields = [] { return T::StructFields(); };
    if constexpr (requires(T& value) { value.OnRead(); })
      type.onRead = [](void* value) { static_cast<T*>(value)->OnRead(); };
  } else if constexpr (IsList<T>::value) {
    using Element = typename T::value_type;
    static_assert(!std::is_same_v<T, std::vector<bool>>, "use std::vector<uint8_t>, whose elements have addresses");
    type.kind = Kind::List;
    type.element = &TypeOf<Element>::value;
    type.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
    type.at = [](void* list, size_t index) -> void* { return &(*static_cast<T*>(list))[index]; };
    if constexpr (requires(T& list) { list.emplace_back(); }) {
      type.add = [](void* list, const void*) -> void* { return &static_cast<T*>(list)->emplace_back(); };
      type.clear = [](void* list) { static_cast<T*>(list)->clear(); };
    }
  } else if constexpr (IsMap<T>) {
    using Key = typename T::key_type;
    type.kind = Kind::Map;
    type.element = &TypeOf<typename T::mapped_type>::value;
    type.key = &TypeOf<Key>::value;
    type.count = [](const void* map) -> size_t { return static_cast<const T*>(map)->size(); };
    type.add = [](void* map, const void* key) -> void* {
      return &(*static_cast<T*>(map))[*static_cast<const Key*>(key)];
    };
    type.clear = [](void* map) { static_cast<T*>(map)->clear(); };
    type.each = [](const void* map, void (*visit)(void*, const void*, const void*), void* context) {
      for (const auto& [key, value] : *static_cast<const T*>(map)) visit(context, &key, &value);
    };
  } else if constexpr (requires { typename Pointee<T>::Target; }) {
    using Target = typename Pointee<T>::Target;
    static_assert(requires { sizeof(Target); }, "include the header of the class that this field points to");
    constexpr bool owned = std::is_base_of_v<std::unique_ptr<Target>, T>;
    type.isNeeded = std::is_same_v<T, Needed<Target>>;
    type.kind = owned ? Kind::Owned : Kind::Reference;
    type.target = &TargetClass<Target>;
    if constexpr (owned) {
      static_assert(std::is_base_of_v<Object, Target>, "an owned field holds an Object");
      type.get = [](const void* from) -> Object* { return static_cast<const T*>(from)->get(); };
    } else {
      type.get = [](const void* from) -> Object* {
        Target* target = *static_cast<const T*>(from);
        if constexpr (std::is_base_of_v<Object, Target>)
          return target;
        else
          return dynamic_cast<Object*>(target);
      };
    }
    type.set = [](void* to, Object* object) {
      Target* target = dynamic_cast<Target*>(object);
      if (object && !target) return false;
      if constexpr (owned)
        static_cast<T*>(to)->reset(target);
      else
        *static_cast<T*>(to) = target;
      return true;
    };
  } else {
    static_assert(HasFields<T>, "this field type has no description: give the struct a VALUE(...) line");
  }
  return type;
}

template <IsWrittenAsMember T>
constexpr Type Make() {
  static_assert(std::is_standard_layout_v<T> && sizeof(T) == sizeof(typename T::WrittenAs));
  Type type = Make<typename T::WrittenAs>();
  type.name = name_of<T>;
  if constexpr (IsPlain<T>())
    type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  type.onRead = [](void* value) { static_cast<T*>(value)->OnRead(); };
  return type;
}

}  // namespace describe

template <class T>
constinit const Type TypeOf<T>::value = describe::Make<T>();

// Nearly every class has fields of these: they are compiled once, in Type.cpp.
extern template struct TypeOf<bool>;
extern template struct TypeOf<int32_t>;
extern template struct TypeOf<int64_t>;
extern template struct TypeOf<float>;
extern template struct TypeOf<std::string>;
extern template struct TypeOf<std::vector<std::string>>;
extern template struct TypeOf<glm::vec2>;
extern template struct TypeOf<glm::vec3>;

}  // namespace engine

#define ENGINE_FIELD(Self, field)                                           \
  ::engine::FieldInfo{#field, static_cast<uint32_t>(offsetof(Self, field)), \
                      &::engine::TypeOf<decltype(Self::field)>::value},
#define ENGINE_ENTRY(Enum, entry) ::engine::EnumEntry{#entry, static_cast<int64_t>(Enum::entry)},

/// Describes a value type; stands first in the struct: `struct Range { VALUE(Range, min, max) float min = 0, max = 1;
/// };`
#define VALUE(Self, ...)                                                                         \
  template <class D = Self>                                                                      \
  static std::span<const ::engine::FieldInfo> StructFields() {                                   \
    static constexpr ::engine::FieldInfo fields[] = {ENGINE_EACH(ENGINE_FIELD, D, __VA_ARGS__)}; \
    return fields;                                                                               \
  }

/// Names the values of an enumeration; stands after it, in its namespace.
#define ENUM(Enum, ...)                                                                              \
  [[maybe_unused]] inline std::span<const ::engine::EnumEntry> EnumEntries(Enum) {                   \
    static constexpr ::engine::EnumEntry entries[] = {ENGINE_EACH(ENGINE_ENTRY, Enum, __VA_ARGS__)}; \
    return entries;                                                                                  \
  }
