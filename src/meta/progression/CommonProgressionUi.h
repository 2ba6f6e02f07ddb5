#pragma once
#include "core/values/ChangeableValue.h"
#include "meta/progression/CommonProgressionController.h"
#include "ui/IScreenComponent.h"

namespace engine {
class Image;
}

namespace game {

class CommonProgressionUiControllerBase;
class SwitchableUiElementBase;
class TextUniversal;

/// Adds to what is shown of a progression.
class CommonProgressionUiExt : public Object {
  FIELDS(CommonProgressionUiExt, Object)
 public:
  CommonProgressionUiControllerBase* Controller() const { return _controller; }

  virtual void Create(CommonProgressionUiControllerBase& controller);
  virtual void Initialize() {}
  virtual void Dispose() {}
  virtual void RemoveOldController(CommonProgressionController&) {}
  virtual void SetNewController(CommonProgressionController&) {}
  virtual void RefreshForLevel(int /*level*/, float /*exp*/) {}

 private:
  Ref<CommonProgressionUiControllerBase> _controller;
};

/// Shows levels and experience. A change runs through all levels on its way, each of which fills or empties the bar.
class CommonProgressionUiControllerBase : public Component {
  FIELDS(CommonProgressionUiControllerBase, Component, _changeFillDuration, _changeFillDelay, _defaultLevelTextFormat,
         _maxLevelTextFormat, _maxNextLevelTextFormat, _currentLevelText, _nextLevelText, _experienceText,
         _experienceTextFormat, _currentFillBar, _fallingFillBar, _maxLevelSwitcher, _isFillableMaxLevel, _exts)
 public:
  // Of what is shown.
  ChangeableValue<int> CurrentVisualLevel;
  ChangeableValue<float> CurrentValue;

  void Initialize(CommonProgressionController& controller, ICanvasVisual* visual);
  void Dispose();
  void SetController(CommonProgressionController* controller);
  CommonProgressionController* ProgressionController() const { return _controller; }
  ICanvasVisual* Visual() const { return _visual; }

  void RefreshValue(float newValue, bool isAnimate);
  void RefreshForLevel(int level, float exp);
  bool IsMaxLevel(int level) const;
  bool IsAnimated() const { return bool(_changing); }
  void StopAll() { _changing.Stop(); }

 private:
  void TryCreate();
  void ProgressChanged(float value);
  void SetBars(float front, float falling);
  Task<> Change(float from, float to);

  float _changeFillDuration = 0.5f;  // seconds, however many levels it takes
  float _changeFillDelay = 0;
  std::string _defaultLevelTextFormat = "Level {0}";
  std::string _maxLevelTextFormat = "Level Max";
  std::string _maxNextLevelTextFormat = "Level Max";
  Ref<TextUniversal> _currentLevelText;
  Ref<TextUniversal> _nextLevelText;
  Ref<TextUniversal> _experienceText;
  std::string _experienceTextFormat = "{0}/{1}";
  Ref<Image> _currentFillBar;
  Ref<Image> _fallingFillBar;  // behind it, shows where it goes or comes from
  Ref<SwitchableUiElementBase> _maxLevelSwitcher;
  bool _isFillableMaxLevel = false;  // the top is reached when its value is
  std::vector<std::unique_ptr<CommonProgressionUiExt>> _exts;

  bool _isCreated = false;
  Ref<CommonProgressionController> _controller;
  Ref<ICanvasVisual> _visual;
  Task<> _changing;
  Listeners _heard;
};

/// On a screen whose show data has the progression.
class CommonProgressionUiScreenComponent : public CommonProgressionUiControllerBase, public IScreenComponent {
  FIELDS(CommonProgressionUiScreenComponent, CommonProgressionUiControllerBase)
 public:
  void Show() override;
  void Hide() override { Dispose(); }
};

}  // namespace game
