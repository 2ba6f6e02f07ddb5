#include "skins/visuals/CharacterMeshRendererSkinController.h"

#include "skins/visuals/CharacterSkinController.h"

namespace game {

REGISTER(CharacterMeshRendererSkinController)

void CharacterMeshRendererSkinController::SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) {
  CharacterSkinControllerBase::SetSkin(skinInfo, shouldDisableOther);
  _currentSkinInfo = &skinInfo;
  if (const auto* renderers = dynamic_cast<const RendererSkinInfo*>(&skinInfo))
    SetSkin(renderers->SkinElements, shouldDisableOther);
}

void CharacterMeshRendererSkinController::SetSkin(const std::vector<RendererSkinElement>& elements,
                                                  bool shouldDisableOther) {
  for (const MeshRendererSkinContainerInfo& container : _skinContainers) {
    const auto element =
        std::find_if(elements.begin(), elements.end(), [&](const auto& one) { return one.Type == container.SkinType; });
    const bool isNamed = element != elements.end();
    if (!isNamed && !shouldDisableOther) continue;
    container.Renderer->SetEnabled(isNamed && !element->ShouldDisableRenderer);
    if (!isNamed) continue;
    if (element->Mesh) container.Renderer->SetMesh(element->Mesh);
    if (!element->Materials.empty()) container.Renderer->SetMaterials(element->Materials);
  }
}

void CharacterMeshRendererSkinController::SwitchAllActivity(bool isActive) {
  for (const MeshRendererSkinContainerInfo& container : _skinContainers) container.Renderer->SetEnabled(isActive);
}

template <class C>
void CharacterMeshRendererSkinController::CopyToAll(const std::vector<C>& containers) const {
  if (containers.size() != _skinContainers.size()) return;
  for (size_t i = 0; i < containers.size(); ++i) {
    const auto copy = [&](const MeshRendererSkinContainerInfo& source) {
      containers[i].Renderer->SetMesh(source.Renderer->GetMesh());
      containers[i].Renderer->SetMaterials(source.Renderer->Materials());
      containers[i].Renderer->SetEnabled(source.Renderer->IsEnabled());
    };
    if (_skinContainers[i].SkinType == containers[i].SkinType) {
      copy(_skinContainers[i]);
      continue;
    }
    for (const MeshRendererSkinContainerInfo& source : _skinContainers)
      if (source.SkinType == containers[i].SkinType) copy(source);
  }
}

void CharacterMeshRendererSkinController::CopyTo(CharacterMeshRendererSkinController& other) const {
  CopyToAll(other._skinContainers);
}
void CharacterMeshRendererSkinController::CopyTo(CharacterSkinController& other) const {
  CopyToAll(other.SkinContainers());
}

bool MeshRendererSkinInfo::TrySet(const MeshRendererSkinInfo& other) {
  const bool lacksMaterials = Materials.empty(), lacksMesh = !Mesh;
  if (lacksMaterials) Materials = other.Materials;
  if (lacksMesh) Mesh = other.Mesh;
  return lacksMaterials || lacksMesh;
}

void MeshRendererVisualInfo::Apply(const MeshRendererSkinInfo& skinInfo) const {
  Renderer->SetMesh(skinInfo.Mesh);
  Renderer->SetMaterials(skinInfo.Materials);
}

}  // namespace game
