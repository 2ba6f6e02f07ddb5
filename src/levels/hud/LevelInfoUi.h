#pragma once
#include "ui/IScreenComponent.h"

namespace game {

class SwitchableUiElementBase;

/// Switches an element by what the current level is.
class LevelInfoUiInfoBase : public Object {
  FIELDS(LevelInfoUiInfoBase, Object, IsInvert, SwitchableUiElement)
 public:
  bool IsInvert = false;
  Ref<SwitchableUiElementBase> SwitchableUiElement;

  void Refresh();

 protected:
  virtual bool IsTrue() const = 0;
};

class LevelTypeUiInfo : public LevelInfoUiInfoBase {
  FIELDS(LevelTypeUiInfo, LevelInfoUiInfoBase, LevelType)
 public:
  std::string LevelType;

 protected:
  bool IsTrue() const override;
};

class LevelGameModeUiInfo : public LevelInfoUiInfoBase {
  FIELDS(LevelGameModeUiInfo, LevelInfoUiInfoBase, GameMode)
 public:
  std::string GameMode;

 protected:
  bool IsTrue() const override;
};

class LevelTutorialInfoUiInfo : public LevelInfoUiInfoBase {
  FIELDS(LevelTutorialInfoUiInfo, LevelInfoUiInfoBase, TutorialType)
 public:
  std::string TutorialType;

 protected:
  bool IsTrue() const override;
};

/// Several of them, asked whenever the screen comes.
class CommonLevelInfoUiController : public Component, public IScreenComponent {
  FIELDS(CommonLevelInfoUiController, Component, _infos)
 public:
  void Show() override;

 private:
  std::vector<std::unique_ptr<LevelInfoUiInfoBase>> _infos;
};

/// The hint of a level's kind of tutorial.
struct LevelTutorialInfo {
  VALUE(LevelTutorialInfo, Type, Tutorial)
  std::string Type;
  Ref<SceneObject> Tutorial;
};

class CommonTutorualUiComponentBase : public Component, public IScreenComponent {
  FIELDS(CommonTutorualUiComponentBase, Component, _levelTutorialInfos)
 protected:
  std::vector<LevelTutorialInfo> _levelTutorialInfos;
};

/// Shows that of the current level, and hides the others.
class CommonLevelTutorualUiComponent : public CommonTutorualUiComponentBase {
  FIELDS(CommonLevelTutorualUiComponent, CommonTutorualUiComponentBase)
 public:
  void Show() override;
};

}  // namespace game
