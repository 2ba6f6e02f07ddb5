#pragma once
#include "core/events/Listeners.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/scene/culling/CullingEntity.h"

namespace game {

struct CullingDataInfo {
  VALUE(CullingDataInfo, Transform, Entity, IsDynamic, Radius)
  Ref<engine::Transform> Transform;
  Ref<CullingEntity> Entity;
  bool IsDynamic = false;  // it may move
  float Radius = 1;
};

/// Tells entities how far they are from a target, in bands, whenever that changes.
class CustomCullingGroupBase : public Component {
  FIELDS(CustomCullingGroupBase, Component, _updateType, _distances)
 public:
  virtual void Initialize(engine::Transform& target);
  void SetTarget(engine::Transform& target) { _target = &target; }
  virtual void AddData(const CullingDataInfo& info) { _currentInfos.push_back({info, info.Transform->Position(), -1}); }
  virtual void Remove(const CullingEntity& entity);
  void Dispose();
  void OnDestroyed() override { Dispose(); }

 private:
  struct Sphere {
    CullingDataInfo info;
    glm::vec3 centre;
    int band;  // -1 until it was told
  };
  void CustomUpdate();
  int BandOf(const Sphere& sphere) const;

  LoopUpdateType _updateType = LoopUpdateType::Default;
  std::vector<float> _distances;  // where the bands end, from near to far
  std::vector<Sphere> _currentInfos;
  Ref<engine::Transform> _target;
  Listeners _heard;
};

/// Its entities come and go.
class DynamicCustomCullingGroup : public CustomCullingGroupBase {
  FIELDS(DynamicCustomCullingGroup, CustomCullingGroupBase)
};

/// Its entities are those below it, unless the asset lists them.
class StaticCustomCullingGroup : public CustomCullingGroupBase {
  FIELDS(StaticCustomCullingGroup, CustomCullingGroupBase, _infos)
 public:
  void Initialize(engine::Transform& target) override;
  void Bake();

 private:
  std::vector<CullingDataInfo> _infos;
};

}  // namespace game
