#pragma once
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
}

namespace game {

class Character;
class CustomContentSizeFitter;
class SwitchableUiElementBase;

class EnemiesCounterUiElement : public Component {
  FIELDS(EnemiesCounterUiElement, Component, _switchableUiElement, _face)
 public:
  void SwitchActivity(bool isActive);
  void SetFace(const Character& enemy);

 private:
  Ref<SwitchableUiElementBase> _switchableUiElement;
  Ref<Image> _face;
};

/// A mark for each enemy, which goes out when one of them dies.
class EnemiesUiController : public Component, public IScreenComponent {
  FIELDS(EnemiesUiController, Component, _counterTemplate, _spawnRoot, _contentSizeFitter)
 public:
  float Order() const override { return 10; }
  void Show() override;

 private:
  void OnEnemyKilled(Character& enemy);
  void Refresh();

  Ref<EnemiesCounterUiElement> _counterTemplate;
  Ref<Transform> _spawnRoot;
  Ref<CustomContentSizeFitter> _contentSizeFitter;

  std::vector<Ref<EnemiesCounterUiElement>> _created;
  std::vector<Ref<Character>> _enemies;
  size_t _enemiesStart = 0;
};

}  // namespace game
