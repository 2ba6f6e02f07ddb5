#include "modes/arena/hud/ArenaScores.h"

#include "characters/Character.h"
#include "core/pools/PoolUtils.h"
#include "engine/ui/graphics/Image.h"
#include "levels/provider/LevelsManager.h"
#include "modes/arena/fighters/IArenaCharacterImplementation.h"
#include "ui/animation/DynamicUiElementsSequence.h"
#include "ui/texts/TextUniversal.h"

namespace game {

REGISTER(KillCounterUiController)
REGISTER(LevelScoreUiElement)
REGISTER(LevelScoreUiManager)
REGISTER(ResultScreenScoreUiManager)

namespace {

LevelArena* ArenaOf(const ICanvasVisual& visual) {
  const auto info = std::dynamic_pointer_cast<GameScreenShowInfo>(visual.ShowData());
  return info ? dynamic_cast<LevelArena*>(info->Level.Get()) : nullptr;
}

std::string NameOf(const Character& character) {
  const auto* arena = IArenaCharacterImplementation::Of(character);
  return arena ? arena->CountryInfo().Name : "";
}

LevelScoreUiElement& NewRow(LevelScoreUiElement& original, Transform& root) {
  auto& row = PoolUtils::GetFromPool(original, &root.Owner());
  row.GetTransform().SetLocalScale(glm::vec3(1));
  return row;
}

void Return(std::vector<Ref<LevelScoreUiElement>>& rows) {
  for (LevelScoreUiElement* row : std::exchange(rows, {}))
    if (row) PoolUtils::ReturnObject(*row);
}

}  // namespace

void KillCounterUiController::Show() {
  _level = ArenaOf(*VisualRoot());
  if (!_level) return;
  _shown.Hear(_level->OnCharacterScoresChanged, this, &KillCounterUiController::ScoresChanged);
  _textScore->SetText(_scoreTextPattern, 0);
  for (const PlayerScore& score : _level->CharacterScores())
    if (score.Character == _level->Player()) _textScore->SetText(_scoreTextPattern, score.Score);
}

void KillCounterUiController::ScoresChanged(const PlayerScore& score) {
  if (score.Character != _level->Player()) return;
  _textScore->SetText(_scoreTextPattern, score.Score);
  if (_bump) _bump->AnimateShow();
}

void LevelScoreUiElement::Initialize(game::Character& character, const std::string& name, const Color& color,
                                     int score) {
  Character = &character;
  _text->SetColor(color);
  _text->SetPlainText(FormatText(_scorePattern, name));
  const auto* arena = IArenaCharacterImplementation::Of(character);
  if (_avatarImage && arena) _avatarImage->SetSprite(arena->AvatarImage());
  if (_country) {
    Sprite* flag = arena ? arena->CountryInfo().Country.Get() : nullptr;
    _country->SetSprite(flag);
    _country->Owner().SetActive(flag);
  }
  if (_kills) _kills->SetText("{0}", score);
}

void LevelScoreUiManager::Show() {
  const LevelArena* level = ArenaOf(*VisualRoot());
  if (!level) return;
  for (Character* character : level->Characters()) {
    const auto* arena = IArenaCharacterImplementation::Of(*character);
    LevelScoreUiElement& row = NewRow(*_levelScoreUiElementTemplate, *_root);
    row.Initialize(*character, NameOf(*character), arena ? arena->CurrentInfo().CharacterColor : Color(0, 0, 0, 1));
    _spawnedElements.emplace_back(&row);
  }
}
void LevelScoreUiManager::Hide() { Return(_spawnedElements); }

void ResultScreenScoreUiManager::Show() {
  const auto* level = LevelsManager::Instance().GetCurrentLevel<LevelArena>();
  _root->Owner().SetActive(level != nullptr);
  if (!level) return;
  for (const PlayerScore& score : level->CharacterScores()) {
    if (!score.Character) continue;
    const bool isWinner = score.Character == level->Winner();
    LevelScoreUiElement& row = isWinner ? *_playerLevelScoreUiElement : NewRow(*_levelScoreUiElementTemplate, *_root);
    if (!isWinner) _spawnedElements.emplace_back(&row);
    row.Initialize(*score.Character, NameOf(*score.Character),
                   score.Character == level->Player() ? _playerColor : _enemyColor, score.Score);
  }
}
void ResultScreenScoreUiManager::Hide() { Return(_spawnedElements); }

}  // namespace game
