#include "core/config/GameContainer.h"
#include "core/pools/PoolUtils.h"
#include "engine/assets/Assets.h"

namespace game {

REGISTER(DefaultPoolManager)

DefaultPoolContainer& DefaultPoolManager::GetContainer(SceneObject& original) {
  const auto found = _containers.find(original.Name());
  if (found == _containers.end())
    return *(_containers[original.Name()] = std::make_unique<DefaultPoolContainer>(original, Owner()));
  found->second->RenewSource(original);
  if (&original != found->second->Source() && !original.GetScene())
    throw std::logic_error(fmt::format("two templates of pooled objects are named \"{}\": {} and {}", original.Name(),
                                       Assets::PathOf(*found->second->Source()), Assets::PathOf(original)));
  return *found->second;
}

SceneObject& DefaultPoolManager::GetFromPool(SceneObject& original, const glm::vec3& position,
                                             const glm::quat& rotation, SceneObject* spawnRoot) {
  if (original.Parent() && original.Parent() != &Owner()) return original;
  // A part of the scene that was returned stands below this object. Whoever asks for it gets the same one again.
  DefaultPoolContainer& container = GetContainer(original);
  container.Prefer(original);
  return container.GetObject(position, rotation, spawnRoot);
}

SceneObject* PoolUtils::DefaultSpawnRoot() {
  const Transform* root = GameContainer::IsCreated() ? GameContainer::Instance().DefaultSpawnObjectsRoot() : nullptr;
  return root ? &root->Owner() : nullptr;
}

}  // namespace game
