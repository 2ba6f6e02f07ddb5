/*
 * Adds a template's baked pictures to the scene's lightmap list, then points the template's
 * renderers at their places there and gives its lights their baking results. Pictures already in
 * the scene are reused, so a renderer's own index must first be translated. A template without
 * renderers changes nothing, its lights included.
 */
#include "core/scene/components/TemplateLightmapBakeData.h"

#include "engine/render/Light.h"
#include "engine/render/Lightmaps.h"
#include "engine/render/Renderer.h"

namespace game {

REGISTER(TemplateLightmapBakeData)

void TemplateLightmapBakeData::Initialize() {
  if (_rendererInfos.empty()) return;
  // The same template may stand in the scene already.
  std::vector<Lightmap> all = Lightmaps::All();
  const size_t before = all.size();
  std::vector<int> places;
  for (const TemplateLightmapDataInfo& data : _lightmapDatas) {
    // The end of the list stands for not found. With 3 pictures in the scene, the second of which
    // is also this template's second, places becomes {3, 1}.
    int place = int(all.size());
    for (size_t i = 0; i < before; ++i)
      if (all[i].color == data.Lightmap) place = int(i);
    if (place == int(all.size())) all.push_back({data.Lightmap, data.LightmapDir, data.ShadowMask});
    places.push_back(place);
  }
  const bool isDirectional = std::all_of(_lightmapDatas.begin(), _lightmapDatas.end(),
                                         [](const TemplateLightmapDataInfo& data) { return bool(data.LightmapDir); });
  Lightmaps::Set(std::move(all), isDirectional ? LightmapsMode::Directional : LightmapsMode::NonDirectional);
  for (const RendererInfo& info : _rendererInfos)
    Lightmaps::Light(*info.renderer, places.at(size_t(info.lightmapIndex)), info.lightmapOffsetScale);
  for (const LightInfo& info : _lightInfos)
    info.light->SetBakingOutput(
        {.bakeType = info.lightmapBaketype, .mixedLightingMode = info.mixedLightingMode, .isBaked = true});
}

}  // namespace game
