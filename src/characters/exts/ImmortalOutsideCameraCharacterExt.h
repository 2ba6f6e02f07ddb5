#pragma once
#include "characters/exts/CharacterExtensionBase.h"
#include "core/utils/MinMax.h"

namespace engine {
class Camera;
}

namespace game {

struct CommonLevelFinishInfo;

/// Nobody is hurt where the player can't see it.
class ImmortalOutsideCameraCharacterExt : public CharacterExtensionBase {
  FIELDS(ImmortalOutsideCameraCharacterExt, CharacterExtensionBase, _xViewPort, _yViewPort)
 public:
  void Refresh(float deltaTime) override;

 protected:
  void InitializeImpl() override;

 private:
  void LevelFinished(const CommonLevelFinishInfo&) { _isActive = false; }

  // What counts as seen; 0 to 1 is all of the picture.
  MinMaxFloat _xViewPort{0, 1}, _yViewPort{0, 1};

  Ref<Camera> _camera;
  Ref<Transform> _rootPoint;
  bool _isActive = false;
};

}  // namespace game
