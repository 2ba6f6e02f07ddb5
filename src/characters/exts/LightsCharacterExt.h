#pragma once
#include "characters/exts/CharacterExtensionBase.h"

namespace game {

/// Lamps and aiming lines that go out with him: a figure that is out turns grey, but what shines would go on shining.
class LightsCharacterExt : public CharacterExtensionBase {
  FIELDS(LightsCharacterExt, CharacterExtensionBase, _lights)
 protected:
  void InitializeImpl() override;

 private:
  void GoOut(game::Character&);

  std::vector<Ref<SceneObject>> _lights;
};

}  // namespace game
