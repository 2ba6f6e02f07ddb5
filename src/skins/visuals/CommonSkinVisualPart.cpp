#include "skins/visuals/CommonSkinVisualPart.h"

namespace game {

REGISTER(CommonSkinVisualPartImpl)
REGISTER(CommonSkinVisualPartParticleImpl)
REGISTER(CommonSkinVisualPart)
REGISTER(CommonVisualPartSkinController)

void CommonSkinVisualPartParticleImpl::Complete(SceneObject& owner) {
  using Visibility = CommonSkinVisualPartVisibility;
  if (_infos.Infos().empty())
    _infos.Infos() = {{Visibility::Default, {SortingLayer{0}, 0, false}},
                      {Visibility::Ui, {SortingLayer{1}, 11, true}}};
  if (_particles.empty())
    for (ParticleSystem* system : owner.GetAllInTree<ParticleSystem>()) _particles.push_back(system);
}

void CommonSkinVisualPartParticleImpl::SetVisibilityType(CommonSkinVisualPartVisibility type) {
  VisibilityInfo info;
  if (!_infos.TryGetValue(type, info)) return;
  for (size_t i = _defaultOrders.size(); i < _particles.size(); ++i)
    _defaultOrders.push_back(_particles[i]->GetSorting().order);
  for (size_t i = 0; i < _particles.size(); ++i) {
    _particles[i]->SetSorting({info.Layer, _defaultOrders[i] + info.IndexOffset});
    _particles[i]->SetUnscaled(info.UseUnscaled);
  }
}

void CommonSkinVisualPart::OnCreated() {
  for (const auto& impl : _impls) impl->Complete(Owner());
}

void CommonSkinVisualPart::SetVisibilityType(CommonSkinVisualPartVisibility type) {
  for (const auto& impl : _impls) impl->SetVisibilityType(type);
}

void CommonSkinVisualPart::SetVisibilityType(const SceneObject& figure, CommonSkinVisualPartVisibility type) {
  if (type == CommonSkinVisualPartVisibility::None) return;
  for (CommonSkinVisualPart* part : figure.GetAllInTree<CommonSkinVisualPart>()) part->SetVisibilityType(type);
}

void CommonVisualPartSkinController::SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) {
  CharacterSkinControllerBase::SetSkin(skinInfo, shouldDisableOther);
  CommonSkinVisualPart::SetVisibilityType(Owner(), _type);
}

}  // namespace game
