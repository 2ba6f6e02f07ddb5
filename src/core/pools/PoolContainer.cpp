#include "core/pools/PoolContainer.h"

namespace game {

SceneObject* PoolContainer::TakeIdle() {
  while (!_objects.empty()) {
    SceneObject* oldest = _objects.front();
    _objects.erase(_objects.begin());
    if (oldest && !oldest->IsDoomed()) return oldest;
  }
  return nullptr;
}

void PoolContainer::Prefer(const SceneObject& object) {
  const auto found = std::find(_objects.begin(), _objects.end(), &object);
  if (found != _objects.end()) std::rotate(_objects.begin(), found, found + 1);
}

SceneObject& PoolContainer::GetObject(const glm::vec3& position, const glm::quat& rotation, SceneObject* spawnRoot) {
  if (SceneObject* idle = TakeIdle()) {
    ApplyObjectImpl(*idle, position, rotation, spawnRoot);
    if (auto* entity = idle->Get<IPoolEntity>())
      entity->SwitchPoolObjectActivity(true);
    else
      idle->SetActive(true);
    return *idle;
  }
  SceneObject& made = Instantiate(*_source, position, rotation, spawnRoot);
  if (auto* entity = made.Get<IPoolEntity>()) entity->SwitchPoolObjectActivity(true);
  return made;
}

void PoolContainer::ApplyObjectImpl(SceneObject& object, const glm::vec3& position, const glm::quat& rotation,
                                    SceneObject*) {
  object.GetTransform().SetPose(position, rotation);
}

void PoolContainer::ReturnObject(SceneObject& object) {
  // Twice in the pool, one copy would be handed out to two.
  if (std::find(_objects.begin(), _objects.end(), &object) != _objects.end()) return;
  if (auto* entity = object.Get<IPoolEntity>())
    entity->SwitchPoolObjectActivity(false);
  else
    object.SetActive(false);
  _objects.push_back(&object);
}

size_t PoolContainer::IdleCount() {
  std::erase_if(_objects, [](SceneObject* object) { return !object || object->IsDoomed(); });
  return _objects.size();
}

void PoolContainer::Initialize(const PoolPreloadConfig& config) {
  const int idle = int(IdleCount());
  const bool isWanted = config.PreloadType == PoolPreloadType::CountCheck ||
                        (config.PreloadType == PoolPreloadType::WhenEmpty && idle == 0);
  if (!isWanted) return;
  for (int count = idle; count < config.PoolInitializeCount; ++count) SourcePreload();
}

void PoolContainer::SourcePreload() { ReturnObject(Instantiate(*_source)); }

void PoolContainer::Clear(bool withDestroy) {
  for (SceneObject* object : std::exchange(_objects, {}))
    if (object && withDestroy) Destroy(*object);
}

DefaultPoolContainer::DefaultPoolContainer(SceneObject& source, SceneObject& owner)
    : PoolContainer(source), _owner(&owner), _baseScale(source.GetTransform().LocalScale()) {}

void DefaultPoolContainer::ReturnObject(SceneObject& object) {
  PoolContainer::ReturnObject(object);
  object.SetParent(_owner);
}

void DefaultPoolContainer::ApplyObjectImpl(SceneObject& object, const glm::vec3& position, const glm::quat& rotation,
                                           SceneObject* spawnRoot) {
  PoolContainer::ApplyObjectImpl(object, position, rotation, spawnRoot);
  object.SetParent(spawnRoot);
  // A copy that came back before its template was known may have had another size.
  const bool hasTemplate = Source() && !Source()->GetScene();
  object.GetTransform().SetLocalScale(hasTemplate ? Source()->GetTransform().LocalScale() : _baseScale);
}

}  // namespace game
