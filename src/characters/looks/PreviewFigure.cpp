#include "characters/looks/PreviewFigure.h"

#include "characters/CharacterAnimatorController.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/looks/CharacterVisual.h"

namespace game {

REGISTER(PreviewFigure)

void PreviewFigure::Initialize() {
  // Below a popup, whose size depends on the window's, it stands in a world of its own size.
  if (const SceneObject* parent = Owner().Parent())
    GetTransform().SetLocalScale(1.f / parent->GetTransform().WorldScale());
  _visual->Initialize();
}
void PreviewFigure::Dispose() { _visual->Dispose(); }
void PreviewFigure::ClearSkin() { _visual->ComboSkinController().ClearSkin(); }
void PreviewFigure::SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) {
  _visual->ComboSkinController().SetSkin(skinInfo, shouldDisableOther);
  _visual->CharacterAnimator().SetTrigger(_animationTriggerName);
}

}  // namespace game
