#pragma once
#include "core/Engine.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace game {

/// Puts skinned meshes on other skeletons, whose bones have the same names.
struct SkinnedRendererUtils {
  using Bones = std::map<std::string, Ref<Transform>>;

  /// Of the box around what it draws, the longest side.
  static float GetMaxSize(const Renderer& renderer);
  /// All active ones at the root and below; of several with one name the first.
  static Bones GetBones(Transform& skeletonRoot, const std::vector<Ref<Transform>>& ignoredBones = {});
  /// The bones of `origin`, found among others by name, and its bounds.
  static void ReplaceBones(SkinnedMeshRenderer& target, const SkinnedMeshRenderer& origin, const Bones& allBones);
  static void ReplaceBounds(SkinnedMeshRenderer& target, const SkinnedMeshRenderer& origin) {
    target.SetLocalBounds(origin.LocalBounds());
  }
};

}  // namespace game
