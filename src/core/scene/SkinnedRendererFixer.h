#pragma once
#include "core/scene/SkinnedRendererUtils.h"

namespace game {

/// Repairs a skinned mesh that lost its skeleton, with the help of one that has it.
class SkinnedRendererFixer : public Component {
  FIELDS(SkinnedRendererFixer, Component, _skeletonRoot, _targetRenderer, _originRenderer, _ignoredBones,
         _rightSkeletonRoot)
 public:
  void OnCreated() override;
  void Fix();
  void FixBounds();
  /// Looks for the bones that it has by name, below the skeleton's root.
  void ReplaceRootBone();
  /// Takes the pose of another skeleton.
  void TransformFix();

 private:
  const SkinnedRendererUtils::Bones& AllBones();

  Ref<Transform> _skeletonRoot;
  Ref<SkinnedMeshRenderer> _targetRenderer;  // the one on its own object, when unset
  Ref<SkinnedMeshRenderer> _originRenderer;
  std::vector<Ref<Transform>> _ignoredBones;
  Ref<Transform> _rightSkeletonRoot;
  SkinnedRendererUtils::Bones _allBones;
};

}  // namespace game
