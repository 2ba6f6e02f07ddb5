#pragma once
#include "characters/Character.h"
#include "ui/IScreenComponent.h"

namespace engine {
class Animator;
class Image;
}  // namespace engine

namespace game {

class AudioSystemUnit;
class EnemyArenaImplementation;
class TextUniversal;

/// The face of an opponent; it goes out with him.
class ArenaEnemyHealthUiElement : public Component {
  FIELDS(ArenaEnemyHealthUiElement, Component, _avatarImage, _animator)
 public:
  void Initialize(EnemyArenaImplementation& enemy);
  void Dispose();

 private:
  void Killed(Character& enemy);

  Ref<Image> _avatarImage;
  Ref<Animator> _animator;
  Ref<Character> _enemy;
  Listeners _heard;
};

/// A face for each opponent.
class ArenaEnemiesBarUiController : public Component, public IScreenComponent {
  FIELDS(ArenaEnemiesBarUiController, Component, _elementTemplate, _spawnRoot)
 public:
  void Show() override;
  void Hide() override;

 private:
  Ref<ArenaEnemyHealthUiElement> _elementTemplate;
  Ref<Transform> _spawnRoot;
  std::vector<Ref<ArenaEnemyHealthUiElement>> _elements;
};

/// Where the fight is.
class ArenaNameUiComponent : public Component, public IScreenComponent {
  FIELDS(ArenaNameUiComponent, Component, _text, _opening)
 public:
  void Show() override;

 private:
  Ref<TextUniversal> _text;
  Ref<SceneObject> _opening;  // all that is written over the place when a fight begins; who gets up again knows it
};

/// "Fight!"
class LevelTimerUiManager : public Component, public IScreenComponent {
  FIELDS(LevelTimerUiManager, Component, _fightSound, _animator)
 public:
  void Show() override;

 private:
  Ref<AudioSystemUnit> _fightSound;
  Ref<Animator> _animator;
};

}  // namespace game
