#include "engine/assets/TextFile.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/assets/Layers.h"
#include "engine/loop/Task.h"
#include "engine/objects/Transform.h"

namespace engine {
namespace {

using Json = nlohmann::ordered_json;

/// The way from the file's top to a value, kept on the stack while reading.
struct Place {
  const Place* parent = nullptr;
  std::string_view key;
  size_t index = 0;

  std::string Text() const {
    std::string before = parent ? parent->Text() : "";
    if (!parent) return before;
    if (!before.empty()) before += '/';
    return before + (key.data() ? std::string(key) : std::to_string(index));
  }
};

std::string Shown(const Json& value) {
  std::string text = value.dump();
  return text.size() > 40 ? text.substr(0, 37) + "..." : text;
}

/// Finds the line of a place by walking the text again; only errors pay for it.
class LineFinder : public nlohmann::json_sax<Json> {
 public:
  static int Find(const std::string& text, std::string_view wanted) {
    LineFinder finder{wanted};
    Counting begin{text.data(), &finder._line}, end{text.data() + text.size(), nullptr};
    Json::sax_parse(begin, end, &finder, Json::input_format_t::json, true, true);
    return finder._found;
  }

  bool null() override { return Value(); }
  bool boolean(bool) override { return Value(); }
  bool number_integer(number_integer_t) override { return Value(); }
  bool number_unsigned(number_unsigned_t) override { return Value(); }
  bool number_float(number_float_t, const string_t&) override { return Value(); }
  bool string(string_t&) override { return Value(); }
  bool binary(binary_t&) override { return Value(); }
  bool start_object(std::size_t) override { return Value() && Enter(false); }
  bool start_array(std::size_t) override { return Value() && Enter(true); }
  bool key(string_t& key) override {
    _levels.back().name = key;
    return true;
  }
  bool end_object() override { return Leave(); }
  bool end_array() override { return Leave(); }
  bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception&) override { return false; }

 private:
  struct Counting {
    using difference_type = std::ptrdiff_t;
    using value_type = char;
    using pointer = const char*;
    using reference = const char&;
    using iterator_category = std::input_iterator_tag;
    const char* at;
    int* line;
    reference operator*() const { return *at; }
    Counting& operator++() {
      if (line && *at == '\n') ++*line;
      ++at;
      return *this;
    }
    bool operator==(const Counting& other) const { return at == other.at; }
    bool operator!=(const Counting& other) const { return at != other.at; }
  };
  struct Level {
    bool list;
    size_t index;
    std::string name;
  };

  explicit LineFinder(std::string_view wanted) : _wanted(wanted) {}
  bool Value() {
    if (!_levels.empty() && _levels.back().list) _levels.back().name = std::to_string(_levels.back().index++);
    std::string here;
    for (const Level& level : _levels) here += (here.empty() ? "" : "/") + level.name;
    if (here == _wanted) _found = _line;
    return _found == 0;
  }
  bool Enter(bool list) {
    _levels.push_back({list, 0, {}});
    return true;
  }
  bool Leave() {
    _levels.pop_back();
    return true;
  }

  std::string_view _wanted;
  std::vector<Level> _levels;
  int _line = 1;
  int _found = 0;
};

std::string_view ClassKey(std::string_view key) { return key.substr(0, key.find(':')); }
bool IsClassKey(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }

}  // namespace

struct TextFile::Work {
  std::string file;
  std::string source;
  Json document;
  std::vector<std::unique_ptr<SceneObject>> roots;
  std::unique_ptr<Object> single;  // of a file with "class"
  bool isScene = false;
  size_t read = 0;
  std::vector<std::string> errors;

  struct Fields {
    const Json* json;
    Object* object;
    SceneObject* scope;  // where the search for "#Name" begins
    std::string place;
    size_t root;
  };
  std::vector<Fields> unread;  // of the objects that stand, still to be read

  void Error(const Place& place, std::string message) { ErrorAt(place.Text(), std::move(message)); }
  void ErrorAt(const std::string& place, std::string message) {
    errors.push_back(fmt::format("{}:{}: {}: {}", file, std::max(1, LineFinder::Find(source, place)),
                                 place.empty() ? "top" : place, message));
  }

  const ClassInfo* FindClassFor(std::string_view name, const ClassInfo& base, const Place& place) {
    const ClassInfo* info = FindClass(name);
    if (info && info->IsA(base) && info->create) return info;
    std::vector<std::string_view> names;
    for (const ClassInfo* one : ClassesOf(base))
      if (one->create) names.push_back(one->name);
    const char* why = info && info->IsA(base) ? "is abstract" : info ? "is of another kind" : "is unknown";
    Error(place, fmt::format("{} class \"{}\" {}{}", base.name, name, why, DidYouMean(name, names)));
    return nullptr;
  }

  /// "Fade" among the `TweenSettings` is the `FadeTweenSettings`.
  static const ClassInfo* FindKind(const std::string& name, const ClassInfo& base) {
    const ClassInfo* info = FindClass(name + std::string(base.name));
    return info && info->IsA(base) && info->create ? info : nullptr;
  }

  // ---- First pass: the tree

  std::unique_ptr<SceneObject> BuildNode(const Json& node, const Place& place) {
    const ClassInfo* transformClass = nullptr;
    for (const auto& [key, value] : node.items())
      if (const ClassInfo* info = IsClassKey(key) ? FindClass(ClassKey(key))
                                  : key == "rect" ? FindClass("RectTransform")
                                                  : nullptr)
        if (info->IsA(Transform::StaticClass())) transformClass = info;
    std::unique_ptr<SceneObject> object;
    if (const auto base = node.find("template"); base != node.end()) {
      try {
        object = CopyTree(Assets::Load<SceneObject>(base->get<std::string>()));
      } catch (const std::exception& error) {
        const Place here{&place, "template"};
        Error(here, error.what());
      }
    }
    if (!object) object = SceneObject::Make("Object", transformClass);
    return object;
  }

  void Build(const Json& node, SceneObject& object, const Place& place, size_t root) {
    if (!node.is_object()) return Error(place, fmt::format("expected an object in braces, found {}", Shown(node)));
    const std::vector<Component*> known = object.Components();
    std::vector<Component*> used;
    for (const auto& [key, value] : node.items()) {
      const Place here{&place, key};
      if (IsClassKey(key) || key == "rect") {
        const std::string_view name = key == "rect" ? "RectTransform" : ClassKey(key);
        const ClassInfo* info = FindClassFor(name, Component::StaticClass(), here);
        if (!info) continue;
        Component* component = nullptr;
        for (Component* one : known)
          if (!component && &one->Class() == info && std::find(used.begin(), used.end(), one) == used.end())
            component = one;
        if (!component && info->IsA(Transform::StaticClass())) {
          Error(here, "the template's object has another kind of transform");
          continue;
        }
        if (!component) component = &object.Add(*info);
        used.push_back(component);
        unread.push_back({&value, component, &object, here.Text(), root});
      } else if (key == "name") {
        if (value.is_string())
          object.SetName(value.get<std::string>());
        else
          Error(here, "expected a text");
      } else if (key == "active") {
        if (value.is_boolean())
          object.SetActive(value.get<bool>());
        else
          Error(here, "expected true or false");
      } else if (key == "layer") {
        const int layer = value.is_string() ? Layers::Find(value.get<std::string>()) : -1;
        if (layer >= 0)
          object.SetLayer(layer);
        else
          Error(here,
                fmt::format("no layer is called {}{}", Shown(value),
                            DidYouMean(value.is_string() ? value.get_ref<const std::string&>() : "", Layers::Names())));
      } else if (key == "remove") {
        Remove(value, object, here);
      } else if (key == "position" || key == "rotation" || key == "scale") {
        const FieldInfo& field = *object.GetTransform().Class().FindField(key);
        if (key == "scale" && value.is_number())
          object.GetTransform().SetLocalScale(glm::vec3(value.get<float>()));
        else
          Value(*field.type, field.In(&object.GetTransform()), value, here, &object);
      } else if (key == "children") {
        BuildChildren(value, object, here, root);
      } else if (key != "template" && key != "comment") {
        Error(here,
              fmt::format("unknown{}", DidYouMean(key, {"name", "active", "layer", "remove", "position", "rotation",
                                                        "scale", "children", "template", "rect", "comment"})));
      }
    }
  }

  void BuildChildren(const Json& list, SceneObject& object, const Place& place, size_t root) {
    if (!list.is_array()) return Error(place, "expected a list");
    std::vector<SceneObject*> used;
    for (size_t i = 0; i < list.size(); ++i) {
      const Place here{&place, {}, i};
      // A child of the same name that came with the template is changed, not added.
      SceneObject* child = nullptr;
      if (list[i].is_object() && !list[i].contains("template") && list[i].contains("name") &&
          list[i]["name"].is_string())
        for (SceneObject* one : object.Children())
          if (!child && one->Name() == list[i]["name"].get_ref<const std::string&>() &&
              std::find(used.begin(), used.end(), one) == used.end())
            child = one;
      if (!child) child = &object.AddChild(BuildNode(list[i], here));
      used.push_back(child);
      Build(list[i], *child, here, root);
    }
  }

  void Remove(const Json& names, SceneObject& object, const Place& place) {
    for (const Json& one : names) {
      const std::string name = one.is_string() ? one.get<std::string>() : "";
      if (SceneObject* child = object.FindChild(name)) {
        DestroyNow(*child);
        continue;
      }
      Component* component = nullptr;
      for (Component* candidate : object.Components())
        if (candidate->Class().name == name) component = candidate;
      if (component)
        DestroyNow(*component);
      else
        Error(place, fmt::format("no child or component \"{}\" came with the template", name));
    }
  }

  // ---- Second pass: fields

  void ObjectFields(const Json& json, Object& object, const Place& place, SceneObject* scope) {
    if (!json.is_object()) return Error(place, fmt::format("expected fields in braces, found {}", Shown(json)));
    for (const auto& [key, value] : json.items()) {
      if (key == "class" || key == "comment") continue;
      const Place here{&place, key};
      if (const FieldInfo* field = object.Class().FindField(key)) {
        Value(*field->type, field->In(&object), value, here, scope);
        continue;
      }
      std::vector<std::string_view> names;
      for (const ClassInfo* info = &object.Class(); info; info = info->base)
        for (const FieldInfo& one : info->fields) names.push_back(one.name);
      Error(here, fmt::format("{} has no such field{}", object.Class().name, DidYouMean(key, names)));
    }
  }

  void Value(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
    const auto expected = [&](std::string_view what) {
      Error(place, fmt::format("expected {}, found {}", what, Shown(json)));
    };
    const size_t errorsBefore = errors.size();
    switch (type.kind) {
      case Kind::Bool:
        if (json.is_boolean())
          *static_cast<bool*>(to) = json.get<bool>();
        else
          expected("true or false");
        break;
      case Kind::Integer:
        if (!json.is_number_integer())
          expected("a whole number");
        else if (!type.setInteger(to, json.get<int64_t>()))
          expected("a smaller number");
        break;
      case Kind::Float:
        if (!json.is_number())
          expected("a number");
        else if (type.size == sizeof(float))
          *static_cast<float*>(to) = json.get<float>();
        else
          *static_cast<double*>(to) = json.get<double>();
        break;
      case Kind::Text:
        if (json.is_string())
          *static_cast<std::string*>(to) = json.get<std::string>();
        else
          expected("a text");
        break;
      case Kind::Vector:
      case Kind::Rotation: {
        const size_t count = type.kind == Kind::Rotation ? 3 : type.size / sizeof(float);
        glm::vec4 vector(0);
        if (!json.is_array() || json.size() != count ||
            !std::all_of(json.begin(), json.end(), [](const Json& one) { return one.is_number(); }))
          return expected(fmt::format("{} numbers in brackets", count));
        for (size_t i = 0; i < count; ++i) vector[int(i)] = json[i].get<float>();
        if (type.kind == Kind::Rotation)
          *static_cast<glm::quat*>(to) = FromAngles(glm::vec3(vector));
        else
          std::memcpy(to, &vector, type.size);
        break;
      }
      case Kind::Enum:
        ReadEnum(type, to, json, place);
        break;
      case Kind::Parsed:
        try {
          if (!type.parse(to, json.is_string() ? json.get_ref<const std::string&>() : json.dump()))
            expected(fmt::format("a {}", type.name));
        } catch (const std::exception& error) {
          Error(place, error.what());
        }
        break;
      case Kind::Struct:
        ReadStruct(type, to, json, place, scope);
        break;
      case Kind::List: {
        if (!json.is_array()) return expected("a list in brackets");
        if (type.clear) {
          // All places first, so that none moves while the others are read.
          type.clear(to);
          for (size_t i = 0; i < json.size(); ++i) type.add(to, nullptr);
        } else if (json.size() != type.count(to)) {
          return expected(fmt::format("{} values", type.count(to)));
        }
        for (size_t i = 0; i < json.size(); ++i)
          Value(*type.element, type.at(to, i), json[i], Place{&place, {}, i}, scope);
        break;
      }
      case Kind::Map:
        ReadMap(type, to, json, place, scope);
        break;
      case Kind::Reference:
        ReadReference(type, to, json, place, scope);
        break;
      case Kind::Owned: {
        if (json.is_null()) return void(type.set(to, nullptr));
        const Json* name = json.is_string()                             ? &json
                           : json.is_object() && json.contains("class") ? &json["class"]
                                                                        : nullptr;
        // Where there is but one kind, nobody has to name it.
        const bool isOnlyKind = !name && json.is_object() && ClassesOf(*type.target()).size() == 1;
        if (!isOnlyKind && (!name || !name->is_string()))
          return expected(fmt::format("{{\"class\": a kind of {}, ...}}", type.target()->name));
        const ClassInfo* info =
            isOnlyKind ? type.target() : FindKind(name->get_ref<const std::string&>(), *type.target());
        if (!info)
          info =
              FindClassFor(name->get<std::string>(), *type.target(), json.is_string() ? place : Place{&place, "class"});
        if (!info) break;
        std::unique_ptr<Object> object(info->create());
        if (json.is_object()) ObjectFields(json, *object, place, scope);
        type.set(to, object.release());
        break;
      }
    }
    if (!type.onRead || errors.size() > errorsBefore) return;
    try {
      type.onRead(to);
    } catch (const std::exception& error) {
      Error(place, error.what());
    }
  }

  void ReadEnum(const Type& type, void* to, const Json& json, const Place& place) {
    if (json.is_number_integer()) return void(type.setInteger(to, json.get<int64_t>()));
    if (!json.is_string()) return Error(place, fmt::format("expected a name of {}, found {}", type.name, Shown(json)));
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
        return Error(place, fmt::format("{} has no \"{}\"{}", type.name, name, DidYouMean(name, names)));
      }
      value |= entry->value;
      if (bar == rest.npos) break;
      rest = rest.substr(bar + 1);
    }
    type.setInteger(to, value);
  }

  void ReadStruct(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
    const auto fields = type.fields();
    if (json.is_array() && json.size() <= fields.size()) {
      for (size_t i = 0; i < json.size(); ++i)
        Value(*fields[i].type, fields[i].In(to), json[i], Place{&place, {}, i}, scope);
      return;
    }
    if (json.is_string() && fields[0].type->kind == Kind::Reference)
      return Value(*fields[0].type, fields[0].In(to), json, place, scope);
    if (!json.is_object())
      return Error(place, fmt::format("expected the fields of {}, found {}", type.name, Shown(json)));
    for (const auto& [key, value] : json.items()) {
      const auto field =
          std::find_if(fields.begin(), fields.end(), [&](const FieldInfo& one) { return IsField(one.name, key); });
      const Place here{&place, key};
      if (field != fields.end()) {
        Value(*field->type, field->In(to), value, here, scope);
        continue;
      }
      std::vector<std::string_view> names;
      for (const FieldInfo& one : fields) names.push_back(one.name);
      Error(here, fmt::format("{} has no such field{}", type.name, DidYouMean(key, names)));
    }
  }

  void ReadMap(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
    if (!json.is_object())
      return Error(place, fmt::format("expected names and values in braces, found {}", Shown(json)));
    type.clear(to);
    alignas(16) std::array<char, 64> buffer{};
    for (int pass = 0; pass < 2; ++pass)  // keys first: a growing map may move its values
      for (const auto& [name, value] : json.items()) {
        const Place here{&place, name};
        std::string text = name;
        void* key = type.key->kind == Kind::Text ? static_cast<void*>(&text) : buffer.data();
        if (type.key->kind == Kind::Integer) {
          char* end = nullptr;
          if (!type.key->setInteger(key, std::strtoll(name.c_str(), &end, 10)) || *end)
            Error(here, "expected a whole number as the name");
        } else if (type.key->kind == Kind::Enum) {
          ReadEnum(*type.key, key, Json(name), here);
        }
        void* element = type.add(to, key);
        if (pass == 1) Value(*type.element, element, value, here, scope);
      }
  }

  static SceneObject* FindNear(SceneObject* scope, std::string_view path) {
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

  void ReadReference(const Type& type, void* to, const Json& json, const Place& place, SceneObject* scope) {
    if (json.is_null()) return void(type.set(to, nullptr));
    if (!json.is_string())
      return Error(place, fmt::format("expected an asset's path or \"#Object\", found {}", Shown(json)));
    const std::string& text = json.get_ref<const std::string&>();
    const size_t hash = text.find('#');
    Object* target = nullptr;
    if (hash != 0) {
      try {
        target = Assets::LoadAny(text.substr(0, hash));
      } catch (const std::exception& error) {
        return Error(place, error.what());
      }
      scope = dynamic_cast<SceneObject*>(target);
    }
    if (hash != text.npos) {
      const std::string_view name = std::string_view(text).substr(hash + 1);
      target = name.empty() ? scope : FindNear(scope, name);
      for (size_t i = 0; !target && hash == 0 && i < roots.size(); ++i) target = FindNear(roots[i].get(), name);
      if (!target) return Error(place, fmt::format("no object is called \"{}\" here", name));
    }
    if (type.set(to, target)) return;
    if (auto* object = dynamic_cast<SceneObject*>(target))
      for (Component* component : object->Components())
        if (type.set(to, component)) return;
    Error(place, fmt::format("\"{}\" has no component of the kind wanted here ({})", text,
                             type.target() ? type.target()->name : type.name));
  }
};

TextFile::TextFile(const std::filesystem::path& file, std::string name) : _work(std::make_unique<Work>()) {
  Work& work = *_work;
  work.file = std::move(name);
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw AssetError(fmt::format("{}: cannot be read", work.file));
  work.source.assign(std::istreambuf_iterator<char>(stream), {});
  try {
    work.document = Json::parse(work.source, nullptr, true, true);
  } catch (const Json::exception& error) {
    std::string_view message = error.what();
    message = message.substr(message.find("] ") + 2);  // the library's own number
    throw AssetError(fmt::format("{}: {}", work.file, message));
  }
  const Place top;
  if (!work.document.is_object()) throw AssetError(work.file + ":1: expected an object in braces");
  if (const auto name_ = work.document.find("class"); name_ != work.document.end()) {
    const Place here{&top, "class"};
    const ClassInfo* info =
        name_->is_string() ? work.FindClassFor(name_->get<std::string>(), Asset::StaticClass(), here) : nullptr;
    ThrowErrors();
    if (!info) throw AssetError(work.file + ": \"class\" is no name");
    work.single.reset(info->create());
    work.unread.push_back({&work.document, work.single.get(), nullptr, "", 0});
    return;
  }
  work.isScene = work.document.contains("objects");
  const Place objects{&top, "objects"};
  const Json single = Json::array();
  const size_t count = work.isScene ? work.document["objects"].size() : 1;
  for (size_t i = 0; i < count; ++i) {
    const Place here = work.isScene ? Place{&objects, {}, i} : top;
    const Json& node = work.isScene ? work.document["objects"][i] : work.document;
    work.roots.push_back(work.BuildNode(node, here));
    if (!work.isScene && !node.contains("name")) work.roots.back()->SetName(std::filesystem::path(work.file).stem());
    work.Build(node, *work.roots.back(), here, i);
  }
}

TextFile::~TextFile() = default;

bool TextFile::IsScene() const { return _work->isScene; }
size_t TextFile::RootCount() const { return std::max<size_t>(1, _work->roots.size()); }

Object* TextFile::Root() const {
  return _work->single ? _work->single.get() : _work->roots.empty() ? nullptr : _work->roots.front().get();
}

bool TextFile::ReadNext() {
  Work& work = *_work;
  if (work.read >= RootCount()) return false;
  for (const Work::Fields& one : work.unread) {
    if (one.root != work.read) continue;
    // The place of an object is one key here; its own fields follow.
    const Place top;
    const Place place{&top, one.place};
    work.ObjectFields(*one.json, *one.object, one.place.empty() ? top : place, one.scope);
    if (auto* component = dynamic_cast<Component*>(one.object)) {
      try {
        component->OnFieldsSet();
      } catch (const std::exception& error) {
        work.Error(place, error.what());
      }
    }
  }
  return ++work.read < RootCount();
}

void TextFile::ThrowErrors() const {
  if (!_work->errors.empty()) throw AssetError(fmt::format("{}", fmt::join(_work->errors, "\n")));
}

std::unique_ptr<Object> TextFile::TakeRoot() {
  if (_work->single) return std::move(_work->single);
  return std::move(_work->roots.front());
}

std::vector<std::unique_ptr<SceneObject>> TextFile::TakeRoots() { return std::move(_work->roots); }

}  // namespace engine
