#include "engine/render/draw/FirstLooks.h"

#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/mesh/MeshOnGpu.h"

namespace engine {
namespace {

const Mesh& Dot() {
  static const Mesh& dot = *[] {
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

}  // namespace

void AddFirstLooks(DrawList& list) {
  static const std::array<Material*, 3> effects{&Object::Lasting(*new Material(Shader::Plain, Blend::Mix)),
                                                &Object::Lasting(*new Material(Shader::Plain, Blend::Mix, true)),
                                                &Object::Lasting(*new Material(Shader::Plain, Blend::Add))};
  Strip strip;
  strip.from = strip.to = list.eye + list.forward;
  for (const Material* material : effects)
    for (const Texture* texture : {&Texture::White(), &Odd()}) {
      DrawItem item;
      item.material = material;
      item.texture = texture;
      item.bounds = Bounds::Around(strip.from, glm::vec3(0));
      item.castsShadow = false;
      item.buffer = &Dot().SeenAt(1).Buffer();
      item.count = 3;
      list.items.push_back(item);
      list.strips.push_back(strip);
      list.AddStrips(item, list.strips.size() - 1);
    }
}

}  // namespace engine
