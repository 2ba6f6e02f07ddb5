#include "engine/render/Material.h"

#include "engine/render/draw/ShaderSources.h"

namespace engine {

REGISTER(Material)

namespace {
const int kColor = PropertyId("_Color");
}

void Material::OnLoaded() {
  const std::vector<std::string_view> known = sources::Properties();
  for (const auto& [name, value] : _properties)
    if (std::find(known.begin(), known.end(), name) == known.end())
      throw std::runtime_error(fmt::format("properties/{}: no shader reads it{}", name, DidYouMean(name, known)));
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
