#pragma once
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
class RectTransform;
}  // namespace engine

namespace game {

class CharacterHealthBarUi;

/// One part of a boss's health bar.
class BossHealthBarUiElement : public Component {
  FIELDS(BossHealthBarUiElement, Component, _rootTransform)
 public:
  void SetSize(float width);

 private:
  Ref<RectTransform> _rootTransform;
};

/// The health of the boss, in parts.
class BossHealthBarUiController : public Component, public IScreenComponent {
  FIELDS(BossHealthBarUiController, Component, _healthBar, _healthElementTemplate, _elementsRoot, _targetSizeRect,
         _healthOfElement, _face)
 public:
  float Order() const override { return 10; }
  void Show() override;
  void Hide() override;

 private:
  Ref<CharacterHealthBarUi> _healthBar;
  Ref<BossHealthBarUiElement> _healthElementTemplate;
  Ref<Transform> _elementsRoot;
  Ref<RectTransform> _targetSizeRect;
  float _healthOfElement = 100;
  Ref<Image> _face;
  std::vector<Ref<BossHealthBarUiElement>> _createdElements;
};

}  // namespace game
