#pragma once
#include "characters/sight/VisionFan.h"
#include "core/utils/VectorUtills.h"
#include "engine/assets/Layers.h"
#include "engine/render/MeshRenderer.h"

namespace game {

/// What somebody sees, as a cone of light that ends at walls.
class VisionBase : public Component {
  FIELDS(VisionBase, Component, _target, _meshRenderer, _obstacle_mask, _positionOffset, _directionAxis, _precision,
         _refreshRate, _patrolMaterial, _attackMaterial, _fov, _visionDistance)
 public:
  virtual float FovAngle() const { return _fov; }
  virtual float VisionDistance() const { return _visionDistance; }
  void SetInfo(float fov, float visionDistance);
  /// The colour of alarm, or that of peace.
  void SetColorVision(bool isAttack);
  bool EnemyVisionState() const { return _meshRenderer && _meshRenderer->IsEnabled(); }
  engine::MeshRenderer* MeshRenderer() const { return _meshRenderer; }

  void Initialize();

  void OnCreated() override;
  void OnEnabled() override;
  void OnLateFrame() override { Refresh(Time::Delta()); }

 protected:
  virtual void Refresh(float deltaTime);

 private:
  void FollowTarget();
  void RefreshVertices();

  Ref<Transform> _target;  // whose eyes they are
  Ref<engine::MeshRenderer> _meshRenderer;
  LayerMask _obstacle_mask;
  glm::vec3 _positionOffset{0};
  VectorAxis _directionAxis = VectorAxis::All;
  int32_t _precision = 60;
  float _refreshRate = 0;
  Ref<Material> _patrolMaterial, _attackMaterial;
  float _fov = 50;
  float _visionDistance = 4.5f;

  VisionFan _fan;
  std::unique_ptr<Mesh> _mesh;
  std::vector<glm::vec3> _vertices;
  float _timer = 0;
  bool _isInitialized = false;
};

}  // namespace game
