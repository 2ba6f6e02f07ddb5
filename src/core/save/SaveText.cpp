#include "core/save/SaveText.h"

#include <nlohmann/json.hpp>

#include "core/utils/TextFormat.h"
#include "engine/maths/Number.h"

namespace game {
namespace {

using Json = nlohmann::ordered_json;

// Deeper nesting is no save of ours; reading it further could exhaust the stack.
constexpr int kMaximumDepth = 32;

// ---- Writing

template <class T>
void WriteNumber(std::string& out, T value) {
  // JSON has no text for what is no number; 0 reads back as one, while null would leave the constructor's value.
  const std::string text = ToText(std::isfinite(value) ? value : T(0));
  out += text;
  if (text.find_first_of(".E") == text.npos) out += ".0";
}

void WriteString(std::string& out, std::string_view text) {
  // Replaces broken bytes instead of failing: a damaged name must not cost the save.
  out += Json(text).dump(-1, ' ', false, Json::error_handler_t::replace);
}

std::string KeyText(const Type& type, const void* key) {
  if (type.kind == Kind::Text) return *static_cast<const std::string*>(key);
  if (type.kind == Kind::Parsed) return type.text(key);
  const int64_t number = type.getInteger(key);
  if (type.kind == Kind::Enum)
    for (const EnumEntry& entry : type.entries())
      if (entry.value == number) return std::string(entry.name);
  return std::to_string(number);
}

void WriteValue(std::string& out, const Type& type, const void* value);

void WriteMembers(std::string& out, std::span<const FieldInfo* const> fields, const void* object) {
  out += '{';
  for (const FieldInfo* field : fields) {
    if (out.back() != '{') out += ',';
    WriteString(out, field->name);
    out += ':';
    WriteValue(out, *field->type, field->In(object));
  }
  out += '}';
}

void WriteVector(std::string& out, const float* values, size_t count) {
  static constexpr const char* names[] = {"\"x\":", ",\"y\":", ",\"z\":", ",\"w\":"};
  out += '{';
  for (size_t i = 0; i < count; ++i) {
    out += names[i];
    WriteNumber(out, values[i]);
  }
  out += '}';
}

void WriteValue(std::string& out, const Type& type, const void* value) {
  switch (type.kind) {
    case Kind::Bool:
      out += *static_cast<const bool*>(value) ? "true" : "false";
      break;
    case Kind::Integer:
    case Kind::Enum:
      out += std::to_string(type.getInteger(value));
      break;
    case Kind::Float:
      if (type.size == sizeof(float))
        WriteNumber(out, *static_cast<const float*>(value));
      else
        WriteNumber(out, *static_cast<const double*>(value));
      break;
    case Kind::Text:
      WriteString(out, *static_cast<const std::string*>(value));
      break;
    case Kind::Parsed:
      WriteString(out, type.text(value));
      break;
    case Kind::Vector:
    case Kind::Rotation:
      WriteVector(out, static_cast<const float*>(value), type.size / sizeof(float));
      break;
    case Kind::Struct: {
      std::vector<const FieldInfo*> fields;
      for (const FieldInfo& field : type.fields()) fields.push_back(&field);
      WriteMembers(out, fields, value);
      break;
    }
    case Kind::List:
      out += '[';
      for (size_t i = 0; i < type.count(value); ++i) {
        if (i) out += ',';
        WriteValue(out, *type.element, type.at(const_cast<void*>(value), i));
      }
      out += ']';
      break;
    case Kind::Map: {
      struct Context {
        std::string& out;
        const Type& type;
        bool first = true;
      } context{out, type};
      out += '{';
      type.each(
          value,
          [](void* c, const void* key, const void* element) {
            auto& [text, map, first] = *static_cast<Context*>(c);
            if (!std::exchange(first, false)) text += ',';
            WriteString(text, KeyText(*map.key, key));
            text += ':';
            WriteValue(text, *map.element, element);
          },
          &context);
      out += '}';
      break;
    }
    case Kind::Owned: {
      const Object* owned = type.get(value);
      if (!owned) {
        out += "null";
        break;
      }
      std::vector<const FieldInfo*> fields;
      for (const ClassInfo* info = &owned->Class(); info; info = info->base)
        for (const FieldInfo& field : info->fields) fields.push_back(&field);
      WriteMembers(out, fields, owned);
      break;
    }
    case Kind::Reference:
      out += "null";
      break;  // scene objects are not saved
  }
}

// ---- Reading

bool ReadValue(const Type& type, void* to, const Json& json);

/// Any form of a number: stored ones may come from another type of the field.
std::optional<double> NumberIn(const Json& json) {
  if (json.is_number()) return json.get<double>();
  if (json.is_boolean()) return json.get<bool>() ? 1 : 0;
  if (!json.is_string()) return {};
  return engine::ToNumber<double>(json.get_ref<const std::string&>());
}

bool ReadEntry(const Type& type, void* to, std::string_view name) {
  for (const EnumEntry& entry : type.entries())
    if (entry.name == name) return type.setInteger(to, entry.value);
  return false;
}

std::optional<int64_t> IntegerIn(const Json& json) {
  if (json.is_number_unsigned() && json.get<uint64_t>() > uint64_t(INT64_MAX)) return {};
  if (json.is_number_integer()) return json.get<int64_t>();
  const auto number = NumberIn(json);
  if (!number || !(std::abs(*number) < 9e18)) return {};
  return int64_t(std::nearbyint(*number));
}

bool ReadEnum(const Type& type, void* to, const Json& json) {
  if (json.is_string() && ReadEntry(type, to, json.get_ref<const std::string&>())) return true;
  const auto number = IntegerIn(json);
  return number && type.setInteger(to, *number);
}

// `to` holds what a new object has there.
bool ReadInteger(const Type& type, void* to, const Json& json) {
  const int64_t least = std::min<int64_t>(type.getInteger(to), 0);
  const auto number = IntegerIn(json);
  if (!number || !type.setInteger(to, *number)) return false;
  return type.size > sizeof(int32_t) || type.setInteger(to, std::clamp<int64_t>(*number, least, SaveText::MostCount));
}

template <class T>
bool ReadFloat(void* to, const Json& json) {
  T& value = *static_cast<T*>(to);
  const auto number = NumberIn(json);
  if (!number || !(std::abs(*number) <= double(std::numeric_limits<T>::max()))) return false;
  value = std::max(T(*number), std::min(value, T(0)));
  return true;
}

/// One part of a larger whole. A number that does not fit stays as in a new object, and spoils nothing around it.
bool ReadPart(const Type& type, void* to, const Json& json) {
  const bool isNumber = type.kind == Kind::Integer || type.kind == Kind::Enum || type.kind == Kind::Float;
  return json.is_null() || ReadValue(type, to, json) || (isNumber && NumberIn(json));
}

bool ReadMembers(std::span<const FieldInfo> fields, void* to, const Json& json) {
  if (!json.is_object()) return false;
  return std::all_of(fields.begin(), fields.end(), [&](const FieldInfo& field) {
    const auto member = json.find(field.name);
    return member == json.end() || ReadPart(*field.type, field.In(to), *member);
  });
}

bool ReadVector(const Type& type, void* to, const Json& json) {
  static constexpr const char* names[] = {"x", "y", "z", "w"};
  if (!json.is_object()) return false;
  for (size_t i = 0; i < type.size / sizeof(float); ++i)
    if (const auto member = json.find(names[i]); member != json.end()) {
      if (!member->is_number()) return false;
      static_cast<float*>(to)[i] = member->get<float>();
    }
  return true;
}

bool ReadMap(const Type& type, void* to, const Json& json) {
  if (!json.is_object()) return false;
  type.clear(to);
  for (const auto& [name, value] : json.items()) {
    const auto place = [&](const void* key) { return ReadPart(*type.element, type.add(to, key), value); };
    if (type.key->kind == Kind::Text) {
      if (!place(&name)) return false;
      continue;
    }
    alignas(16) std::array<char, 32> key{};
    if (type.key->size > key.size()) return false;
    const bool isKnown = type.key->kind == Kind::Parsed
                             ? type.key->parse(key.data(), name)
                             : type.key->setInteger && ReadValue(*type.key, key.data(), Json(name));
    if (!isKnown || !place(key.data())) return false;
  }
  return true;
}

bool ReadValue(const Type& type, void* to, const Json& json) {
  switch (type.kind) {
    case Kind::Bool: {
      const auto number = NumberIn(json);
      return number && type.setInteger(to, *number != 0);
    }
    case Kind::Integer:
      return ReadInteger(type, to, json);
    case Kind::Enum:
      return ReadEnum(type, to, json);
    case Kind::Float:
      return type.size == sizeof(double) ? ReadFloat<double>(to, json) : ReadFloat<float>(to, json);
    case Kind::Text:
      if (json.is_structured()) return false;
      *static_cast<std::string*>(to) = json.is_string() ? json.get<std::string>() : json.dump();
      return true;
    case Kind::Parsed:
      return json.is_string() && type.parse(to, json.get_ref<const std::string&>());
    case Kind::Vector:
    case Kind::Rotation:
      return ReadVector(type, to, json);
    case Kind::Struct:
      if (!ReadMembers(type.fields(), to, json)) return false;
      if (type.onRead) type.onRead(to);
      return true;
    case Kind::List:
      if (!json.is_array()) return false;
      if (type.clear) {
        type.clear(to);
        for (size_t i = 0; i < json.size(); ++i) type.add(to, nullptr);
      }
      for (size_t i = 0; i < std::min(json.size(), type.count(to)); ++i)
        if (!ReadPart(*type.element, type.at(to, i), json[i])) return false;
      return true;
    case Kind::Map:
      return ReadMap(type, to, json);
    case Kind::Owned: {
      // Of the field's own class: stored texts name none.
      const ClassInfo& info = *type.target();
      if (!info.create) return false;
      std::unique_ptr<Object> owned(info.create());
      for (const ClassInfo* one = &info; one; one = one->base)
        if (!ReadMembers(one->fields, owned.get(), json)) return false;
      return type.set(to, owned.release());
    }
    case Kind::Reference:
      return false;
  }
  return false;
}

}  // namespace

struct SaveText::Data {
  Json json;
};

std::string SaveText::Write(std::span<const FieldInfo* const> fields, const void* object) {
  std::string out;
  WriteMembers(out, fields, object);
  return out;
}

SaveText::SaveText(std::string_view text) : _data(std::make_unique<Data>()) {
  const auto limitDepth = [](int depth, Json::parse_event_t, Json&) {
    if (depth > kMaximumDepth) throw std::runtime_error("the text is nested too deeply");
    return true;
  };
  _data->json = Json::parse(text, limitDepth);
  if (!_data->json.is_object()) throw std::runtime_error("the text holds no object");
}

SaveText::~SaveText() = default;
SaveText::SaveText(SaveText&&) noexcept = default;

bool SaveText::Fill(const FieldInfo& field, void* object) const {
  const auto member = _data->json.find(field.name);
  if (member == _data->json.end() || member->is_null()) return true;
  if (field.type->kind == Kind::Integer || field.type->kind == Kind::Float)
    return ReadValue(*field.type, field.In(object), *member);
  struct Context {
    const Type& type;
    const Json& json;
  } context{*field.type, *member};
  // Into a fresh value first: a member that does not fit as a whole changes nothing.
  return field.type->replace(
      field.In(object),
      [](void* fresh, void* c) {
        return ReadValue(static_cast<Context*>(c)->type, fresh, static_cast<Context*>(c)->json);
      },
      &context);
}

std::optional<std::string> SaveText::TextOf(std::string_view name) const {
  const auto member = _data->json.find(name);
  if (member == _data->json.end() || !member->is_string()) return {};
  return member->get<std::string>();
}

}  // namespace game
