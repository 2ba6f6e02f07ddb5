#pragma once
#include "ui/animation/kinds/Axes.h"

namespace game {

class ComplexTransform;

/// Which of the two places are where the target stands anyway.
enum class KeepUiTweenValueType : int32_t { None = 0, Start = 1, End = 2 };
ENUM(KeepUiTweenValueType, None, Start, End)

/// From place to place.
class MoveUiTweenSettings : public UiTweenSettings {
  FIELDS(MoveUiTweenSettings, UiTweenSettings, StartValue, EndValue, KeepValueType, AxisConstraint, ComplexKey)
 public:
  glm::vec3 StartValue{0};
  glm::vec3 EndValue{0};
  KeepUiTweenValueType KeepValueType = KeepUiTweenValueType::None;
  engine::AxisConstraint AxisConstraint = kAllAxes;  // the others stay with whoever else moves the target
  std::string ComplexKey;                            // in the world, of the contribution to a composite transform
};

class MoveUiAnimationTween : public UiAnimationTween<MoveUiTweenSettings> {
 public:
  using UiAnimationTween::UiAnimationTween;
  MoveUiTweenSettings& MoveUiSettings() const { return KindSettings(); }

  virtual glm::vec3 GetPosition() const = 0;
  virtual void ForceSetPosition(const glm::vec3& position) = 0;
  void ForceSetTargetValue(AnimationTargetValueType direction) override;

 protected:
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override;
  /// Takes over the places that are to be kept first.
  glm::vec3 GetTargetValueByType(AnimationTargetValueType direction);
};

/// In the world; with a composite transform, only what the key contributes to it.
class WorldMoveUiAnimationTween : public MoveUiAnimationTween {
 public:
  using MoveUiAnimationTween::MoveUiAnimationTween;
  glm::vec3 GetPosition() const override;
  void ForceSetPosition(const glm::vec3& position) override;

 protected:
  void SetTargetImpl(SceneObject& target) override;

 private:
  Ref<ComplexTransform> _complex;
};

/// Moves a rectangle by its anchored position.
class AnchoredMoveUiTweenSettings : public MoveUiTweenSettings {
  FIELDS(AnchoredMoveUiTweenSettings, MoveUiTweenSettings)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

/// Moves relative to the parent.
class LocalMoveUiTweenSettings : public MoveUiTweenSettings {
  FIELDS(LocalMoveUiTweenSettings, MoveUiTweenSettings)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

/// Moves in the world.
class WorldMoveUiTweenSettings : public MoveUiTweenSettings {
  FIELDS(WorldMoveUiTweenSettings, MoveUiTweenSettings)
 public:
  std::unique_ptr<UiAnimationTweenBase> TweenImplementation() override;
};

}  // namespace game
