#pragma once
#include "engine/assets/Layers.h"
#include "engine/maths/Color.h"
#include "engine/maths/Rect.h"
#include "engine/objects/Component.h"

namespace engine {

enum class Clear : uint8_t { Sky, Color, Depth, Nothing };
ENUM(Clear, Sky, Color, Depth, Nothing)

/// Looks along its object's forward axis. Several draw in one frame, one above the other by depth.
///
/// Viewport points run from (0, 0) at the lower left to (1, 1), screen points in pixels with Y up; both carry the
/// distance along the view in z.
class Camera : public Component {
  FIELDS(Camera, Component, _isOrthographic, _fieldOfView, _size, _near, _far, _depth, _clear, _background, _viewport,
         _layers, _hasShadows)
 public:
  bool IsOrthographic() const { return _isOrthographic; }
  void SetOrthographic(bool orthographic) { _isOrthographic = orthographic; }
  /// Upright angle in degrees.
  float FieldOfView() const { return _fieldOfView; }
  void SetFieldOfView(float degrees) { _fieldOfView = degrees; }
  /// Half the height that an orthographic camera sees, in units.
  float Size() const { return _size; }
  void SetSize(float size) { _size = size; }
  float Near() const { return _near; }
  float Far() const { return _far; }

  /// Cameras of higher depth draw later.
  float Depth() const { return _depth; }
  void SetDepth(float depth) { _depth = depth; }
  Clear GetClear() const { return _clear; }
  void SetClear(Clear clear) { _clear = clear; }
  const Color& Background() const { return _background; }
  void SetBackground(const Color& color) { _background = color; }
  /// The part of the screen that it fills, from (0, 0) to (1, 1).
  const Rect& Viewport() const { return _viewport; }
  void SetViewport(const Rect& viewport) { _viewport = viewport; }
  LayerMask Layers() const { return _layers; }
  void SetLayers(LayerMask layers) { _layers = layers; }
  bool HasShadows() const { return _hasShadows; }

  /// Of the viewport in the current screen.
  float Aspect() const;
  glm::vec2 PixelSize() const;
  glm::mat4 View() const;
  glm::mat4 Projection() const;

  glm::vec3 WorldToViewport(const glm::vec3& point) const;
  glm::vec3 ViewportToWorld(const glm::vec3& point) const;
  glm::vec3 WorldToScreen(const glm::vec3& point) const { return ViewportToScreen(WorldToViewport(point)); }
  glm::vec3 ScreenToWorld(const glm::vec3& point) const { return ViewportToWorld(ScreenToViewport(point)); }
  glm::vec3 ViewportToScreen(const glm::vec3& point) const;
  glm::vec3 ScreenToViewport(const glm::vec3& point) const;

  struct Ray {
    glm::vec3 from{0}, direction{0, 0, 1};
  };
  Ray ScreenRay(const glm::vec2& point) const;

  /// All that are running, in the order in which they draw.
  static const std::vector<Camera*>& All();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  bool _isOrthographic = false;
  float _fieldOfView = 60;
  float _size = 5;
  float _near = 0.3f, _far = 200;
  float _depth = 0;
  Clear _clear = Clear::Sky;
  Color _background{0.2f, 0.3f, 0.5f};
  Rect _viewport{0, 0, 1, 1};
  LayerMask _layers;
  bool _hasShadows = true;
};

}  // namespace engine
