#include "engine/assets/TextFile.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/assets/Layers.h"
#include "engine/assets/reading/ValueReader.h"
#include "engine/objects/Transform.h"

namespace engine {

using reading::Json, reading::Place, reading::Shown;

namespace {

std::string_view ClassKey(std::string_view key) { return key.substr(0, key.find(':')); }
bool IsClassKey(std::string_view key) { return !key.empty() && key[0] >= 'A' && key[0] <= 'Z'; }

/// The slips that everybody makes, more plainly than the library says them.
std::string InOurWords(std::string_view message) {
  const auto behind = [message](std::string_view words) {
    const size_t at = message.find(words);
    return at == message.npos ? std::string_view() : message.substr(at + words.size());
  };
  const std::string_view place = message.substr(0, message.find(':'));
  const std::string_view found = behind(" - unexpected "), expected = behind("; expected ");
  const auto is = [](std::string_view token, std::string_view letters) {
    return token.size() > 1 && token[0] == '\'' && letters.find(token[1]) != letters.npos;
  };
  if (!behind("invalid literal").empty())
    return fmt::format("{}: expected a text in double quotes, a number, true, false or null", place);
  if (!behind("control character U+000A").empty()) return "the text that begins here is never closed";
  if (found.starts_with("end of input")) return "the file ends before all brackets and braces are closed";
  if (expected.starts_with("end of input")) return fmt::format("the file should end before {}", place);
  if (is(expected, ":")) return fmt::format("a colon is missing before {}", place);
  if (is(expected, "]}") && is(found, "]}")) return fmt::format("a {} is missing before {}", expected, place);
  if (is(expected, "]}")) return fmt::format("a comma is missing before {}", place);
  if (is(found, "]},")) return fmt::format("there is a comma too many before {}", place);
  const std::string_view other = behind(" - ");
  if (other.empty()) return std::string(message);
  return fmt::format("{}: {}", place, other.substr(0, other.find("; last read")));  // which may be half of the file
}

constexpr std::array<std::string_view, 6> kReadElsewhere{"template", "becomes", "remove", "each", "parts", "comment"};

}  // namespace

// First all objects are built, then their fields are read: so they may refer to one another.
struct TextFile::Work {
  explicit Work(const std::string& name) : errors(name, source), reader(errors, roots) {}

  std::string source;
  Json document;
  std::vector<std::unique_ptr<SceneObject>> roots;
  std::unique_ptr<Object> single;  // of a file with "class"
  bool isScene = false;
  bool lacksTemplate = false;
  size_t read = 0;
  reading::Errors errors;
  reading::ValueReader reader;

  struct Fields {
    const Json* json;
    Object* object;
    SceneObject* scope;  // where the search for "#Name" begins
    std::string place;
    size_t root;
  };
  std::vector<Fields> unread;  // of the objects that stand, still to be read
  std::vector<Ref<Component>> faulty;

  /// None when its template is broken: what is said about parts that are not there would only hide the cause.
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
        if (!base->is_string()) throw AssetError("expected an asset's path, found " + Shown(*base));
        const SceneObject& original = Assets::Load<SceneObject>(base->get<std::string>());
        object = CopyTree(original, ReadBecoming(node, original, place));
      } catch (const std::exception& error) {
        errors.Add(Place{&place, "template"}, error);
        lacksTemplate = true;
        return nullptr;
      }
    }
    if (!object) object = SceneObject::Make("Object", transformClass);
    return object;
  }

  std::vector<Becoming> ReadBecoming(const Json& node, const SceneObject& original, const Place& parent) {
    std::vector<Becoming> becoming;
    const auto pairs = node.find("becomes");
    if (pairs == node.end()) return becoming;
    const Place place{&parent, "becomes"};
    if (!pairs->is_object()) {
      errors.Add(place, "expected names of classes in braces");
      return becoming;
    }
    for (const auto& [name, derived] : pairs->items()) {
      const Place here{&place, name};
      const ClassInfo* from = reader.FindClassFor(name, Component::StaticClass(), here);
      const ClassInfo* to =
          from ? reader.FindClassFor(derived.is_string() ? derived.get<std::string>() : "", *from, here) : nullptr;
      if (!to) continue;
      bool isThere = false;
      original.VisitTree([&](SceneObject& one) {
        for (const Component* component : one.Components()) isThere |= &component->Class() == from;
      });
      if (isThere)
        becoming.emplace_back(from, to);
      else
        errors.Add(here, fmt::format("the template has no {}", name));
    }
    return becoming;
  }

  void Build(const Json& node, SceneObject& object, const Place& place, size_t root) {
    if (!node.is_object()) return errors.Add(place, fmt::format("expected an object in braces, found {}", Shown(node)));
    const std::vector<Component*> known = object.Components();
    std::vector<Component*> used;
    // First what came with the template, then what is new: so no name can mean something that is only added here.
    if (const auto names = node.find("remove"); names != node.end()) Remove(*names, object, Place{&place, "remove"});
    if (const auto fields = node.find("each"); fields != node.end())
      BuildEach(*fields, object, Place{&place, "each"}, root);
    if (const auto parts = node.find("parts"); parts != node.end())
      BuildParts(*parts, object, Place{&place, "parts"}, root);
    for (const auto& [key, value] : node.items()) {
      const Place here{&place, key};
      if (IsClassKey(key) || key == "rect") {
        const std::string_view name = key == "rect" ? "RectTransform" : ClassKey(key);
        const ClassInfo* info = reader.FindClassFor(name, Component::StaticClass(), here);
        if (!info) continue;
        Component* component = nullptr;
        for (Component* one : known)
          if (!component && &one->Class() == info && std::find(used.begin(), used.end(), one) == used.end())
            component = one;
        if (!component && info->IsA(Transform::StaticClass())) {
          errors.Add(here, "the template's object has another kind of transform");
          continue;
        }
        if (!component)
          for (const Component* one : known)
            if (&one->Class() != info && one->Class().IsA(*info))
              errors.Add(here, fmt::format("would be added beside the template's {}", one->Class().name));
        if (!component) component = &object.Add(*info);
        used.push_back(component);
        unread.push_back({&value, component, &object, here.Text(), root});
      } else if (key == "name") {
        if (value.is_string())
          object.SetName(value.get<std::string>());
        else
          errors.Add(here, "expected a text");
      } else if (key == "active") {
        if (value.is_boolean())
          object.SetActive(value.get<bool>());
        else
          errors.Add(here, "expected true or false");
      } else if (key == "layer") {
        if (const int layer = ReadLayer(value, here); layer >= 0) object.SetLayer(layer);
      } else if (key == "position" || key == "rotation" || key == "scale") {
        const FieldInfo& field = *object.GetTransform().Class().FindField(key);
        if (key == "scale" && value.is_number())
          object.GetTransform().SetLocalScale(glm::vec3(value.get<float>()));
        else
          reader.Read(*field.type, field.In(&object.GetTransform()), value, here, &object);
      } else if (key == "children") {
        BuildChildren(value, object, here, root);
      } else if (key == "becomes" && !node.contains("template")) {
        errors.Add(here, "stands beside a \"template\", whose components it means");
      } else if (std::find(kReadElsewhere.begin(), kReadElsewhere.end(), key) == kReadElsewhere.end()) {
        std::vector<std::string_view> names{"name",     "active", "layer",    "position",
                                            "rotation", "scale",  "children", "rect"};
        names.insert(names.end(), kReadElsewhere.begin(), kReadElsewhere.end());
        errors.Add(here, fmt::format("unknown{}", DidYouMean(key, names)));
      }
    }
  }

  int ReadLayer(const Json& name, const Place& place) {
    const std::string text = name.is_string() ? name.get<std::string>() : "";
    const int layer = Layers::Find(text);
    if (layer < 0)
      errors.Add(place, fmt::format("no layer is called {}{}", Shown(name), DidYouMean(text, Layers::Names())));
    return layer;
  }

  void BuildEach(const Json& changes, SceneObject& object, const Place& place, size_t root) {
    if (!changes.is_object()) return errors.Add(place, "expected classes and changes in braces");
    for (const auto& [key, value] : changes.items()) {
      const Place here{&place, key};
      if (key == "layer") {
        if (const int layer = ReadLayer(value, here); layer >= 0)
          object.VisitTree([&](SceneObject& one) { one.SetLayer(layer); });
        continue;
      }
      const ClassInfo* info = reader.FindClassFor(key, Component::StaticClass(), here);
      if (!info) continue;
      const size_t before = unread.size();
      object.VisitTree([&](SceneObject& one) {
        for (Component* component : one.Components())
          if (component->Class().IsA(*info)) unread.push_back({&value, component, &one, here.Text(), root});
      });
      if (unread.size() == before) errors.Add(here, fmt::format("the template has no {}", key));
    }
  }

  void BuildChildren(const Json& list, SceneObject& object, const Place& place, size_t root) {
    if (!list.is_array()) return errors.Add(place, "expected a list");
    const std::vector<SceneObject*> known = object.Children();
    for (size_t i = 0; i < list.size(); ++i) {
      const Place here{&place, {}, i};
      const auto name = list[i].is_object() && !list[i].contains("template") ? list[i].find("name") : list[i].end();
      if (name != list[i].end() && name->is_string())
        for (const SceneObject* one : known)
          if (one->Name() == name->get_ref<const std::string&>())
            errors.Add(here, fmt::format("\"{}\" came with the template: \"parts\" changes it", one->Name()));
      if (auto child = BuildNode(list[i], here)) Build(list[i], object.AddChild(std::move(child)), here, root);
    }
  }

  /// The one object below whose path ends like this. The name of a child means the child, whatever is deeper.
  SceneObject* FindPart(SceneObject& object, const std::string& end, const Place& place) {
    std::vector<std::pair<std::string, SceneObject*>> all;
    const auto list = [&](auto& self, SceneObject& one, const std::string& path) -> void {
      for (SceneObject* child : one.Children()) {
        all.emplace_back(path + child->Name(), child);
        self(self, *child, path + child->Name() + '/');
      }
    };
    list(list, object, "");
    std::vector<SceneObject*> exact, ending;
    std::vector<std::string_view> names;
    for (const auto& [path, one] : all) {
      if (path == end) exact.push_back(one);
      if (path == end || path.ends_with('/' + end)) ending.push_back(one);
      names.push_back(end.find('/') == end.npos ? std::string_view(one->Name()) : std::string_view(path));
    }
    const auto& found = exact.empty() ? ending : exact;
    if (found.size() == 1) return found.front();
    errors.Add(place, found.empty() ? fmt::format("no part has this name{}", DidYouMean(end, names))
                                    : fmt::format("{} parts have this name; write the path", found.size()));
    return nullptr;
  }

  void BuildParts(const Json& parts, SceneObject& object, const Place& place, size_t root) {
    if (!parts.is_object()) return errors.Add(place, "expected names and changes in braces");
    std::vector<SceneObject*> found;
    for (const auto& [name, change] : parts.items()) found.push_back(FindPart(object, name, Place{&place, name}));
    size_t index = 0;
    for (const auto& [name, change] : parts.items())
      if (SceneObject* part = found[index++]) Build(change, *part, Place{&place, name}, root);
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
        errors.Add(place, fmt::format("no child or component \"{}\" came with the template", name));
    }
  }
};

TextFile::TextFile(const std::filesystem::path& file, std::string name) : _work(std::make_unique<Work>(name)) {
  Work& work = *_work;
  std::ifstream stream(file, std::ios::binary);
  if (!stream) throw BrokenAsset(fmt::format("{}: cannot be read", name));
  work.source.assign(std::istreambuf_iterator<char>(stream), {});
  if (work.source.find_first_not_of(" \t\r\n") == work.source.npos) throw BrokenAsset(name + ":1: is empty");
  int line = 1;
  std::vector<std::set<std::string>> names;  // of the open braces; of two equal ones the library keeps the last
  const auto check = [&](int, Json::parse_event_t event, Json& value) {
    if (event == Json::parse_event_t::object_start) names.emplace_back();
    if (event == Json::parse_event_t::object_end) names.pop_back();
    if (event == Json::parse_event_t::key && !names.back().insert(value.get<std::string>()).second)
      throw BrokenAsset(fmt::format("{}:{}: \"{}\" is there twice", name, line, value.get<std::string>()));
    return true;
  };
  try {
    work.document = Json::parse(reading::TextReader{work.source.data(), &line},
                                reading::TextReader{work.source.data() + work.source.size()}, check, true, true);
  } catch (const Json::exception& error) {
    std::string_view message = error.what();
    message = message.substr(std::min(message.find("column"), message.find("number")));  // the line stands before it
    if (const auto* slip = dynamic_cast<const Json::parse_error*>(&error)) {
      const auto last = work.source.begin() + ptrdiff_t(std::min(slip->byte - 1, work.source.size()));
      line = int(1 + std::count(work.source.begin(), last, '\n'));  // of the last letter that was read
    }
    throw BrokenAsset(fmt::format("{}:{}: {}", name, line, InOurWords(message)));
  }
  const Place top;
  if (!work.document.is_object()) throw BrokenAsset(name + ":1: expected an object in braces");
  if (const auto kind = work.document.find("class"); kind != work.document.end()) {
    const Place here{&top, "class"};
    const ClassInfo* info = nullptr;
    if (kind->is_string())
      info = work.reader.FindClassFor(kind->get<std::string>(), Asset::StaticClass(), here);
    else
      work.errors.Add(here, fmt::format("expected the name of a class, found {}", Shown(*kind)));
    ThrowErrors();
    work.single.reset(info->create());
    work.unread.push_back({&work.document, work.single.get(), nullptr, "", 0});
    return;
  }
  work.isScene = work.document.contains("objects");
  const Place objects{&top, "objects"};
  if (work.isScene && !work.document["objects"].is_array()) {
    work.errors.Add(objects, fmt::format("expected a list, found {}", Shown(work.document["objects"])));
    ThrowErrors();
  }
  const size_t count = work.isScene ? work.document["objects"].size() : 1;
  for (size_t i = 0; i < count; ++i) {
    const Place here = work.isScene ? Place{&objects, {}, i} : top;
    const Json& node = work.isScene ? work.document["objects"][i] : work.document;
    auto root = work.BuildNode(node, here);
    if (!root) continue;
    work.roots.push_back(std::move(root));
    if (!work.isScene && !node.contains("name")) work.roots.back()->SetName(std::filesystem::path(name).stem());
    work.Build(node, *work.roots.back(), here, i);
  }
  if (work.lacksTemplate) ThrowErrors();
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
    const size_t errorsBefore = work.errors.Count(), elsewhereBefore = work.errors.CountElsewhere();
    work.reader.ReadFields(*one.json, *one.object, one.place.empty() ? top : place, one.scope);
    if (auto* component = dynamic_cast<Component*>(one.object)) {
      // What it refers to is broken: it would only complain that this is not there.
      bool isFaulty = work.errors.CountElsewhere() > elsewhereBefore;
      try {
        component->OnFieldsSet();
      } catch (const std::exception& error) {
        if (work.errors.Count() == errorsBefore) work.errors.Add(place, error);  // else the cause is told already
        isFaulty = true;
      }
      if (isFaulty && !dynamic_cast<Transform*>(component)) work.faulty.push_back(component);
    }
  }
  return ++work.read < RootCount();
}

void TextFile::Add(const std::exception& error) { _work->errors.Add(Place{}, error); }
void TextFile::ThrowErrors() const { _work->errors.Throw(); }

std::unique_ptr<Object> TextFile::TakeRoot() {
  if (_work->single) return std::move(_work->single);
  return std::move(_work->roots.front());
}

std::vector<std::unique_ptr<SceneObject>> TextFile::TakeRoots() {
  for (const Ref<Component>& component : std::exchange(_work->faulty, {}))
    if (component) DestroyNow(*component);
  return std::move(_work->roots);
}

}  // namespace engine
