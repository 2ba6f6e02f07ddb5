/*
 * Moves a target between two places, in one of three spaces: anchored, local or world. The shared
 * base resolves the wanted place, limits it to the chosen axes and works through the virtual
 * GetPosition and ForceSetPosition, which each space implements. The anchored kind also builds its
 * own tween, on the rectangle itself. Places marked as kept are read from the target and written
 * into the settings before the wanted value is looked up.
 */
#include "ui/animation/kinds/Move.h"

#include "core/scene/ComplexTransform.h"
#include "engine/ui/RectTransform.h"

namespace game {

REGISTER(MoveUiTweenSettings)
REGISTER(AnchoredMoveUiTweenSettings)
REGISTER(LocalMoveUiTweenSettings)
REGISTER(WorldMoveUiTweenSettings)

Tween MoveUiAnimationTween::MakeTween(AnimationTargetValueType direction, float seconds) {
  // Both member pointers name virtual methods, so the tween reaches the overrides of the actual
  // space.
  return Tween::To(this, &MoveUiAnimationTween::GetPosition, &MoveUiAnimationTween::ForceSetPosition,
                   GetTargetValueByType(direction), seconds)
      .Only(MoveUiSettings().AxisConstraint);
}

void MoveUiAnimationTween::ForceSetTargetValue(AnimationTargetValueType direction) {
  const glm::vec3 wanted = GetTargetValueByType(direction);
  // A jump sets all three coordinates at once, so the current position is merged in for the axes
  // that AxisConstraint leaves out.
  ForceSetPosition(OnAxes(MoveUiSettings().AxisConstraint, GetPosition(), wanted));
}

glm::vec3 MoveUiAnimationTween::GetTargetValueByType(AnimationTargetValueType direction) {
  MoveUiTweenSettings& settings = MoveUiSettings();
  // The flags are bits and can be combined: 3 keeps both places. With Start (1) and the target at
  // (5, 0, 0), StartValue becomes (5, 0, 0) while EndValue stays as configured. This happens on
  // each call, so a kept place follows the target from play to play.
  const int keep = int(settings.KeepValueType);
  if (keep & int(KeepUiTweenValueType::Start)) settings.StartValue = GetPosition();
  if (keep & int(KeepUiTweenValueType::End)) settings.EndValue = GetPosition();
  return ValueOf(direction);
}

void WorldMoveUiAnimationTween::SetTargetImpl(SceneObject& target) { _complex = target.Get<ComplexTransform>(); }

glm::vec3 WorldMoveUiAnimationTween::GetPosition() const {
  // A composite transform takes precedence over the plain one, here and in ForceSetPosition. Both
  // must choose alike, or the tween would read one value and write another.
  if (_complex) return _complex->Positions.GetValue(MoveUiSettings().ComplexKey);
  return Target ? Target->GetTransform().Position() : glm::vec3(0);
}

void WorldMoveUiAnimationTween::ForceSetPosition(const glm::vec3& position) {
  if (_complex)
    _complex->Positions.SetValue(MoveUiSettings().ComplexKey, position);
  else if (Target)
    Target->GetTransform().SetPosition(position);
}

namespace {

class AnchoredMoveUiAnimationTween : public MoveUiAnimationTween {
 public:
  using MoveUiAnimationTween::MoveUiAnimationTween;
  // Jumps keep the depth, plays move it.
  glm::vec3 GetPosition() const override { return glm::vec3(_rect ? _rect->AnchoredPosition() : glm::vec2(0), 0); }
  void ForceSetPosition(const glm::vec3& position) override {
    if (_rect) _rect->SetAnchoredPosition(position);
  }

 protected:
  void SetTargetImpl(SceneObject& target) override { _rect = RectOf(target); }
  Tween MakeTween(AnimationTargetValueType direction, float seconds) override {
    if (!_rect) return {};
    // Animates the three-dimensional anchored position of the rectangle, bypassing the GetPosition
    // and ForceSetPosition pair that jumps use.
    return Tween::To(_rect.Get(), &RectTransform::AnchoredPosition3D, &RectTransform::SetAnchoredPosition3D,
                     GetTargetValueByType(direction), seconds)
        .Only(MoveUiSettings().AxisConstraint);
  }

 private:
  Ref<RectTransform> _rect;
};

class LocalMoveUiAnimationTween : public MoveUiAnimationTween {
 public:
  using MoveUiAnimationTween::MoveUiAnimationTween;
  glm::vec3 GetPosition() const override { return Target ? Target->GetTransform().LocalPosition() : glm::vec3(0); }
  void ForceSetPosition(const glm::vec3& position) override {
    if (Target) Target->GetTransform().SetLocalPosition(position);
  }
};

}  // namespace

std::unique_ptr<UiAnimationTweenBase> AnchoredMoveUiTweenSettings::TweenImplementation() {
  return std::make_unique<AnchoredMoveUiAnimationTween>(*this);
}
std::unique_ptr<UiAnimationTweenBase> LocalMoveUiTweenSettings::TweenImplementation() {
  return std::make_unique<LocalMoveUiAnimationTween>(*this);
}
std::unique_ptr<UiAnimationTweenBase> WorldMoveUiTweenSettings::TweenImplementation() {
  return std::make_unique<WorldMoveUiAnimationTween>(*this);
}

}  // namespace game
