#pragma once
#include "core/Engine.h"
#include "engine/assets/Layers.h"

namespace game {

class Character;

/// The directions in which somebody looks: a fan about his forward axis, opened towards his up axis.
struct VisionFan {
  int Size = 0;    // degrees to each side
  float Step = 1;  // degrees between two directions

  VisionFan() = default;
  VisionFan(float fovAngle, int precision)
      : Size(int(std::nearbyint(fovAngle / 2))),
        Step(std::clamp(fovAngle / float(std::max(precision, 1)), 0.01f, std::max(float(Size), 0.01f))) {}

  int Count() const { return Size == 0 ? 1 : int(2 * float(Size) / Step + 1e-3f) + 1; }
  /// Whether one of its rays ends at the target. Hands and feet that come into the light are not noticed.
  bool Sees(const Character& target, const Transform& eye, float distance, LayerMask targetLayers,
            LayerMask allLayers) const;

  /// In the space of who looks.
  glm::vec3 Direction(int index) const {
    const float angle = glm::radians(float(index) * Step - float(Size));
    return {0, std::sin(angle), std::cos(angle)};
  }
};

}  // namespace game
