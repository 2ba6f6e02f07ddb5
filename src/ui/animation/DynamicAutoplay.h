#pragma once
#include "ui/animation/DynamicShowHideUiElementsSequence.h"
#include "ui/progress/ProgressUiElementBase.h"

namespace game {

/// Plays an animation of its own accord: once, there and back, or without end.
class DynamicAutoplayInfo {
 public:
  VALUE(DynamicAutoplayInfo, _sequence, _isLoop, _isPingPong)

  DynamicShowHideUiElementsSequence& Sequence() { return _sequence; }
  void Create() { _sequence.Create(); }
  /// The owner is the component that holds this value.
  void StartAnimate(Object& owner);
  void Close() { _sequence.Close(); }

 private:
  void FinishAnimate(Object& owner);

  DynamicShowHideUiElementsSequence _sequence;
  bool _isLoop = false;
  bool _isPingPong = false;  // hides after each show
};

/// Plays while its screen is shown.
class DynamicAutoPlayScreen : public Component, public IScreenComponent {
  FIELDS(DynamicAutoPlayScreen, Component, _autoplayInfo)
 public:
  void Create() override { _autoplayInfo.Create(); }
  void Show() override { _autoplayInfo.StartAnimate(*this); }
  void Hide() override { _autoplayInfo.Close(); }

 private:
  DynamicAutoplayInfo _autoplayInfo;
};

/// Stirs when the progress changes; changes during its play are not missed but seen as one.
class DynamicProgressUiElement : public ProgressUiElementBase {
  FIELDS(DynamicProgressUiElement, ProgressUiElementBase, _autoplayInfo)
 public:
  void Create() override { _autoplayInfo.Create(); }
  void Hide() override { _autoplayInfo.Close(); }
  void ApplyProgress(float progress) override;

 private:
  DynamicAutoplayInfo _autoplayInfo;
};

}  // namespace game
