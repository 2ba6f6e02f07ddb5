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
  const glm::vec3 place = list.eye + list.forward;
  const auto add = [&](const Material& material) -> DrawItem& {
    DrawItem& item = list.items.emplace_back();
    item.material = &material;
    item.bounds = Bounds::Around(place, glm::vec3(0));
    item.castsShadow = false;
    return item;
  };
  for (const Material* material : effects) {
    for (const Texture* texture : {static_cast<const Texture*>(nullptr), &Texture::White(), &Odd()}) {
      Strip strip;
      strip.from = strip.to = place;
      list.strips.push_back(strip);
      DrawItem& item = add(*material);
      item.form = DrawItem::Form::Strips;
      item.texture = texture;
      item.first = list.strips.size() - 1;
      item.count = 1;
    }
    const MeshOnGpu& dot = Dot().SeenAt(1);
    DrawItem& item = add(*material);
    item.buffer = &dot.Buffer();
    item.count = 3;
  }
}

}  // namespace engine
