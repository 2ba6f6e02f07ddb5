#pragma once
#include "core/Engine.h"
#include "core/lifecycle/RestartEvent.h"

namespace engine {
class Light;
class Renderer;
class Texture;
}  // namespace engine

namespace game {

/// One of the pictures that came out of the baking tool.
struct TemplateLightmapDataInfo {
  VALUE(TemplateLightmapDataInfo, LightmapIndex, Lightmap, LightmapDir, ShadowMask)
  int32_t LightmapIndex = 0;
  Ref<Texture> Lightmap;
  Ref<Texture> LightmapDir;
  Ref<Texture> ShadowMask;
};

/// Brings the painted light of a template into the scene in which it stands now.
class TemplateLightmapBakeData : public Component, public IInitable {
  FIELDS(TemplateLightmapBakeData, Component, _rendererInfos, _lightInfos, _lightmapDatas)
 public:
  struct RendererInfo {
    VALUE(RendererInfo, renderer, lightmapIndex, lightmapOffsetScale)
    Ref<Renderer> renderer;
    int32_t lightmapIndex = 0;  // among this template's pictures
    glm::vec4 lightmapOffsetScale{1, 1, 0, 0};
  };
  struct LightInfo {
    VALUE(LightInfo, light, lightmapBaketype, mixedLightingMode)
    Ref<Light> light;
    int32_t lightmapBaketype = 0;
    int32_t mixedLightingMode = 0;
  };

  void Initialize() override;

 private:
  std::vector<RendererInfo> _rendererInfos;
  std::vector<LightInfo> _lightInfos;
  std::vector<TemplateLightmapDataInfo> _lightmapDatas;
};

}  // namespace game
