#pragma once
#include "engine/objects/SceneObject.h"

namespace engine {

/// One field of a component that animations write, or the active flag of an object. Its value is up to four numbers.
class AnimatedField {
 public:
  enum class Role : uint8_t { Place, Turn, Scale, Enabled, Active, Number, Numbers, Whole, Steps };

  /// The path names an object anywhere below the root or none for the root itself, a component and its field:
  /// "Hand/Knife:Image.color", "Hat:active". Throws what is wrong, with the nearest right name.
  AnimatedField(SceneObject& root, std::string_view path);
  /// The place or the turn of an object.
  AnimatedField(SceneObject& object, Role role);

  bool IsSame(const AnimatedField& other) const;
  Role GetRole() const { return _role; }
  /// How many numbers a key must have; none when it takes words.
  int Count() const { return _count; }
  SceneObject* GetObject() const { return _object; }

  /// A word's number, for fields that take words. Throws when the field can't hold it.
  float AddWord(const std::string& word);

  bool IsAlive() const { return _role == Role::Active ? _object != nullptr : _component != nullptr; }
  glm::vec4 Read() const;
  /// Skips what stands already. Gives the component that must hear of the change.
  Component* Write(const glm::vec4& value);

 private:
  /// Value of a field that knows no way between two values.
  struct Step {
    int64_t number = 0;
    std::string text;
    Ref<Object> object;
  };
  /// To a field of the value that is found so far: "size.x".
  void GoInto(std::string_view path);
  void SetRole();
  void WriteBySetter(const glm::vec4& value) const;
  /// False when it stands there already.
  bool WriteStep(const Step& step) const;

  Ref<SceneObject> _object;
  Ref<Component> _component;
  const Type* _type = nullptr;
  void* _data = nullptr;  // in the component
  std::vector<Step> _steps;
  Role _role;
  uint8_t _count = 0;
};

/// An object by its name anywhere below the root, the nearest first, or by a path that begins so.
SceneObject* FindBelow(const SceneObject& root, std::string_view path);

}  // namespace engine
