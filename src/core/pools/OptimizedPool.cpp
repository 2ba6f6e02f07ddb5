#include "core/pools/OptimizedPool.h"

#include "core/utils/TextFormat.h"

namespace game {

REGISTER(OptimizedPoolConfigData)

OptimizedPoolConfigData::~OptimizedPoolConfigData() = default;

SceneObject& OptimizedPoolContainer::GetObject(const glm::vec3& position, const glm::quat& rotation, SceneObject*) {
  return PoolContainer::GetObject(position, rotation, _config->DefaultTransform);
}

void OptimizedPoolContainer::ReturnObject(SceneObject& object) {
  object.GetTransform().SetLocalPosition(_config->ReturnCoordinates);
  PoolContainer::ReturnObject(object);
}

void OptimizedPoolManager::UnRegister(OptimizedPoolConfigData& data) {
  const auto found = std::find(_datas.begin(), _datas.end(), &data);
  if (found != _datas.end()) _datas.erase(found);
}

bool OptimizedPoolManager::DataForType(OptimizedPoolTargetType type, OptimizedPoolConfigData*& data) const {
  const auto found = std::find_if(_datas.begin(), _datas.end(),
                                  [&](OptimizedPoolConfigData* one) { return one && one->Type == type; });
  data = found == _datas.end() ? nullptr : found->Get();
  return data;
}

bool OptimizedPoolManager::DataForKey(const std::string& key, OptimizedPoolConfigData*& data) const {
  const auto found = std::find_if(_datas.begin(), _datas.end(),
                                  [&](OptimizedPoolConfigData* one) { return one && one->Containers.contains(key); });
  data = found == _datas.end() ? nullptr : found->Get();
  return data;
}

OptimizedPoolContainer* OptimizedPoolManager::GetContainer(SceneObject& original, OptimizedPoolTargetType targetType) {
  OptimizedPoolConfigData* data = nullptr;
  if (!DataForType(targetType, data) && !DataForKey(original.Name(), data)) {
    log::Error("No pool for object {} with target {} when trying to return object! You should create it first",
               original.Name(), ToText(targetType));
    return nullptr;
  }
  auto& container = data->Containers[original.Name()];
  if (!container) container = std::make_unique<OptimizedPoolContainer>(original, *data);
  return container.get();
}

SceneObject* OptimizedPoolManager::GetFromPool(SceneObject& original, const glm::vec3& position,
                                               const glm::quat& rotation, OptimizedPoolTargetType targetType) {
  OptimizedPoolContainer* container = GetContainer(original, targetType);
  return container ? &container->GetObject(position, rotation, nullptr) : nullptr;
}

void OptimizedPoolManager::ReturnObject(SceneObject& object) {
  if (OptimizedPoolContainer* container = GetContainer(object, OptimizedPoolTargetType::None))
    container->ReturnObject(object);
}

void OptimizedPoolManager::ClearAll(bool withDestroy) {
  for (OptimizedPoolConfigData* data : _datas)
    if (data)
      for (auto& [name, container] : data->Containers) container->Clear(withDestroy);
}

void OptimizedPoolManager::ClearContainer(OptimizedPoolTargetType targetType, bool withDestroy) {
  OptimizedPoolConfigData* data = nullptr;
  if (!DataForType(targetType, data)) return;
  for (auto& [name, container] : data->Containers) container->Clear(withDestroy);
}

}  // namespace game
