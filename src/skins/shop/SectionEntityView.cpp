#include "skins/shop/SectionEntityView.h"

#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(SectionEntityViewExt)
REGISTER(SectionEntityView)
REGISTER(CallerEntityViewExt)
REGISTER(CreateSectionElementsExt)

void SectionEntityView::TryCreate() {
  if (std::exchange(_isCreated, true)) return;
  _exts.AddExts(_exts1);
  _exts.AddExts(_exts2);
  _exts.AddExts(_exts3);
  _exts.Create();
}

void SectionEntityView::Initialize(SectionBase& section, SectionEntity& entity, ICanvasVisual* canvasVisual) {
  TryCreate();
  _section = &section;
  _entity = &entity;
  _canvasVisual = canvasVisual;
  _exts.Initialize();
}

void SectionEntityView::Dispose() {
  _exts.Dispose();
  _entity = nullptr;
  _section = nullptr;
  _canvasVisual = nullptr;
}

void CallerEntityViewExt::InitializeImpl() {
  _caller.SetDefaultRoot(View().Owner());
  _caller.Show(View().CanvasVisual());
}

void CreateSectionElementsExt::CreateImpl() {
  const auto* page = dynamic_cast<ISectionViewController*>(Section());
  if (!page) return;
  for (const auto& entity : page->SectionController().Entities()) {
    const auto* info = dynamic_cast<const ISectionInfoWithView*>(&entity->Info());
    const auto* original = info ? info->ElementView().GetLoadedAssetAs<SectionEntityView>() : nullptr;
    const RectTransform* root = original ? _roots.GetValue(info->ViewPlacement()).Get() : nullptr;
    if (root) _views.push_back({entity.get(), &Instantiate(*original, &root->Owner())});
  }
}

void CreateSectionElementsExt::InitializeSectionImpl() {
  for (const CreatedView& one : _views) one.View->Initialize(*Section(), *one.Entity, Section()->VisualRoot());
}
void CreateSectionElementsExt::DisposeSectionImpl() {
  for (const CreatedView& one : _views) one.View->Dispose();
}

}  // namespace game
