#pragma once
#include "characters/CharacterState.h"
#include "characters/exts/CharacterExtensionBase.h"

namespace game {

class CustomEnemyVisionController;

/// An opponent whose cone of sight is drawn.
class VisionCharacterExt : public CharacterExtensionBase {
  FIELDS(VisionCharacterExt, CharacterExtensionBase, _visionController)
 public:
  CustomEnemyVisionController* VisionController() const { return _visionController; }

 protected:
  void InitializeImpl() override;
  void DisposeImpl() override;

 private:
  void StateChanged(CharacterState state);

  Ref<CustomEnemyVisionController> _visionController;
};

/// The boss of a stealth level.
class StealthBossCharacterExt : public CharacterExtensionBase {
  FIELDS(StealthBossCharacterExt, CharacterExtensionBase)
 public:
  /// The player was found, or has died: he stops, and laughs.
  void Win();

 protected:
  void CreateImpl() override;

 private:
  Ref<VisionCharacterExt> _visionExt;
};

}  // namespace game
