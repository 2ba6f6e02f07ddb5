#pragma once
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
}

namespace game {

class LevelBonus;

/// How near the weapon has come to the chest of a bonus level. It never goes back.
class LevelRaceProgressUiController : public Component, public IScreenComponent {
  FIELDS(LevelRaceProgressUiController, Component, _root, _fillImage)
 public:
  void Show() override;
  void Hide() override;
  void OnFrame() override;

 private:
  void HideBar() { _root->SetActive(false); }

  Ref<SceneObject> _root;
  Ref<Image> _fillImage;
  float _currentFill = 0;
  Ref<LevelBonus> _level;
};

}  // namespace game
