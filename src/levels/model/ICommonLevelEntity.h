#pragma once

namespace game {

class CommonLevel;

/// A component inside a level that is told of the level's steps. The level finds it when it is initialized.
struct ICommonLevelEntity {
  virtual ~ICommonLevelEntity() = default;
  virtual CommonLevel* Level() const = 0;
  virtual void SetLevel(CommonLevel* level) = 0;
  virtual void LevelInitialize() = 0;
  virtual void LevelStart() = 0;
  virtual void LevelFinish(bool isWin) = 0;
  virtual void LevelDispose() = 0;
};

}  // namespace game
