#pragma once
#include "ui/IScreenComponent.h"

namespace game {

class TextUniversal;

/// Writes the number of a level.
class LevelNumberUiElementBase : public Component, public IScreenComponent {
  FIELDS(LevelNumberUiElementBase, Component, _levelText, _offset, _shouldUseCustomFormat, _customFormat)
 public:
  void Show() override;

 protected:
  virtual int Index() const = 0;

 private:
  Ref<TextUniversal> _levelText;
  int32_t _offset = 1;
  bool _shouldUseCustomFormat = false;  // instead of the game's own one
  std::string _customFormat;
};

/// Of the level that comes next.
class CompletedLevelsNumberUiElement : public LevelNumberUiElementBase {
  FIELDS(CompletedLevelsNumberUiElement, LevelNumberUiElementBase)
 protected:
  int Index() const override;
};

/// Of the current level.
class LevelIndexUiElement : public LevelNumberUiElementBase {
  FIELDS(LevelIndexUiElement, LevelNumberUiElementBase)
 protected:
  int Index() const override;
};

}  // namespace game
