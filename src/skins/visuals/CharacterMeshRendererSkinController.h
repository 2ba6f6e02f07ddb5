#pragma once
#include "engine/render/MeshRenderer.h"
#include "skins/visuals/CharacterSkinControllerBase.h"

namespace game {

class CharacterSkinController;

/// A part of a figure that is one rigid mesh.
struct MeshRendererSkinContainerInfo {
  VALUE(MeshRendererSkinContainerInfo, SkinType, Renderer)
  game::SkinType SkinType = game::SkinType::None;
  Ref<MeshRenderer> Renderer;
};

/// Dresses a figure of rigid parts, standing or falling.
class CharacterMeshRendererSkinController : public CharacterSkinControllerBase {
  FIELDS(CharacterMeshRendererSkinController, CharacterSkinControllerBase, _skinContainers)
 public:
  const std::vector<MeshRendererSkinContainerInfo>& SkinContainers() const { return _skinContainers; }
  const SkinInfo* CurrentSkinInfo() const { return _currentSkinInfo; }

  void SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) override;
  void SetSkin(const std::vector<RendererSkinElement>& elements, bool shouldDisableOther);
  void SwitchAllActivity(bool isActive) override;
  /// Gives another figure this one's look. Both must have as many parts.
  void CopyTo(CharacterMeshRendererSkinController& other) const;
  void CopyTo(CharacterSkinController& other) const;

 private:
  template <class C>
  void CopyToAll(const std::vector<C>& containers) const;

  std::vector<MeshRendererSkinContainerInfo> _skinContainers;
  Ref<const SkinInfo> _currentSkinInfo;
};

/// The mesh of a thing that comes in several looks.
struct MeshRendererSkinInfo {
  VALUE(MeshRendererSkinInfo, Mesh, Materials)
  Ref<engine::Mesh> Mesh;
  std::vector<Ref<Material>> Materials;

  /// Takes over what it lacks itself; false when it lacks nothing.
  bool TrySet(const MeshRendererSkinInfo& other);
};
struct MeshRendererVisualInfo {
  VALUE(MeshRendererVisualInfo, Renderer)
  Ref<MeshRenderer> Renderer;

  void Apply(const MeshRendererSkinInfo& skinInfo) const;
};

}  // namespace game
