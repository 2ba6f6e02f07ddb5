/*
 * Gives names of shader properties small numbers, turns their values to and from text, and keeps
 * them in blocks. A number is the place of its name in one list that only grows, so it stays valid
 * while the program runs but may differ in the next run; files should hold names.
 */
#include "engine/render/Properties.h"
#include "engine/assets/Assets.h"

#include <charconv>

namespace engine {
namespace {

std::vector<std::string>& Names() {
  static auto& names = *new std::vector<std::string>;
  return names;
}

bool ReadNumber(std::string_view& text, float& number) {
  while (!text.empty() && (text.front() == ' ' || text.front() == ',')) text.remove_prefix(1);
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc()) return false;
  text.remove_prefix(size_t(end - text.data()));
  return true;
}

}  // namespace

int PropertyId(std::string_view name) {
  auto& names = Names();
  const auto found = std::find(names.begin(), names.end(), name);
  if (found != names.end()) return int(found - names.begin());
  names.emplace_back(name);
  return int(names.size()) - 1;
}

// The view points into the list and may be void once a new name makes the list grow, so copy it to
// keep it.
std::string_view PropertyName(int id) {
  return id >= 0 && size_t(id) < Names().size() ? std::string_view(Names()[size_t(id)]) : std::string_view();
}

bool PropertyValue::Parse(std::string_view text, PropertyValue& property) {
  if (text.empty()) return false;
  if (text.front() == '#') {
    Color color;
    if (!Color::Parse(text, color)) return false;
    property.value = glm::vec4(color);
    return true;
  }
  // Exactly four numbers, parted by spaces or commas, with the bracket directly after the last:
  // "[1,0,0.5,1]".
  if (text.front() == '[') {
    text.remove_prefix(1);
    glm::vec4 vector(0);
    for (int i = 0; i < 4; ++i)
      if (!ReadNumber(text, vector[i])) return false;
    property.value = vector;
    return text == "]";
  }
  float number = 0;
  // Read from a copy, and only a number when nothing is left over: "2.5" is one, while
  // "2d/leaf.png" leaves "d/leaf.png" and is loaded whole as a path.
  if (std::string_view rest = text; ReadNumber(rest, number) && rest.empty()) {
    property.value = number;
    return true;
  }
  property.value = Ref<Texture>(&Assets::Load<Texture>(text));
  return true;
}

// Integers come back as floats when parsed again, and matrices have no text.
std::string PropertyValue::ToText() const {
  struct Writer {
    std::string operator()(float number) const { return fmt::format("{}", number); }
    std::string operator()(int32_t number) const { return fmt::format("{}", number); }
    std::string operator()(const glm::vec4& v) const { return fmt::format("[{},{},{},{}]", v.x, v.y, v.z, v.w); }
    std::string operator()(const glm::mat4&) const { return ""; }
    std::string operator()(const Ref<Texture>& texture) const { return texture ? texture->Path() : ""; }
  };
  return std::visit(Writer(), value);
}

// Adds the property when it is missing. The reference holds only until the next one is added, as
// the values may then move.
PropertyValue& PropertyBlock::At(int id) {
  for (auto& [known, value] : _values)
    if (known == id) return value;
  return _values.emplace_back(id, PropertyValue()).second;
}

void PropertyBlock::Remove(int id) {
  std::erase_if(_values, [&](const auto& one) { return one.first == id; });
}

PropertyBlock& GlobalProperties() {
  static PropertyBlock& block = *new PropertyBlock;
  return block;
}

}  // namespace engine
