#pragma once
#include "engine/maths/Color.h"
#include "levels/hud/GameScreen.h"
#include "modes/arena/fight/LevelArena.h"
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
}

namespace game {

class DynamicUiElementsSequence;
class TextUniversal;

/// How many the player has beaten.
class KillCounterUiController : public Component, public IScreenComponent {
  FIELDS(KillCounterUiController, Component, _textScore, _scoreTextPattern, _bump)
 public:
  void Show() override;

 private:
  void ScoresChanged(const PlayerScore& score);

  Ref<TextUniversal> _textScore;
  std::string _scoreTextPattern = "{0}";
  Ref<DynamicUiElementsSequence> _bump;  // played when the number grows
  Ref<LevelArena> _level;
};

/// A fighter in a list: his name, and what else the template has a place for.
class LevelScoreUiElement : public Component {
  FIELDS(LevelScoreUiElement, Component, _text, _scorePattern, _avatarImage, _country, _kills)
 public:
  Ref<game::Character> Character;

  void Initialize(game::Character& character, const std::string& name, const Color& color, int score = 0);
  void Dispose() {}

 private:
  Ref<TextUniversal> _text;
  std::string _scorePattern = "{0}";
  Ref<Image> _avatarImage;
  Ref<Image> _country;
  Ref<TextUniversal> _kills;
};

/// All fighters, in their colours.
class LevelScoreUiManager : public Component, public IScreenComponent {
  FIELDS(LevelScoreUiManager, Component, _levelScoreUiElementTemplate, _root)
 public:
  void Show() override;
  void Hide() override;

 private:
  Ref<LevelScoreUiElement> _levelScoreUiElementTemplate;
  Ref<Transform> _root;
  std::vector<Ref<LevelScoreUiElement>> _spawnedElements;
};

/// Who has beaten how many, on the screen that ends a fight. The winner has a place of his own.
class ResultScreenScoreUiManager : public Component, public IScreenComponent {
  FIELDS(ResultScreenScoreUiManager, Component, _levelScoreUiElementTemplate, _playerLevelScoreUiElement, _root,
         _playerColor, _enemyColor)
 public:
  void Show() override;
  void Hide() override;

 private:
  Ref<LevelScoreUiElement> _levelScoreUiElementTemplate;
  Ref<LevelScoreUiElement> _playerLevelScoreUiElement;
  Ref<Transform> _root;
  Color _playerColor{0, 0, 0, 1};
  Color _enemyColor{1, 0, 0, 1};
  std::vector<Ref<LevelScoreUiElement>> _spawnedElements;
};

}  // namespace game
