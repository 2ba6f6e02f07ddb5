#pragma once
#include "engine/assets/Layers.h"
#include "engine/physics/Collider.h"

namespace engine {

struct RayHit {
  glm::vec3 point;
  glm::vec3 normal;
  float distance;
  Collider* collider;
  SceneObject* object;  // of the body, or of the collider when it has none
};

/// Questions to the world of bodies and colliders, and its settings.
class Physics {
 public:
  /// The first collider on the way; those that the ray starts in do not count, nor do triggers.
  static std::optional<RayHit> Ray(const glm::vec3& from, const glm::vec3& direction, float length,
                                   LayerMask layers = {});
  /// All that touch the sphere, triggers too, each once.
  static std::vector<Collider*> OverlapSphere(const glm::vec3& center, float radius, LayerMask layers = {});

  static glm::vec3 Gravity();
  static void SetGravity(const glm::vec3& gravity);
  /// How often a step is gone over: first figure moves what touches or is jointed, the second settles speeds.
  static int Iterations();
  static int VelocityIterations();
  static void SetIterations(int positions, int velocities);

  /// Forgets all that earlier fights left in the world's inner order, so that the same start and input give the same
  /// fight, bit for bit. A world that becomes empty does so by itself.
  static void Renew();
};

}  // namespace engine
