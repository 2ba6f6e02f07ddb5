#include "engine/render/Lightmaps.h"

#include "engine/render/Renderer.h"

namespace engine {
namespace {

struct State {
  std::vector<Lightmap> all;
  LightmapsMode mode = LightmapsMode::NonDirectional;
};

State& The() {
  static State& state = *new State;
  return state;
}

}  // namespace

const std::vector<Lightmap>& Lightmaps::All() { return The().all; }
LightmapsMode Lightmaps::Mode() { return The().mode; }

void Lightmaps::Set(std::vector<Lightmap> all, LightmapsMode mode) {
  The() = {std::move(all), mode};
  GlobalProperties().Set(PropertyId("_LightmapDirected"), mode == LightmapsMode::Directional ? 1.f : 0.f);
}

void Lightmaps::Light(Renderer& renderer, int index, const glm::vec4& place) {
  static const int color = PropertyId("_Lightmap"), direction = PropertyId("_LightmapDirection"),
                   part = PropertyId("_LightmapPlace");
  PropertyBlock block = renderer.Overrides();
  for (const int id : {color, direction, part}) block.Remove(id);
  if (index >= 0) {
    const Lightmap& map = All().at(size_t(index));
    block.Set(color, map.color);
    block.Set(direction, map.direction);
    block.Set(part, place);
  }
  renderer.SetOverrides(block);
}

}  // namespace engine
