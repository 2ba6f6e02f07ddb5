#include "engine/render/Material.h"

namespace engine {

REGISTER(Material)

namespace {
const int kColor = PropertyId("_Color");
}

Color Material::GetColor() const {
  const glm::vec4* color = _properties.Find<glm::vec4>(kColor);
  return color ? Color(*color) : Color();
}

void Material::SetColor(const Color& color) { _properties.Set(kColor, color); }

Material& Material::Default() {
  static Material& material = Lasting(*new Material);
  return material;
}

Material& Material::Flat() {
  static Material& material = Lasting(*new Material(Shader::Plain, Blend::Mix));
  return material;
}

}  // namespace engine
