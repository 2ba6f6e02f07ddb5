/*
 * Maps active bones by name and uses such a map to rebuild a renderer's bone list in the order of
 * another's. The order matters because a skinned mesh refers to its bones by index. Bounds are
 * copied along with the bones.
 */
#include "core/scene/SkinnedRendererUtils.h"

namespace game {

float SkinnedRendererUtils::GetMaxSize(const Renderer& renderer) {
  const glm::vec3 size = renderer.WorldBounds().Size();
  return std::max({size.x, size.y, size.z});
}

SkinnedRendererUtils::Bones SkinnedRendererUtils::GetBones(Transform& skeletonRoot,
                                                           const std::vector<Ref<Transform>>& ignoredBones) {
  Bones bones;
  skeletonRoot.Owner().VisitTree([&](SceneObject& object) {
    if (!object.IsActive()) return false;
    Transform& bone = object.GetTransform();
    // An ignored bone is left out by itself: the walk gets the same true for it as for one that is
    // taken.
    if (std::find(ignoredBones.begin(), ignoredBones.end(), &bone) == ignoredBones.end())
      bones.emplace(object.Name(), &bone);
    return true;
  });
  return bones;
}

void SkinnedRendererUtils::ReplaceBones(SkinnedMeshRenderer& target, const SkinnedMeshRenderer& origin,
                                        const Bones& allBones) {
  std::vector<Ref<Transform>> bones;
  for (const Transform* bone : origin.Bones()) {
    // Origin bones hip, tail, spine with no tail in the map give hip, empty, spine, so spine stays
    // at index 2.
    const auto found = bone ? allBones.find(bone->Owner().Name()) : allBones.end();
    // An empty place keeps the later ones where the weights of the mesh look for them.
    bones.push_back(found == allBones.end() ? nullptr : found->second.Get());
  }
  target.SetBones(std::move(bones));
  ReplaceBounds(target, origin);
}

}  // namespace game
