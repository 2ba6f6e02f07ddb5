#pragma once
#include "core/Engine.h"
#include "engine/render/Sorting.h"

namespace engine {
class Canvas;
class Renderer;
}  // namespace engine

namespace game {

class ParticleContainer;
class SpawnedEffect;

/// A place in the order of drawing, carried from one thing to another.
struct SortingData {
  VALUE(SortingData, Layer, Order, IsChild)
  SortingLayer Layer;
  int32_t Order = 0;
  bool IsChild = false;  // inside the group above it

  static SortingData From(const SortingGroup& group);
  static SortingData From(const Canvas& canvas);
  void Apply(SortingGroup& group) const;
  void Apply(Canvas& canvas) const;
  /// Particle systems, too.
  void Apply(Renderer& renderer) const;
  void Apply(ParticleContainer& particles) const;
  void Apply(SpawnedEffect& effect) const;
};

}  // namespace game
