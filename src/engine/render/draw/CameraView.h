#pragma once
#include "engine/render/Camera.h"
#include "engine/render/Picture.h"
#include "engine/render/draw/FirstLooks.h"
#include "engine/render/draw/ShaderLibrary.h"
#include "engine/render/gpu/State.h"
#include "engine/render/gpu/Target.h"

namespace engine {

/// The values of one camera that all shaders read; laid out like `SharedView` in the sources.
struct SharedView {
  glm::mat4 viewProjection{1};
  glm::mat4 toShadow{1};
  glm::vec4 eye{0}, eyeForward{0}, eyeRight{0}, eyeUp{0};
  glm::vec4 pixels{0};
  glm::vec4 toSun{0}, sunColor{0};
  glm::vec4 ambientUp{0}, ambientSide{0}, ambientDown{0};
  glm::vec4 fogColor{0}, fogRange{0};
};

/// What all cameras draw with, one after another.
struct DrawTools {
  ShaderLibrary shaders;
  gpu::SharedValues values;
  std::unique_ptr<gpu::Target> shadow;
  FirstLooks looks;
};

/// Draws what one camera sees. Kept from frame to frame, so that its lists have their room.
class CameraView {
 public:
  explicit CameraView(DrawTools& tools);
  ~CameraView();
  void Draw(const Camera& camera, std::span<SortedLayer* const> layers, const gpu::Target& target, DrawCosts& costs);

 private:
  struct Entry {
    const DrawItem* item = nullptr;  // none for a layer
    SortedLayer* layer = nullptr;
    bool isMixed = false;
    float distance = 0;
    uint32_t index = 0;
  };
  void Collect(const Camera& camera);
  void Choose(const Camera& camera, std::span<SortedLayer* const> layers);
  void FitShadow(const Camera& camera);
  void DrawShadows(DrawCosts& costs);
  void DrawSky(DrawCosts& costs);
  void DrawItems(Pass pass, std::span<const Entry> entries, bool mixed, DrawCosts& costs);

  DrawTools& _tools;
  DrawList _list;
  std::unique_ptr<gpu::VertexBuffer> _strips;
  std::vector<Entry> _entries;
  SharedView _shared;
  glm::mat4 _viewProjection{1};
  bool _hasShadows = false;
};

}  // namespace engine
