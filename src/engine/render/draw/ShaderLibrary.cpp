/*
 * Picks the shader program for an item and a pass, compiles it at first use, and loads the item's
 * values into it. Find() turns the traits of item and pass into an index, and the same traits
 * decide which defines the sources get. Values are set by location alone and so go to the program
 * in use: call Use() after Find(), which may switch programs while it makes one, and before
 * Place() and SetProperties().
 */
#include "engine/render/draw/ShaderLibrary.h"

#include "engine/render/draw/ShaderSources.h"

namespace engine {
namespace {

const int kTexture = PropertyId("_Texture"), kLightmap = PropertyId("_Lightmap"),
          kDirection = PropertyId("_LightmapDirection");

int UnitOf(int property) {
  return property == kLightmap    ? ShaderProgram::kLightmapUnit
         : property == kDirection ? ShaderProgram::kDirectionUnit
                                  : ShaderProgram::kTextureUnit;
}

/// What a shader sees of a property that nobody has set.
const PropertyValue& DefaultOf(int id) {
  // The type counts as well as the value: Setter chooses its upload by it, so the vectors listed
  // here fall back to a vec4 and not to the float 0.
  static const PropertyValue white{glm::vec4(1)}, nothing{glm::vec4(0)}, zero{0.f}, noTexture{Ref<Texture>()};
  static const int color = PropertyId("_Color");
  static const std::array vectors{PropertyId("_Wash"),   PropertyId("_UnscaledTime"), PropertyId("_Top"),
                                  PropertyId("_Middle"), PropertyId("_Bottom"),       PropertyId("_Glow")};
  if (id == color) return white;
  if (id == kTexture) return noTexture;
  return std::find(vectors.begin(), vectors.end(), id) != vectors.end() ? nothing : zero;
}

// std::visit picks the overload by the type a property holds. The unit matters to textures alone;
// an empty reference binds white, which changes nothing when multiplied.
struct Setter {
  int location, unit;
  void operator()(float value) const { gpu::Program::Set(location, value); }
  void operator()(int32_t value) const { gpu::Program::Set(location, float(value)); }  // all numbers in shaders
  void operator()(const glm::vec4& value) const { gpu::Program::Set(location, value); }
  void operator()(const glm::mat4& value) const { gpu::Program::Set(location, value); }
  void operator()(const Ref<Texture>& texture) const { (texture ? *texture : Texture::White()).Bind(unit); }
};

const PropertyValue* FindIn(const PropertyBlock* block, int id) { return block ? block->FindAny(id) : nullptr; }

const PropertyValue& Resolve(int id, const DrawItem* item, const Material& material) {
  const PropertyValue* value = item ? FindIn(item->slotOverrides, id) : nullptr;
  if (!value && item) value = FindIn(item->overrides, id);
  if (!value) value = material.Properties().FindAny(id);
  if (!value) value = GlobalProperties().FindAny(id);
  return value ? *value : DefaultOf(id);
}

}  // namespace

ShaderProgram::ShaderProgram(std::string_view name, std::string_view vertex, std::string_view fragment,
                             std::string_view defines)
    : _program(name, vertex, fragment, std::string(defines) + std::string(sources::kShared)),
      _world(_program.Find("world")),
      _swing(_program.Find("swing")),
      _bones(_program.Find("boneRows")) {
  _program.Use();
  // A program keeps the units of its samplers, so once is enough. _Texture stays at 0, where GL
  // starts uniforms, and that is kTextureUnit.
  gpu::Program::Set(_program.Find("shadowMap"), kShadowUnit);
  gpu::Program::Set(_program.Find("_Lightmap"), kLightmapUnit);
  gpu::Program::Set(_program.Find("_LightmapDirection"), kDirectionUnit);
  for (const auto& uniform : _program.Uniforms()) {
    // The underscore marks what materials and overrides may set; world, swing, boneRows and
    // shadowMap are filled by this class.
    if (!uniform.name.starts_with('_')) continue;
    const int id = PropertyId(uniform.name);
    _properties.push_back({id, uniform.location, UnitOf(id)});
  }
}

void ShaderProgram::Place(const DrawItem& item) const {
  // GLM keeps columns, the shader wants rows. For a thing moved by 5 along x the first row is (1,
  // 0, 0, 5), and its dot product with a place gives x + 5. The fourth row is not sent.
  const glm::mat4 rows = glm::transpose(item.world);
  gpu::Program::Set(_world, std::span(&rows[0], 3));
  // _swung starts at 0 like the uniform itself. The comparison holds as long as nothing else
  // writes to swing.
  if (item.swing != _swung) gpu::Program::Set(_swing, _swung = item.swing);
  if (!item.bones.empty()) gpu::Program::Set(_bones, item.bones);
}

void ShaderProgram::SetProperties(const DrawItem& item) const {
  for (const Property& one : _properties) {
    if (one.id == kTexture && item.texture)
      item.texture->Bind(kTextureUnit);
    else
      std::visit(Setter{one.location, one.unit}, Resolve(one.id, &item, *item.material).value);
  }
}

void ShaderProgram::SetProperties(const Material& material) const {
  for (const Property& one : _properties)
    std::visit(Setter{one.location, one.unit}, Resolve(one.id, nullptr, material).value);
}

const ShaderProgram& ShaderLibrary::Find(const DrawItem& item, Pass pass, bool hasShadows) {
  const bool skinned = item.form == DrawItem::Form::Skinned;
  const bool strips = item.form == DrawItem::Form::Strips;
  // Depth needs no light, so the material's shader makes no difference there and fewer programs
  // are compiled.
  const bool lit = pass != Pass::Depth && !strips && item.material->GetShader() == Shader::Lit;
  const bool shadows = hasShadows && lit && pass == Pass::Surface;
  const bool textured = lit && pass == Pass::Surface &&
                        (item.texture || FindIn(item.slotOverrides, kTexture) || FindIn(item.overrides, kTexture) ||
                         item.material->Properties().Has(kTexture));
  const bool lightmapped = lit && pass == Pass::Surface && FindIn(item.overrides, kLightmap);
  // Each trait that changes the sources needs its own bits, or two variants would share a slot.
  // The pass takes bits 0 and 1, the others one each up to bit 7, hence 256 slots. A lit, shadowed
  // and textured surface is 8 + 16 + 32 = 56.
  const size_t index = size_t(pass) | size_t(skinned) << 2 | size_t(lit) << 3 | size_t(shadows) << 4 |
                       size_t(textured) << 5 | size_t(strips) << 6 | size_t(lightmapped) << 7;
  auto& program = _programs[index];
  if (program) return *program;

  std::string defines;
  if (skinned) defines += "#define SKINNED\n";
  if (shadows) defines += "#define SHADOW\n";
  if (textured) defines += "#define TEXTURED\n";
  if (lightmapped) defines += "#define LIGHTMAP\n";
  if (pass == Pass::Outline) defines += "#define OUTLINE\n";
  if (pass == Pass::Depth) defines += "#define DEPTH\n";
  const std::string_view fragment = pass == Pass::Depth ? std::string_view("void main() {}")
                                    : lit               ? sources::kLit
                                                        : sources::kPlain;
  program = std::make_unique<ShaderProgram>(pass == Pass::Depth ? "depth"
                                            : lit               ? "lit"
                                                                : "plain",
                                            strips ? sources::kStripVertex : sources::kMeshVertex, fragment, defines);
  return *program;
}

const ShaderProgram& ShaderLibrary::Sky() {
  if (!_sky) _sky = std::make_unique<ShaderProgram>("sky", sources::kSkyVertex, sources::kSky, "");
  return *_sky;
}

}  // namespace engine
