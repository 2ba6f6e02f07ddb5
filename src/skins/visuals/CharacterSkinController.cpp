#include "skins/visuals/CharacterSkinController.h"

#include "core/scene/SkinnedRendererUtils.h"

namespace game {

REGISTER(CharacterSkinControllerImplementationBase)
REGISTER(CharacterSkinControllerBase)
REGISTER(CharacterSkinController)

void SkinContainerInfo::Apply(const RendererSkinElement& element,
                              const std::map<std::string, Ref<Transform>>& bones) const {
  Renderer->SetEnabled(!element.ShouldDisableRenderer);
  if (element.Mesh) Renderer->SetMesh(element.Mesh);
  if (!element.Materials.empty()) Renderer->SetMaterials(element.Materials);
  if (element.SourceRenderer) SkinnedRendererUtils::ReplaceBones(*Renderer, *element.SourceRenderer, bones);
}

const std::map<std::string, Ref<Transform>>& CharacterSkinController::AllBones() {
  if (_allBones.empty() && _skeletonRoot) _allBones = SkinnedRendererUtils::GetBones(*_skeletonRoot, _ignoredBones);
  return _allBones;
}

void CharacterSkinController::Initialize() {
  CharacterSkinControllerBase::Initialize();
  if (_shouldCalculateBonesOnInitialize) AllBones();
}

void CharacterSkinController::SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) {
  CharacterSkinControllerBase::SetSkin(skinInfo, shouldDisableOther);
  _currentSkinInfo = &skinInfo;
  if (const auto* renderers = dynamic_cast<const IRendererSkinInfo*>(&skinInfo))
    SetSkin(renderers->RendererSkinElements(), shouldDisableOther);
}

void CharacterSkinController::SetSkin(const std::vector<RendererSkinElement>& elements, bool shouldDisableOther) {
  for (const SkinContainerInfo& container : _skinContainers) {
    const auto element =
        std::find_if(elements.begin(), elements.end(), [&](const auto& one) { return one.Type == container.SkinType; });
    const bool isNamed = element != elements.end();
    if (shouldDisableOther) container.Renderer->Owner().SetActive(isNamed);
    if (isNamed) container.Apply(*element, AllBones());
  }
}

void CharacterSkinController::SetSkin(const RendererSkinElement& element) {
  for (const SkinContainerInfo& container : _skinContainers)
    if (container.SkinType == element.Type) container.Apply(element, AllBones());
}

void CharacterSkinController::RefreshSkin() {
  if (_currentSkinInfo) SetSkin(*_currentSkinInfo, true);
}

void CharacterSkinController::SwitchAllActivity(bool isActive) {
  for (const SkinContainerInfo& container : _skinContainers) container.Renderer->SetEnabled(isActive);
}

}  // namespace game
