#pragma once
#include "characters/exts/CharacterExtensionBase.h"
#include "engine/tween/Tween.h"

namespace game {

struct CommonLevelFinishInfo;

/// Turns a part of the figure a little towards the side that the figure faces.
class AdditionalRotationCharacterExt : public CharacterExtensionBase {
  FIELDS(AdditionalRotationCharacterExt, CharacterExtensionBase, _root, _target, _angle, _duration)
 public:
  void SetIsLeft(bool isLeft);
  /// To the side on which it is.
  void Rotate() { Turn(_isLeft ? _angle : -_angle); }

  void Refresh(float deltaTime) override;

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void LevelFinished(const CommonLevelFinishInfo& info);
  void Turn(float angle);

  Ref<Transform> _root;    // whose side counts
  Ref<Transform> _target;  // which is turned
  float _angle = 0;        // degrees
  float _duration = 0.2f;

  bool _isLeft = false;
  bool _isActive = false;
  Tween _rotation;
};

}  // namespace game
