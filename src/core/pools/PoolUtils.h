#pragma once
#include "core/pools/DefaultPoolManager.h"
#include "core/pools/OptimizedPool.h"

namespace game {

/// Which pool a copy goes back to.
enum class PoolType : int32_t { Default = 0, Optimized = 1 };
ENUM(PoolType, Default, Optimized)

/// A template and how many copies of it to make beforehand.
template <class T>
struct PoolPreloadInfo {
  VALUE(PoolPreloadInfo, PoolObject, Config)
  Ref<T> PoolObject;
  PoolPreloadConfig Config;

  static PoolPreloadInfo Default() { return {}; }
};

/// Copies of templates for what comes and goes often. A template is named by one of its components:
///
///   Bullet& bullet = PoolUtils::GetFromPool(*_template, muzzle.Position(), muzzle.Rotation());
///   ...
///   PoolUtils::ReturnObject(bullet);
struct PoolUtils {
  /// Where nothing is said, below the default spawn root; without a level, in the active scene.
  template <class T>
  static T& GetFromPool(T& original, const glm::vec3& position = glm::vec3(0),
                        const glm::quat& rotation = glm::quat(1, 0, 0, 0)) {
    return GetFromPool(original, position, rotation, DefaultSpawnRoot());
  }
  /// At the root's own place.
  template <class T>
  static T& GetFromPool(T& original, SceneObject* spawnRoot) {
    T& taken = GetFromPool(original, glm::vec3(0), glm::quat(1, 0, 0, 0), spawnRoot);
    taken.GetTransform().SetLocalPosition(glm::vec3(0));
    taken.GetTransform().SetLocalRotation(glm::quat(1, 0, 0, 0));
    return taken;
  }
  template <class T>
  static T& GetFromPool(T& original, const glm::vec3& position, const glm::quat& rotation, SceneObject* spawnRoot) {
    SceneObject& owner = original.Owner();
    T* taken = DefaultPoolManager::Instance().GetFromPool(owner, position, rotation, spawnRoot).template Get<T>();
    if (!taken) throw std::logic_error(fmt::format("two templates of pooled objects are named \"{}\"", owner.Name()));
    return *taken;
  }

  static void ReturnObject(const Component& object, PoolType poolType = PoolType::Default) {
    if (poolType == PoolType::Optimized)
      OptimizedPoolUtils::ReturnToOptimizedPool(object);
    else
      DefaultPoolManager::Instance().ReturnObject(object.Owner());
  }

  template <class T>
  static void Initialize(const PoolPreloadInfo<T>& info) {
    if (info.Config.PreloadType != PoolPreloadType::None)
      DefaultPoolManager::Instance().PoolPreload(info.PoolObject->Owner(), info.Config);
  }
  template <class T>
  static void Initialize(const std::vector<PoolPreloadInfo<T>>& infos) {
    for (const auto& info : infos) Initialize(info);
  }

  /// None without a level.
  static SceneObject* DefaultSpawnRoot();
};

}  // namespace game
