#pragma once
#include "core/lifecycle/Singleton.h"
#include "core/pools/PoolContainer.h"

namespace game {

enum class OptimizedPoolTargetType : int32_t {
  None = 0,
  Default = 1,
  InGameUi = 2,
  Default2 = 3,
  InGameUi2 = 4,
  Ui = 5,
};
ENUM(OptimizedPoolTargetType, None, Default, InGameUi, Default2, InGameUi2, Ui)

class OptimizedPoolContainer;

/// Pools whose copies stay below one parent for good: idle ones wait out of sight instead of changing their place in
/// the tree.
class OptimizedPoolConfigData : public Object {
  FIELDS(OptimizedPoolConfigData, Object, Type, DefaultTransform, ReturnCoordinates)
 public:
  ~OptimizedPoolConfigData() override;

  OptimizedPoolTargetType Type = OptimizedPoolTargetType::None;
  Ref<SceneObject> DefaultTransform;
  glm::vec3 ReturnCoordinates{0};                                                          // relative to the parent
  std::map<std::string, std::unique_ptr<OptimizedPoolContainer>, std::less<>> Containers;  // by template name
};

struct OptimizedPoolConfig {
  VALUE(OptimizedPoolConfig, _datas)
  std::vector<std::unique_ptr<OptimizedPoolConfigData>> _datas;
};

class OptimizedPoolContainer : public PoolContainer {
 public:
  OptimizedPoolContainer(SceneObject& source, OptimizedPoolConfigData& config)
      : PoolContainer(source), _config(&config) {}

  OptimizedPoolConfigData& Config() const { return *_config; }
  SceneObject& GetObject(const glm::vec3& position, const glm::quat& rotation, SceneObject* spawnRoot) override;
  void ReturnObject(SceneObject& object) override;

 private:
  Ref<OptimizedPoolConfigData> _config;  // owns this pool
};

/// Finds the pool of a template among the registered groups.
class OptimizedPoolManager : public Singleton<OptimizedPoolManager> {
 public:
  void Register(OptimizedPoolConfigData& data) { _datas.push_back(&data); }
  void UnRegister(OptimizedPoolConfigData& data);

  /// None when there is no group for it; that is logged.
  SceneObject* GetFromPool(SceneObject& original, const glm::vec3& position, const glm::quat& rotation,
                           OptimizedPoolTargetType targetType);
  void ReturnObject(SceneObject& object);
  OptimizedPoolContainer* GetContainer(SceneObject& original, OptimizedPoolTargetType targetType);

  bool DataForType(OptimizedPoolTargetType type, OptimizedPoolConfigData*& data) const;
  bool DataForKey(const std::string& key, OptimizedPoolConfigData*& data) const;

  void ClearAll(bool withDestroy);
  void ClearContainer(OptimizedPoolTargetType targetType, bool withDestroy);

 private:
  std::vector<Ref<OptimizedPoolConfigData>> _datas;
};

struct OptimizedPoolUtils {
  static void Register(OptimizedPoolConfigData& data) { OptimizedPoolManager::Instance().Register(data); }
  static void UnRegister(OptimizedPoolConfigData& data) { OptimizedPoolManager::Instance().UnRegister(data); }
  static void Initialize(const OptimizedPoolConfig& config) {
    for (const auto& data : config._datas) Register(*data);
  }
  static void Dispose(const OptimizedPoolConfig& config) {
    for (const auto& data : config._datas) UnRegister(*data);
  }

  template <class T>
  static T* GetFromOptimizedPool(T& original, OptimizedPoolTargetType targetType) {
    return GetFromOptimizedPool(original, glm::vec3(0), glm::quat(1, 0, 0, 0), targetType);
  }
  template <class T>
  static T* GetFromOptimizedPool(T& original, const glm::vec3& position, const glm::quat& rotation,
                                 OptimizedPoolTargetType targetType) {
    SceneObject* taken = OptimizedPoolManager::Instance().GetFromPool(original.Owner(), position, rotation, targetType);
    return taken ? taken->Get<T>() : nullptr;
  }
  static void ReturnToOptimizedPool(const Component& object) {
    OptimizedPoolManager::Instance().ReturnObject(object.Owner());
  }
};

}  // namespace game
