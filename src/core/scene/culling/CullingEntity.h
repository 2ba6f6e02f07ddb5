#pragma once
#include "core/Engine.h"

namespace engine {
class Renderer;
}

namespace game {

/// Something that need not be there when it is far away.
class CullingEntity : public Component {
  FIELDS(CullingEntity, Component)
 public:
  virtual float Radius() const { return 1; }
  /// The band of distance in which it is now; 0 is the nearest.
  virtual void SetDistanceIndex(int /*index*/) {}
};

/// Switches an object off.
class GoCullingEntity : public CullingEntity {
  FIELDS(GoCullingEntity, CullingEntity, _go, _tryGetRendererRadius, _radius, _maxVisibleIndex)
 public:
  float Radius() const override;
  void SetDistanceIndex(int index) override;

 private:
  Ref<SceneObject> _go;
  bool _tryGetRendererRadius = true;
  float _radius = 1;
  int32_t _maxVisibleIndex = 0;  // the last band in which it is seen
};

/// Only stops drawing.
class RendererCullingEntity : public CullingEntity {
  FIELDS(RendererCullingEntity, CullingEntity, _renderer, _maxVisibleIndex)
 public:
  float Radius() const override;
  void SetDistanceIndex(int index) override;

 private:
  Ref<Renderer> _renderer;
  int32_t _maxVisibleIndex = 0;
};

}  // namespace game
