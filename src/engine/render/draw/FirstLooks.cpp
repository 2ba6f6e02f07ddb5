/*
 * Puts one tiny sample into the draw list with each call, until each look from a fixed list has
 * had its turn. The looks are built once and shared, while _next counts for each FirstLooks
 * object. Opaque looks come as a mesh; those with a texture come as a mesh and as a strip.
 */
#include "engine/render/draw/FirstLooks.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/mesh/MeshOnGpu.h"

namespace engine {
namespace {

const Mesh& Dot() {
  static const Mesh& dot = *[] {
    // Three equal vertices make a triangle without area, which goes through the whole pipeline but
    // covers no pixel.
    MeshData data;
    data.vertices.resize(3);
    data.slots = {{0, 1, 2}};
    return &Object::Lasting(*new Mesh(std::move(data)));
  }();
  return dot;
}

/// Drivers tell sizes that are powers of two from others.
const Texture& Odd() {
  static const Texture& odd = Object::Lasting(*new Texture(Pixels{{24, 24}, std::vector<uint8_t>(24 * 24 * 4)}));
  return odd;
}

struct Look {
  Material& material;
  const Texture* texture = nullptr;
  bool isFar = false;  // where no shadow falls
};

Material& Make(Shader shader, Blend blend, bool isInFront = false) {
  return Object::Lasting(*new Material(shader, blend, isInFront));
}

// Ten in all: four opaque ones, then three effects with two textures each. The outline is set by
// index, so the third entry has to stay in its place.
std::vector<Look> AllLooks() {
  std::vector<Look> looks{{Make(Shader::Lit, Blend::Opaque)},
                          {Make(Shader::Lit, Blend::Opaque), nullptr, true},
                          {Make(Shader::Lit, Blend::Opaque)},
                          {Make(Shader::Plain, Blend::Opaque)}};
  looks[2].material.SetOutlined(true);
  for (Material* effect :
       {&Make(Shader::Plain, Blend::Mix), &Make(Shader::Plain, Blend::Mix, true), &Make(Shader::Plain, Blend::Add)})
    for (const Texture* texture : {&Texture::White(), &Odd()}) looks.push_back({*effect, texture});
  return looks;
}

}  // namespace

void FirstLooks::AddNext(DrawList& list) {
  static const std::vector<Look>& looks = *new std::vector<Look>(AllLooks());
  if (_next == looks.size()) return;
  const Look& look = looks[_next++];
  DrawItem item;
  item.material = &look.material;
  item.texture = look.texture;
  item.buffer = &Dot().SeenAt(1).Buffer();
  item.count = 3;
  // The far look and the textured ones throw no shadow; the other three do, which brings up the
  // depth pass as well.
  item.castsShadow = !look.isFar && !look.texture;
  // Among the others, so that shadows stay as sharp as they are.
  const glm::vec3 place = list.items.empty() ? list.eye + list.forward * 2.f : list.items[0].bounds.Center();
  item.bounds = Bounds::Around(look.isFar ? place + list.forward * 100.f : place, glm::vec3(0));
  list.items.push_back(item);
  if (!look.texture) return;
  Strip strip;
  strip.from = strip.to = place;
  list.strips.push_back(strip);
  list.AddStrips(item, list.strips.size() - 1);
}

}  // namespace engine
