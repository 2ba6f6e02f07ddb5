#pragma once
#include "engine/render/SkinnedMeshRenderer.h"
#include "skins/visuals/CharacterSkinControllerBase.h"

namespace game {

/// A part of a figure whose mesh bends.
struct SkinContainerInfo {
  VALUE(SkinContainerInfo, SkinType, Renderer)
  game::SkinType SkinType = game::SkinType::None;
  Ref<SkinnedMeshRenderer> Renderer;

  void Apply(const RendererSkinElement& element, const std::map<std::string, Ref<Transform>>& bones) const;
};

/// Dresses a figure of skinned meshes: what comes from another skeleton finds its bones here by their names.
class CharacterSkinController : public CharacterSkinControllerBase {
  FIELDS(CharacterSkinController, CharacterSkinControllerBase, _shouldCalculateBonesOnInitialize, _skeletonRoot,
         _ignoredBones, _skinContainers)
 public:
  const std::vector<SkinContainerInfo>& SkinContainers() const { return _skinContainers; }
  const SkinInfo* CurrentSkinInfo() const { return _currentSkinInfo; }
  const std::map<std::string, Ref<Transform>>& AllBones();

  void Initialize() override;
  void SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) override;
  void SetSkin(const std::vector<RendererSkinElement>& elements, bool shouldDisableOther);
  void SetSkin(const RendererSkinElement& element);
  void RefreshSkin();
  void SwitchAllActivity(bool isActive) override;

 private:
  bool _shouldCalculateBonesOnInitialize = false;
  Ref<Transform> _skeletonRoot;
  std::vector<Ref<Transform>> _ignoredBones;
  std::vector<SkinContainerInfo> _skinContainers;

  Ref<const SkinInfo> _currentSkinInfo;
  std::map<std::string, Ref<Transform>> _allBones;
};

}  // namespace game
