#include "characters/looks/PreviewFigure.h"

#include "characters/CharacterAnimatorController.h"
#include "characters/looks/CharacterComboSkinController.h"
#include "characters/looks/CharacterVisual.h"

namespace game {

REGISTER(PreviewFigure)

void PreviewFigure::Initialize() { _visual->Initialize(); }
void PreviewFigure::Dispose() { _visual->Dispose(); }
void PreviewFigure::ClearSkin() { _visual->ComboSkinController().ClearSkin(); }
void PreviewFigure::SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) {
  _visual->ComboSkinController().SetSkin(skinInfo, shouldDisableOther);
  _visual->CharacterAnimator().SetTrigger(_animationTriggerName);
}

}  // namespace game
