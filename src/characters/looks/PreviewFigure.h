#pragma once
#include "skins/visuals/CharacterSkinControllerBase.h"

namespace game {

class CharacterVisual;

/// The player's figure where he looks at a skin that he doesn't wear yet, and is glad about it.
class PreviewFigure : public CharacterSkinControllerBase {
  FIELDS(PreviewFigure, CharacterSkinControllerBase, _visual, _animationTriggerName)
 public:
  void Initialize() override;
  void Dispose() override;
  void SetSkin(const SkinInfo& skinInfo, bool shouldDisableOther) override;
  void ClearSkin() override;

 private:
  Ref<CharacterVisual> _visual;
  std::string _animationTriggerName;  // with each skin
};

}  // namespace game
