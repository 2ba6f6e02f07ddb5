#pragma once
#include "core/lifecycle/SingletonBehaviour.h"
#include "core/pools/PoolContainer.h"

namespace game {

/// One pool for each template name, so names of templates must differ. Its own object keeps the idle copies.
class DefaultPoolManager : public SingletonBehaviourAutoCreate<DefaultPoolManager> {
  FIELDS(DefaultPoolManager, SingletonBehaviourAutoCreate<DefaultPoolManager>)
 public:
  /// A template that stands in a scene below another object is given as it is.
  SceneObject& GetFromPool(SceneObject& original, const glm::vec3& position, const glm::quat& rotation,
                           SceneObject* spawnRoot);
  void ReturnObject(SceneObject& object) { GetContainer(object).ReturnObject(object); }
  void PoolPreload(SceneObject& original, const PoolPreloadConfig& config) {
    GetContainer(original).Initialize(config);
  }
  /// By the object's name, which copies share with their template; made when there is none.
  DefaultPoolContainer& GetContainer(SceneObject& original);

 private:
  std::map<std::string, std::unique_ptr<DefaultPoolContainer>, std::less<>> _containers;
};

}  // namespace game
