#include "engine/animation/AnimatedField.h"

#include "engine/assets/Assets.h"
#include "engine/maths/Color.h"
#include "engine/objects/Transform.h"

namespace engine {
namespace {

using Names = std::vector<std::string_view>;

[[noreturn]] void ThrowUnknown(const std::string& what, std::string_view wanted, const Names& names) {
  throw std::runtime_error(fmt::format("{} \"{}\"{}", what, wanted, DidYouMean(wanted, names)));
}

const FieldInfo& FindField(const Component& component, std::string_view name) {
  if (const FieldInfo* field = component.Class().FindField(name)) return *field;
  Names names;
  for (const ClassInfo* info = &component.Class(); info; info = info->base)
    for (const FieldInfo& field : info->fields) names.push_back(field.name);
  ThrowUnknown(fmt::format("{} has no field", component.Class().name), name, names);
}

SceneObject& FindObject(SceneObject& root, std::string_view name) {
  if (SceneObject* found = FindBelow(root, name)) return *found;
  Names names;
  root.VisitTree([&](SceneObject& object) { names.push_back(object.Name()); });
  ThrowUnknown(fmt::format("\"{}\" has below it no object", root.Name()), name, names);
}

Component& FindComponent(SceneObject& object, std::string_view name) {
  const ClassInfo* info = FindClass(name);
  Names names;
  for (Component* component : object.Components()) {
    if (info && component->Class().IsA(*info)) return *component;
    names.push_back(component->Class().name);
  }
  ThrowUnknown(fmt::format("\"{}\" has no component", object.Name()), name, names);
}

}  // namespace

SceneObject* FindBelow(const SceneObject& root, std::string_view path) {
  const size_t slash = path.find('/');
  SceneObject* found = nullptr;
  root.VisitTree([&](SceneObject& object) {
    if (found) return false;
    if (&object != &root && object.Name() == path.substr(0, slash))
      found = slash == path.npos ? &object : object.FindChild(path.substr(slash + 1));
    return !found;
  });
  return found;
}

AnimatedField::AnimatedField(SceneObject& root, std::string_view path) : _object(&root) {
  std::string_view rest = path;
  if (const size_t colon = path.find(':'); colon != path.npos) {
    _object = &FindObject(root, path.substr(0, colon));
    rest = path.substr(colon + 1);
  }
  if (rest == "active") {
    _role = Role::Active;
    _steps = {{0, {}, {}}, {1, {}, {}}};
    return;
  }
  const size_t dot = std::min(rest.find('.'), rest.size());
  Component& component = FindComponent(*_object, rest.substr(0, dot));
  if (dot == rest.size()) throw std::runtime_error(fmt::format("\"{}\" names no field", path));
  rest = rest.substr(dot + 1);
  _component = &component;

  const FieldInfo* field = &FindField(component, rest.substr(0, rest.find('.')));
  const ClassInfo& transform = Transform::StaticClass();
  if (field == transform.FindField("position"))
    _role = Role::Place;
  else if (field == transform.FindField("rotation"))
    _role = Role::Turn;
  else if (field == transform.FindField("scale"))
    _role = Role::Scale;
  else if (field == Component::StaticClass().FindField("enabled"))
    _role = Role::Enabled;
  else {
    _data = field->In(&component);
    _type = field->type;
    if (const size_t next = rest.find('.'); next != rest.npos) GoInto(rest.substr(next + 1));
  }
  SetRole();
}

void AnimatedField::GoInto(std::string_view path) {
  const size_t dot = path.find('.');
  const std::string_view name = path.substr(0, dot);
  Names names;
  const FieldInfo* inner = nullptr;
  if (_type->kind == Kind::Struct)
    for (const FieldInfo& one : _type->fields()) {
      names.push_back(one.name);
      if (one.name == name) inner = &one;
    }
  if (!inner) ThrowUnknown(fmt::format("{} has no field", _type->name), name, names);
  _data = inner->In(_data);
  _type = inner->type;
  if (dot != path.npos) GoInto(path.substr(dot + 1));
}

AnimatedField::AnimatedField(SceneObject& object, Role role)
    : _object(&object), _component(&object.GetTransform()), _role(role), _count(3) {}

void AnimatedField::SetRole() {
  if (!_data) {
    if (_role == Role::Enabled)
      _steps = {{0, {}, {}}, {1, {}, {}}};
    else
      _count = 3;
    return;
  }
  switch (_type->kind) {
    case Kind::Float:
      _role = Role::Number;
      _count = 1;
      break;
    case Kind::Integer:
      _role = Role::Whole;
      _count = 1;
      break;
    case Kind::Vector:
      _role = Role::Numbers;
      _count = uint8_t(_type->size / sizeof(float));
      break;
    case Kind::Rotation:
      _role = Role::Turn;
      _count = 3;
      break;
    case Kind::Bool:
    case Kind::Enum:
      _role = Role::Steps;
      _steps = {{_type->getInteger(_data), {}, {}}};
      break;
    case Kind::Text:
      _role = Role::Steps;
      _steps = {{0, *static_cast<const std::string*>(_data), {}}};
      break;
    case Kind::Reference:
      _role = Role::Steps;
      _steps = {{0, {}, _type->get(_data)}};
      break;
    default:
      if (_type != &TypeOf<Color>::value) throw std::runtime_error(fmt::format("a {} can't be animated", _type->name));
      _role = Role::Numbers;
      _count = 4;
  }
}

bool AnimatedField::IsSame(const AnimatedField& other) const {
  return _object.Get() == other._object.Get() && _component.Get() == other._component.Get() && _role == other._role &&
         _data == other._data;
}

float AnimatedField::AddWord(const std::string& word) {
  const auto refuse = [&](std::string_view what) {
    throw std::runtime_error(fmt::format("expected {}, found \"{}\"", what, word));
  };
  if (_role == Role::Active || _role == Role::Enabled || (_type && _type->kind == Kind::Bool)) {
    if (word != "true" && word != "false") refuse("true or false");
    if (_role != Role::Steps) return word == "true";
    _steps.push_back({word == "true", {}, {}});
  } else if (_type->kind == Kind::Enum) {
    Names names;
    for (const EnumEntry& entry : _type->entries()) {
      names.push_back(entry.name);
      if (entry.name != word) continue;
      _steps.push_back({entry.value, {}, {}});
      return float(_steps.size() - 1);
    }
    ThrowUnknown(fmt::format("{} has no", _type->name), word, names);
  } else if (_type->kind == Kind::Text) {
    _steps.push_back({0, word, {}});
  } else {
    Object* object = word == "null" ? nullptr : Assets::LoadAny(word);
    if (auto* root = dynamic_cast<SceneObject*>(object);
        root && _type->target() && !root->Class().IsA(*_type->target()))
      for (Component* component : root->Components())
        if (component->Class().IsA(*_type->target())) object = component;
    if (object && _type->target() && !object->Class().IsA(*_type->target())) refuse(_type->target()->name);
    _steps.push_back({0, {}, object});
  }
  return float(_steps.size() - 1);
}

glm::vec4 AnimatedField::Read() const {
  const auto number = [](auto value) { return glm::vec4(float(value), 0, 0, 0); };
  const auto* transform = static_cast<const Transform*>(_data ? nullptr : _component.Get());
  switch (_role) {
    case Role::Place:
      return glm::vec4(transform->LocalPosition(), 0);
    case Role::Scale:
      return glm::vec4(transform->LocalScale(), 0);
    case Role::Turn: {
      const glm::quat turn = _data ? *static_cast<const glm::quat*>(_data) : transform->LocalRotation();
      return {turn.x, turn.y, turn.z, turn.w};
    }
    case Role::Enabled:
      return number(_component->IsEnabled());
    case Role::Active:
      return number(_object->IsActiveSelf());
    case Role::Number:
      return _type->size == sizeof(float) ? number(*static_cast<const float*>(_data))
                                          : number(*static_cast<const double*>(_data));
    case Role::Numbers: {
      glm::vec4 value(0);
      std::memcpy(&value, _data, _type->size);
      return value;
    }
    case Role::Whole:
      return number(_type->getInteger(_data));
    case Role::Steps:
      return glm::vec4(0);
  }
  return glm::vec4(0);
}

void AnimatedField::WriteBySetter(const glm::vec4& value) const {
  auto* transform = static_cast<Transform*>(_component.Get());
  switch (_role) {
    case Role::Active:
      return _object->SetActive(value.x > 0.5f);
    case Role::Enabled:
      return _component->SetEnabled(value.x > 0.5f);
    case Role::Place:
      return transform->SetLocalPosition(glm::vec3(value));
    case Role::Scale:
      return transform->SetLocalScale(glm::vec3(value));
    default:
      return transform->SetLocalRotation({value.w, value.x, value.y, value.z});
  }
}

Component* AnimatedField::Write(const glm::vec4& value) {
  if (!IsAlive()) return nullptr;
  if (!_data) {
    WriteBySetter(value);  // its callbacks may have ended this field
    return nullptr;
  }
  Component* component = _component;
  if (_role != Role::Steps && Read() == value) return nullptr;
  switch (_role) {
    case Role::Number:
      if (_type->size == sizeof(float))
        *static_cast<float*>(_data) = value.x;
      else
        *static_cast<double*>(_data) = double(value.x);
      break;
    case Role::Numbers:
      std::memcpy(_data, &value, _type->size);
      break;
    case Role::Turn:
      *static_cast<glm::quat*>(_data) = {value.w, value.x, value.y, value.z};
      break;
    case Role::Whole:
      if (_type->getInteger(_data) == std::llround(value.x)) return nullptr;
      _type->setInteger(_data, std::llround(value.x));
      break;
    default:
      if (!WriteStep(_steps[size_t(std::lround(value.x))])) return nullptr;
  }
  return component;
}

bool AnimatedField::WriteStep(const Step& step) const {
  if (_type->kind == Kind::Text) {
    auto& text = *static_cast<std::string*>(_data);
    if (text == step.text) return false;
    text = step.text;
  } else if (_type->kind == Kind::Reference) {
    if (_type->get(_data) == step.object.Get()) return false;
    _type->set(_data, step.object);
  } else {
    if (_type->getInteger(_data) == step.number) return false;
    _type->setInteger(_data, step.number);
  }
  return true;
}

}  // namespace engine
