#include "engine/assets/reading/ValueReader.h"

#include <deque>
#include <nlohmann/json.hpp>

#include "engine/assets/Assets.h"
#include "engine/assets/ColorNames.h"
#include "engine/objects/Transform.h"

namespace engine::reading {
namespace {

/// "Fade" among the `UiTweenSettings` is the `FadeUiTweenSettings`.
const ClassInfo* FindKind(const std::string& name, const ClassInfo& base) {
  const ClassInfo* info = FindClass(name + std::string(base.name));
  return info && info->IsA(base) && info->create ? info : nullptr;
}

/// Tests register classes of their own, which nobody means who writes an asset of the game.
bool IsOfTests(const ClassInfo& info) {
  return ptrdiff_t(info.file.rfind("/tests/")) > ptrdiff_t(info.file.rfind("/src/"));
}

/// Below the scope, then below what is around it.
SceneObject* FindNear(SceneObject* scope, std::string_view path) {
  const size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  for (SceneObject* from = scope; from; from = from->Parent()) {
    SceneObject* found = nullptr;
    from->VisitTree([&](SceneObject& object) {
      if (!found && object.Name() == name)
        found = slash == path.npos ? &object : object.FindChild(path.substr(slash + 1));
      return !found;
    });
    if (found) return found;
  }
  return nullptr;
}

/// What no field can hold.
bool IsBeyond(const Json& number) {
  return number.is_number_float() ? std::abs(number.get<double>()) > double(std::numeric_limits<float>::max())
                                  : number.is_number_unsigned() && number.get<uint64_t>() > uint64_t(INT64_MAX);
}

constexpr std::string_view kAll = "/*";

/// The paths that "skins/weapons/*" stands for in a list: the assets of that folder that the list does not name itself.
Json PathsOf(std::string_view folder, const Json& list) {
  Json paths = Json::array();
  for (std::string& path : Assets::List(folder))
    if (path.find('/', folder.size() + 1) == path.npos && std::find(list.begin(), list.end(), path) == list.end())
      paths.push_back(std::move(path));
  return paths;
}

}  // namespace

void ValueReader::Expected(std::string_view what, const Json& found, const Place& place) {
  _errors.Add(place, fmt::format("expected {}, found {}", what, Shown(found)));
}

const ClassInfo* ValueReader::FindClassFor(std::string_view name, const ClassInfo& base, const Place& place) {
  const ClassInfo* info = FindClass(name);
  if (info && info->IsA(base) && info->create) return info;
  std::vector<std::string_view> names;
  for (const ClassInfo* one : ClassesOf(base))
    if (one->create && IsOfTests(*one) == IsOfTests(base)) names.push_back(one->name);
  const char* why = info && info->IsA(base) ? "is abstract" : info ? "is of another kind" : "is unknown";
  _errors.Add(place, fmt::format("{} class \"{}\" {}{}", base.name, name, why, DidYouMean(name, names)));
  return nullptr;
}

void ValueReader::ExpectNeeded(std::string_view owner, std::span<const FieldInfo> fields, const void* in,
                               const Place& place) {
  for (const FieldInfo& field : fields)
    if (field.type->isNeeded && !field.type->get(field.In(in)))
      _errors.Add(place, fmt::format("{} lacks \"{}\", a kind of {}", owner,
                                     field.name.substr(field.name.starts_with('_')), field.type->target()->name));
}

void ValueReader::ReadFields(const Json& json, Object& object, const Place& place, SceneObject* scope) {
  if (!json.is_object()) return Expected("fields in braces", json, place);
  const size_t errorsBefore = _errors.Count();
  for (const auto& [key, value] : json.items()) {
    if (key == "class" || key == "comment") continue;
    const Place here{&place, key};
    if (const FieldInfo* field = object.Class().FindField(key)) {
      Read(*field->type, field->In(&object), value, here, scope);
      continue;
    }
    std::vector<std::string_view> names;
    for (const ClassInfo* info = &object.Class(); info; info = info->base)
      for (const FieldInfo& one : info->fields) names.push_back(one.name);
    _errors.Add(here, fmt::format("{} has no such field{}", object.Class().name, DidYouMean(key, names)));
  }
  if (_errors.Count() > errorsBefore) return;  // what is missing may be what could not be read
  for (const ClassInfo* info = &object.Class(); info; info = info->base)
    ExpectNeeded(object.Class().name, info->fields, &object, place);
}

void ValueReader::Read(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
  const size_t errorsBefore = _errors.Count();
  switch (type.kind) {
    case Kind::Bool:
      if (json.is_boolean())
        *static_cast<bool*>(to) = json.get<bool>();
      else
        Expected("true or false", json, place);
      break;
    case Kind::Integer:
      if (!json.is_number_integer())
        Expected("a whole number", json, place);
      else if (IsBeyond(json) || !type.setInteger(to, json.get<int64_t>()))
        Expected("a smaller number", json, place);
      break;
    case Kind::Float:
      if (!json.is_number())
        Expected("a number", json, place);
      else if (IsBeyond(json))
        Expected("a smaller number", json, place);
      else if (type.size == sizeof(float))
        *static_cast<float*>(to) = json.get<float>();
      else
        *static_cast<double*>(to) = json.get<double>();
      break;
    case Kind::Text:
      if (json.is_string())
        *static_cast<std::string*>(to) = json.get<std::string>();
      else
        Expected("a text", json, place);
      break;
    case Kind::Vector:
    case Kind::Rotation:
      ReadVector(type, to, json, place);
      break;
    case Kind::Enum:
      ReadEnum(type, to, json, place);
      break;
    case Kind::Parsed:
      ReadParsed(type, to, json, place);
      break;
    case Kind::Struct:
      ReadStruct(type, to, json, place, scope);
      break;
    case Kind::List:
      ReadList(type, to, json, place, scope);
      break;
    case Kind::Map:
      ReadMap(type, to, json, place, scope);
      break;
    case Kind::Reference:
      ReadReference(type, to, json, place, scope);
      break;
    case Kind::Owned:
      ReadOwned(type, to, json, place, scope);
      break;
  }
  if (!type.onRead || _errors.Count() > errorsBefore) return;
  try {
    type.onRead(to);
  } catch (const std::exception& error) {
    _errors.Add(place, error);
  }
}

void ValueReader::ReadVector(const Type& type, void* to, const Json& json, const Place& place) {
  const size_t count = type.kind == Kind::Rotation ? 3 : type.size / sizeof(float);
  if (!json.is_array() || json.size() != count ||
      !std::all_of(json.begin(), json.end(), [](const Json& one) { return one.is_number(); }))
    return Expected(fmt::format("{} numbers in brackets", count), json, place);
  if (std::any_of(json.begin(), json.end(), IsBeyond)) return Expected("smaller numbers", json, place);
  glm::vec4 vector(0);
  for (size_t i = 0; i < count; ++i) vector[int(i)] = json[i].get<float>();
  if (type.kind == Kind::Rotation)
    *static_cast<glm::quat*>(to) = FromAngles(glm::vec3(vector));
  else
    std::memcpy(to, &vector, type.size);
}

void ValueReader::ReadEnum(const Type& type, void* to, const Json& json, const Place& place) {
  if (json.is_number_integer()) return void(type.setInteger(to, json.get<int64_t>()));
  if (!json.is_string()) return Expected(fmt::format("a name of {}", type.name), json, place);
  std::string_view rest = json.get_ref<const std::string&>();
  int64_t value = 0;
  while (true) {
    const size_t bar = rest.find('|');
    const std::string_view name = rest.substr(0, bar);
    const auto entries = type.entries();
    const auto entry =
        std::find_if(entries.begin(), entries.end(), [&](const EnumEntry& one) { return one.name == name; });
    if (entry == entries.end()) {
      std::vector<std::string_view> names;
      for (const EnumEntry& one : entries) names.push_back(one.name);
      return _errors.Add(place, fmt::format("{} has no \"{}\"{}", type.name, name, DidYouMean(name, names)));
    }
    value |= entry->value;
    if (bar == rest.npos) break;
    rest = rest.substr(bar + 1);
  }
  type.setInteger(to, value);
}

void ValueReader::ReadParsed(const Type& type, void* to, const Json& json, const Place& place) {
  const std::string text = json.is_string() ? json.get<std::string>() : json.dump();
  try {
    if (&type == &TypeOf<Color>::value && json.is_string() && !text.starts_with('#'))
      *static_cast<Color*>(to) = ColorNames::Get(text);
    else if (!type.parse(to, text))
      Expected(fmt::format("a {}", type.name), json, place);
  } catch (const std::exception& error) {
    _errors.Add(place, error);
  }
}

void ValueReader::ReadStruct(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
  const auto fields = type.fields();
  const size_t errorsBefore = _errors.Count();
  if (json.is_array() && json.size() <= fields.size()) {
    for (size_t i = 0; i < json.size(); ++i)
      Read(*fields[i].type, fields[i].In(to), json[i], Place{&place, {}, i}, scope);
    if (_errors.Count() == errorsBefore) ExpectNeeded(type.name, fields, to, place);
    return;
  }
  if (json.is_string() && fields[0].type->kind == Kind::Reference)
    return Read(*fields[0].type, fields[0].In(to), json, place, scope);
  if (!json.is_object()) return Expected(fmt::format("the fields of {}", type.name), json, place);
  for (const auto& [key, value] : json.items()) {
    const auto field =
        std::find_if(fields.begin(), fields.end(), [&](const FieldInfo& one) { return IsField(one.name, key); });
    const Place here{&place, key};
    if (field != fields.end()) {
      Read(*field->type, field->In(to), value, here, scope);
      continue;
    }
    std::vector<std::string_view> names;
    for (const FieldInfo& one : fields) names.push_back(one.name);
    _errors.Add(here, fmt::format("{} has no such field{}", type.name, DidYouMean(key, names)));
  }
  if (_errors.Count() == errorsBefore) ExpectNeeded(type.name, fields, to, place);
}

void ValueReader::ReadList(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
  if (json.is_object() && type.element->kind == Kind::Owned) return ReadByClass(type, to, json, place, scope);
  if (!json.is_array()) return Expected("a list in brackets", json, place);
  std::deque<Json> folders;
  std::vector<std::pair<size_t, const Json*>> values;  // each with its index in the file
  for (size_t i = 0; i < json.size(); ++i) {
    const std::string* text = json[i].get_ptr<const std::string*>();
    if (!text || !text->ends_with(kAll)) {
      values.emplace_back(i, &json[i]);
      continue;
    }
    const std::string folder = text->substr(0, text->size() - kAll.size());
    const Json& paths = folders.emplace_back(PathsOf(folder, json));
    if (Assets::List(folder).empty())
      _errors.Add(Place{&place, {}, i}, fmt::format("\"{}\" stands for no asset", *text));
    for (const Json& path : paths) values.emplace_back(i, &path);
  }
  if (type.clear) {
    // All places first, so that none moves while the others are read.
    type.clear(to);
    for (size_t i = 0; i < values.size(); ++i) type.add(to, nullptr);
  } else if (values.size() != type.count(to)) {
    return Expected(fmt::format("{} values", type.count(to)), json, place);
  }
  for (size_t i = 0; i < values.size(); ++i)
    Read(*type.element, type.at(to, i), *values[i].second, Place{&place, {}, values[i].first}, scope);
}

void ValueReader::ReadByClass(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
  const Type& element = *type.element;
  for (const auto& [name, fields] : json.items()) {
    const Place here{&place, name};
    const ClassInfo* info = FindKind(name, *element.target());
    if (!info) info = FindClassFor(name, *element.target(), here);
    if (!info) continue;
    Object* object = nullptr;
    for (size_t i = 0; i < type.count(to) && !object; ++i)
      if (Object* one = element.get(type.at(to, i)); one && &one->Class() == info) object = one;
    if (!object) {
      object = info->create();
      element.set(type.add(to, nullptr), object);
    }
    ReadFields(fields, *object, here, scope);
  }
}

void ValueReader::ReadMap(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
  if (!json.is_object()) return Expected("names and values in braces", json, place);
  type.clear(to);
  const size_t errorsBefore = _errors.Count();
  alignas(16) std::array<char, 64> buffer{};
  for (int pass = 0; pass < 2 && _errors.Count() == errorsBefore; ++pass)  // keys first: a growing map moves values
    for (const auto& [name, value] : json.items()) {
      const Place here{&place, name};
      std::string text = name;
      void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : buffer.data();
      if (type.key->kind == Kind::Integer) {
        char* end = nullptr;
        if (!type.key->setInteger(key, std::strtoll(name.c_str(), &end, 10)) || *end)
          _errors.Add(here, "expected a whole number as the name");
      } else if (type.key->kind == Kind::Enum) {
        ReadEnum(*type.key, key, Json(name), here);
      }
      void* element = type.add(to, key);
      if (pass == 1) Read(*type.element, element, value, here, scope);
    }
}

void ValueReader::ReadOwned(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
  if (json.is_null()) return void(type.set(to, nullptr));
  const ClassInfo& base = *type.target();
  const Json* name = json.is_string() ? &json : json.is_object() && json.contains("class") ? &json["class"] : nullptr;
  // Where there is but one kind, nobody has to name it.
  const bool isOnlyKind = !name && json.is_object() && base.create && ClassesOf(base).size() == 1;
  if (!isOnlyKind && (!name || !name->is_string()))
    return Expected(fmt::format("{{\"class\": a kind of {}, ...}}", base.name), json, place);
  const ClassInfo* info = isOnlyKind ? &base : FindKind(name->get_ref<const std::string&>(), base);
  if (!info)
    info = FindClassFor(name->get_ref<const std::string&>(), base, json.is_string() ? place : Place{&place, "class"});
  if (!info) return;
  std::unique_ptr<Object> object(info->create());
  static const Json nothing = Json::object();  // a temporary one would copy the other, too
  ReadFields(json.is_object() ? json : nothing, *object, place, scope);
  type.set(to, object.release());
}

void ValueReader::ReadReference(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
  if (json.is_null()) return void(type.set(to, nullptr));
  if (!json.is_string()) return Expected("an asset's path or \"#Object\"", json, place);
  const std::string& text = json.get_ref<const std::string&>();
  const size_t hash = text.find('#');
  Object* target = nullptr;
  if (hash != 0) {
    try {
      target = Assets::LoadAny(text.substr(0, hash));
    } catch (const std::exception& error) {
      return _errors.Add(place, error);
    }
    scope = dynamic_cast<SceneObject*>(target);
  }
  std::string_view kind;
  if (hash != text.npos) {
    std::string_view name = std::string_view(text).substr(hash + 1);
    if (const size_t colon = name.find(':'); colon != name.npos) {
      kind = name.substr(colon + 1);
      name = name.substr(0, colon);
    }
    target = name.empty() ? scope : FindNear(scope, name);
    for (size_t i = 0; !target && hash == 0 && i < _roots.size(); ++i) target = FindNear(_roots[i].get(), name);
    if (!target) {
      std::vector<std::string_view> names;
      const auto list = [&](SceneObject& one) { names.push_back(one.Name()); };
      if (hash != 0 && scope) scope->VisitTree(list);
      for (size_t i = 0; hash == 0 && i < _roots.size(); ++i) _roots[i]->VisitTree(list);
      return _errors.Add(place, fmt::format("no object is called \"{}\" here{}", name, DidYouMean(name, names)));
    }
  }
  if (kind.empty() && type.target() == &Component::StaticClass())
    return _errors.Add(place, fmt::format("\"{}\" has several components; name one, such as \"{}:Image\"", text, text));
  if (kind.empty() && type.set(to, target)) return;
  if (auto* object = dynamic_cast<SceneObject*>(target))
    for (Component* component : object->Components())
      if ((kind.empty() || component->Class().name == kind) && type.set(to, component)) return;
  _errors.Add(place, fmt::format("\"{}\" has no component of the kind wanted here ({})", text,
                                 type.target() ? type.target()->name : type.name));
}

}  // namespace engine::reading
