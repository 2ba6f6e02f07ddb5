#pragma once
#include "characters/sight/VisionBase.h"
#include "core/events/Listeners.h"

namespace game {

class Character;
class CharacterTargetingControllerBase;

/// The cone of an opponent, as wide and long as he really sees.
class CustomEnemyVision : public VisionBase {
  FIELDS(CustomEnemyVision, VisionBase, _damageController)
 public:
  float FovAngle() const override;
  float VisionDistance() const override;

  void OnFieldsSet() override;
  void OnEnabled() override;
  void OnDisabled() override;

 protected:
  void Refresh(float deltaTime) override;

 private:
  void OnSwitchTargeting(Character&, bool isVisible) { SetColorVision(isVisible); }

  Ref<CharacterTargetingControllerBase> _damageController;
  Listeners _heard;
};

/// Switches that cone, and an alarm over the head of who sees somebody.
class CustomEnemyVisionController : public Component {
  FIELDS(CustomEnemyVisionController, Component, _customEnemyVision, _autoDamageController, _alertObject)
 public:
  void Initialize();
  void Dispose();
  void SetCustomEnemyVisionState(bool isActive);
  void SetAlerted(bool isAlerted);

 private:
  void OnSwitchTargeting(Character&, bool isVisible);

  Ref<CustomEnemyVision> _customEnemyVision;
  Ref<CharacterTargetingControllerBase> _autoDamageController;
  Ref<SceneObject> _alertObject;
  Listeners _heard;
};

}  // namespace game
