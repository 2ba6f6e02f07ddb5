#pragma once
#include "engine/maths/Color.h"
#include "engine/render/Texture.h"

namespace engine {

/// The number of a shader property such as "_Color"; the same as long as the program runs.
int PropertyId(std::string_view name);
std::string_view PropertyName(int id);

/// One value of a shader. In assets a number, a list of four, a colour "#rrggbb" or the path of a texture.
struct PropertyValue {
  std::variant<float, int32_t, glm::vec4, glm::mat4, Ref<Texture>> value = 0.f;

  static bool Parse(std::string_view text, PropertyValue& property);
  std::string ToText() const;
};

/// Values for shader properties, few enough to be searched one by one. In assets, names and values in braces.
class PropertyBlock {
 public:
  /// A float, int32_t, vector of four, colour, matrix or texture.
  template <class T>
  void Set(int id, const T& value) {
    if constexpr (std::is_same_v<T, Color>)
      At(id).value = glm::vec4(value);
    else
      At(id).value = value;
  }
  void Remove(int id);

  bool Has(int id) const { return FindAny(id); }
  const PropertyValue* FindAny(int id) const {
    for (const auto& [known, value] : _values)
      if (known == id) return &value;
    return nullptr;
  }
  /// None when the property is not set, or set to another kind. Colours are vectors.
  template <class T>
  const T* Find(int id) const {
    const PropertyValue* found = FindAny(id);
    return found ? std::get_if<T>(&found->value) : nullptr;
  }

  // Read and copied like a map from names.
  using key_type = std::string;
  using mapped_type = PropertyValue;
  struct Iterator {
    const std::pair<int, PropertyValue>* at;
    std::pair<std::string, const PropertyValue&> operator*() const {
      return {std::string(PropertyName(at->first)), at->second};
    }
    Iterator& operator++() { return ++at, *this; }
    bool operator==(const Iterator&) const = default;
  };
  PropertyValue& operator[](const std::string& name) { return At(PropertyId(name)); }
  void clear() { _values.clear(); }
  size_t size() const { return _values.size(); }
  bool empty() const { return _values.empty(); }
  Iterator begin() const { return {_values.data()}; }
  Iterator end() const { return {_values.data() + _values.size()}; }

 private:
  PropertyValue& At(int id);

  std::vector<std::pair<int, PropertyValue>> _values;
};

/// Values that every shader sees unless its material has its own.
PropertyBlock& GlobalProperties();

}  // namespace engine
