#pragma once
#include "levels/model/CommonLevelExt.h"

namespace game {

class BoundsContainer;
class Character;
class DynamicUiElementsSequence;
class PlayerCharacterImplementation;

/// On a second try the player comes flying in; the first touch puts him in his place.
class ReviveStealthLevelExt : public CommonLevelExt {
  FIELDS(ReviveStealthLevelExt, CommonLevelExt, _spawnPoint, _reviveAnimation)
 protected:
  void CreateImpl() override;
  void PostInitializeImpl() override;
  void DisposeImpl() override;

 private:
  void PhysicsStep();
  void InputSwitched(bool isActive);
  void FinishReviveAnimation();

  Ref<Transform> _spawnPoint;
  Ref<DynamicUiElementsSequence> _reviveAnimation;

  bool _isRevive = false;
  bool _isAnimating = false;
  Ref<Character> _player;
  Ref<PlayerCharacterImplementation> _playerImpl;
  glm::vec3 _playerDefaultPosition{0};
  glm::vec3 _offset{0};        // from the player to his hips
  glm::vec3 _weaponOffset{0};  // from there to his weapon
};

/// The camera follows the player's weapon within the bounds of the level.
class CameraStealthLevelExt : public CommonLevelExt {
  FIELDS(CameraStealthLevelExt, CommonLevelExt, _cameraPoint, _boundsContainer)
 protected:
  void InitializeImpl() override;

 private:
  void RefreshCameraPoint();

  Ref<Transform> _cameraPoint;
  Ref<BoundsContainer> _boundsContainer;
};

}  // namespace game
