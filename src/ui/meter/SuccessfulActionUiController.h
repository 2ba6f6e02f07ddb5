#pragma once
#include "core/utils/MinMax.h"
#include "engine/assets/Asset.h"
#include "engine/tween/Tween.h"
#include "ui/IScreenComponent.h"

namespace engine {
class RectTransform;
}

namespace game {

enum class SuccessfulActionType : int32_t { None = 0, Perfect = 1, Medium = 2, Bad = 3 };
ENUM(SuccessfulActionType, None, Perfect, Medium, Bad)

/// One band of a meter, and what it is worth to stop there.
struct SuccessfulActionInfo {
  VALUE(SuccessfulActionInfo, ActionType, MaxRatio, ResultValue)
  SuccessfulActionType ActionType = SuccessfulActionType::None;
  float MaxRatio = 1;
  float ResultValue = 1;
};

class SuccessfulActionSettings : public Asset {
  FIELDS(SuccessfulActionSettings, Asset, actions)
 public:
  std::vector<SuccessfulActionInfo> actions;  // from the left
  /// None beyond the last band.
  const SuccessfulActionInfo* TypeForRatio(float ratio) const;
};

/// A mark that sweeps to and fro until it is stopped. Where it stands then is how well the player did.
class SuccessfulActionUiController : public Component, public IScreenComponent {
  FIELDS(SuccessfulActionUiController, Component, _movingTransform, _settings, _runSpeed, _runEase, _startRatio,
         _useRatioForResult)
 public:
  void Show() override;
  void Hide() override { StopRunTweener(); }
  void Run();
  void StopRunTweener();
  /// Where it stopped; none beyond the last band.
  const SuccessfulActionInfo* Stop();
  /// What stopping now would be worth.
  float CurrentResult() const;

  virtual float CurrentRatio() const = 0;
  virtual float CurrentValue() const = 0;
  virtual void SetCurrentValue(float value) = 0;
  virtual void ApplyRatio(float ratio) = 0;

 protected:
  Ref<RectTransform> _movingTransform;

 private:
  const SuccessfulActionInfo* CurrentBand() const;

  Ref<SuccessfulActionSettings> _settings;
  float _runSpeed = 1;  // seconds from one end to the other
  engine::Ease _runEase = engine::Ease::Linear;
  float _startRatio = 0.75f;
  bool _useRatioForResult = true;  // else by the plain value
  Tween _tweener;
};

/// An arrow on a bar.
class AnchoredPositionSuccessfulActionUiController : public SuccessfulActionUiController {
  FIELDS(AnchoredPositionSuccessfulActionUiController, SuccessfulActionUiController, _arrowRootRect)
 public:
  float CurrentRatio() const override { return CurrentValue() / _rootRectSize; }
  float CurrentValue() const override;
  void SetCurrentValue(float value) override;
  void ApplyRatio(float ratio) override { SetCurrentValue(_rootRectSize * ratio); }

 protected:
  void Create() override;

 private:
  Ref<RectTransform> _arrowRootRect;
  float _rootRectSize = 1;
};

/// A needle between two angles.
class RotationSuccessfulActionUiController : public SuccessfulActionUiController {
  FIELDS(RotationSuccessfulActionUiController, SuccessfulActionUiController, _angles)
 public:
  float CurrentRatio() const override { return _angles.RatioByValue(_angle, 1); }
  float CurrentValue() const override { return _angle; }
  void SetCurrentValue(float value) override;
  void ApplyRatio(float ratio) override { SetCurrentValue(_angles.ValueByRatio(ratio)); }

 private:
  MinMaxFloat _angles;
  float _angle = 0;  // a rotation forgets full turns
};

}  // namespace game
