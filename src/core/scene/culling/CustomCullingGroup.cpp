/*
 * Sorts entities into bands of distance from one target and tells an entity when its band changes,
 * upon which it switches its object or its renderer on or off. Entities enter as spheres through
 * AddData, and each update measures the spheres anew. A static group adds its entities before it
 * starts to listen for updates, and baked ones keep the centre they had when added.
 */
#include "core/scene/culling/CustomCullingGroup.h"

#include "core/scene/SkinnedRendererUtils.h"

namespace game {

REGISTER(CullingEntity)
REGISTER(GoCullingEntity)
REGISTER(RendererCullingEntity)
REGISTER(CustomCullingGroupBase)
REGISTER(DynamicCustomCullingGroup)
REGISTER(StaticCustomCullingGroup)

float GoCullingEntity::Radius() const {
  const Renderer* renderer = _tryGetRendererRadius ? _go->Get<Renderer>() : nullptr;
  return renderer ? SkinnedRendererUtils::GetMaxSize(*renderer) / 2 : _radius;
}
void GoCullingEntity::SetDistanceIndex(int index) { _go->SetActive(_maxVisibleIndex >= index); }

float RendererCullingEntity::Radius() const { return SkinnedRendererUtils::GetMaxSize(*_renderer) / 2; }
void RendererCullingEntity::SetDistanceIndex(int index) { _renderer->SetEnabled(_maxVisibleIndex >= index); }

void CustomCullingGroupBase::Initialize(engine::Transform& target) {
  SetTarget(target);
  MainGameBehaviour::Instance().AddUpdater(_updateType, _heard.Listener(this, &CustomCullingGroupBase::CustomUpdate));
}

void CustomCullingGroupBase::Remove(const CullingEntity& entity) {
  std::erase_if(_currentInfos, [&](const Sphere& sphere) { return sphere.info.Entity == &entity; });
}

int CustomCullingGroupBase::BandOf(const Sphere& sphere) const {
  // Measured to the sphere's surface, so it is negative when the target is inside. _distances must
  // ascend: with {10, 30}, 9 gives band 0, exactly 10 gives 1, and 30 or more gives 2.
  const float distance = glm::distance(sphere.centre, _target->Position()) - sphere.info.Radius;
  return int(std::upper_bound(_distances.begin(), _distances.end(), distance) - _distances.begin());
}

void CustomCullingGroupBase::CustomUpdate() {
  if (!_target) return;
  for (size_t i = 0; i < _currentInfos.size(); ++i) {
    Sphere& sphere = _currentInfos[i];
    if (sphere.info.IsDynamic && sphere.info.Transform) sphere.centre = sphere.info.Transform->Position();
    const int band = BandOf(sphere);
    // The band is stored first and sphere is not used after the call. A fresh sphere holds -1,
    // which BandOf never gives, so its entity is told in the first update.
    if (std::exchange(sphere.band, band) != band && sphere.info.Entity) sphere.info.Entity->SetDistanceIndex(band);
  }
}

void CustomCullingGroupBase::Dispose() {
  _currentInfos.clear();
  _heard.End();
}

void StaticCustomCullingGroup::Initialize(engine::Transform& target) {
  if (_infos.empty()) Bake();
  for (const CullingDataInfo& info : _infos) AddData(info);
  CustomCullingGroupBase::Initialize(target);
}

void StaticCustomCullingGroup::Bake() {
  _infos.clear();
  for (CullingEntity* entity : Owner().GetAllInTree<CullingEntity>())
    _infos.push_back({&entity->GetTransform(), entity, false, entity->Radius()});
}

}  // namespace game
