#pragma once
#include "engine/render/Texture.h"

namespace engine {

class Renderer;

/// Light that was worked out beforehand and painted into a picture.
struct Lightmap {
  Ref<Texture> color;
  Ref<Texture> direction;   // where it comes from; alpha says how much it is one direction
  Ref<Texture> shadowMask;  // kept for lights that are mixed in
};

enum class LightmapsMode : int32_t { NonDirectional, Directional };

/// The painted light of all scenes. A renderer that has a part of it is lit by that instead of the surroundings.
class Lightmaps {
 public:
  static const std::vector<Lightmap>& All();
  static void Set(std::vector<Lightmap> all, LightmapsMode mode);
  static LightmapsMode Mode();

  /// `place` is the scale and the offset of the renderer's part in the picture. No index takes the light away.
  static void Light(Renderer& renderer, int index, const glm::vec4& place);
};

}  // namespace engine
