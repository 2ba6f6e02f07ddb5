/*
 * Repairs the target renderer with the origin renderer and the skeleton below a given root,
 * matching bones by name. Fix follows the origin's bone list, while ReplaceRootBone looks up the
 * names of the bones the target already has. Fix and TransformFix share one cached map of bones.
 */
#include "core/scene/SkinnedRendererFixer.h"

#include "engine/objects/Method.h"

namespace game {

REGISTER(SkinnedRendererFixer)
METHOD(SkinnedRendererFixer, Fix)
METHOD(SkinnedRendererFixer, FixBounds)
METHOD(SkinnedRendererFixer, ReplaceRootBone)
METHOD(SkinnedRendererFixer, TransformFix)

namespace {

template <class F>
void EachActive(const Transform& root, F&& visit) {
  root.Owner().VisitTree([&](SceneObject& object) {
    if (object.IsActive()) visit(object.GetTransform());
    return object.IsActive();
  });
}

}  // namespace

void SkinnedRendererFixer::OnCreated() {
  BindOwn(_targetRenderer);
  if (_originRenderer && _targetRenderer) _targetRenderer->SetMesh(_originRenderer->GetMesh());
}

// Gathered at first need and then kept, so later changes to the skeleton go unnoticed; an empty
// result is gathered again.
const SkinnedRendererUtils::Bones& SkinnedRendererFixer::AllBones() {
  if (_allBones.empty()) _allBones = SkinnedRendererUtils::GetBones(*_skeletonRoot, _ignoredBones);
  return _allBones;
}

void SkinnedRendererFixer::Fix() {
  SkinnedRendererUtils::ReplaceBones(*_targetRenderer, *_originRenderer, AllBones());
  _targetRenderer->SetRootBone(_skeletonRoot);
}

void SkinnedRendererFixer::FixBounds() { SkinnedRendererUtils::ReplaceBounds(*_targetRenderer, *_originRenderer); }

void SkinnedRendererFixer::ReplaceRootBone() {
  std::map<std::string, Ref<Transform>> last;  // of several with one name
  // Assignment lets the last of equal names win, whereas GetBones keeps the first. Ignored bones
  // are not left out here.
  EachActive(*_skeletonRoot, [&](Transform& bone) { last[bone.Owner().Name()] = &bone; });
  std::vector<Ref<Transform>> bones = _targetRenderer->Bones();
  for (Ref<Transform>& bone : bones) {
    const auto found = bone ? last.find(bone->Owner().Name()) : last.end();
    // A bone without a match leaves an empty place, so the others keep their index.
    bone = found == last.end() ? Ref<Transform>() : found->second;
  }
  _targetRenderer->SetBones(std::move(bones));
}

void SkinnedRendererFixer::TransformFix() {
  EachActive(*_rightSkeletonRoot, [this](const Transform& right) {
    const auto found = AllBones().find(right.Owner().Name());
    if (found == AllBones().end() || !found->second) return;
    found->second->SetPosition(right.Position());
    found->second->SetRotation(right.Rotation());
  });
}

}  // namespace game
