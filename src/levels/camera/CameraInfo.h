#pragma once
#include "core/Engine.h"
#include "core/loop/MainGameBehaviour.h"
#include "core/utils/MinMax.h"
#include "core/utils/VectorUtills.h"
#include "engine/maths/Curve.h"

namespace game {

/// Names of the ways of looking that code switches to; a rig may have others.
struct CameraTypes {
  static constexpr const char* Empty = "";
  static constexpr const char* DefaultCamera = "Default";
  static constexpr const char* Menu = "Menu";  // before the level starts
  static constexpr const char* PlayerKilled = "PlayerKilledCamera";
  static constexpr const char* LastBlow = "LastBlowCamera";  // on whom it hit
  static constexpr const char* PlayerWon = "PlayerWonCamera";
  static constexpr const char* ShopCharacter = "ShopCharacter";
  static constexpr const char* ShopWeapon = "ShopWeapon";
  static constexpr const char* ArenaShop = "ArenaShop";
  static constexpr const char* BonusChestOpen = "BonusChestOpen";
};

/// A switch of its own for those who come from certain ways of looking.
struct CameraCustomSwitchSettings {
  VALUE(CameraCustomSwitchSettings, PrevCameraTypes, SwitchDuration, SwitchFollowSpeed, SwitchLookSpeed)
  std::vector<std::string> PrevCameraTypes;
  float SwitchDuration = 0;
  float SwitchFollowSpeed = 0;
  float SwitchLookSpeed = 0;
};

/// One way of looking at the target, known by its name.
struct CameraInfo {
  VALUE(CameraInfo, Type, PositionOffset, Angle, FollowSpeed, LookSpeed, SwitchDuration, SwitchAxis, SwitchSettings,
        SwitchPositionCurve, SwitchRotationCurve, UseUnscaledSwitch, SmoothSpeedsChangeDurationAfterSwitch,
        SmoothSpeedsChangeCurve, UseGlobal, IsUnscaleFollowTime, IsUnscaleLookTime, IsOrtographic, UpdateType,
        ShouldClampDeltaTime, ClampFollowDeltaTime, ClampLookDeltaTime)
  std::string Type;
  glm::vec3 PositionOffset{0, 0, 10};  // from the target to the camera
  glm::vec3 Angle{0, 180, 0};
  // Parts of the way that is left, a second.
  float FollowSpeed = 5;
  float LookSpeed = 5;

  float SwitchDuration = 0.5f;
  VectorAxis SwitchAxis = VectorAxis::All;  // of the offset; on the others it becomes 0
  CameraCustomSwitchSettings SwitchSettings;
  Curve SwitchPositionCurve;
  Curve SwitchRotationCurve;
  bool UseUnscaledSwitch = false;
  // From the speeds of a switch back to its own.
  float SmoothSpeedsChangeDurationAfterSwitch = 0;
  Curve SmoothSpeedsChangeCurve;

  bool UseGlobal = true;  // else relative to the rig's parent
  bool IsUnscaleFollowTime = true;
  bool IsUnscaleLookTime = true;
  bool IsOrtographic = false;
  LoopUpdateType UpdateType = LoopUpdateType::Late;
  bool ShouldClampDeltaTime = false;
  MinMaxFloat ClampFollowDeltaTime;
  MinMaxFloat ClampLookDeltaTime;
};

struct CameraShakeInfo {
  VALUE(CameraShakeInfo, Duration, Amount, DecreaseFactor, IsUnscale)
  float Duration = 0.2f;     // seconds
  float Amount = 0.1f;       // at most so far away
  float DecreaseFactor = 0;  // lost of that in a second
  bool IsUnscale = false;

  static CameraShakeInfo Default() { return {}; }
};

struct SwitchSizeCameraInfo {
  float Duration = 0;
  float Value = 0;
  engine::Curve Curve{};
  engine::Callback<> Callback{};
  bool IsForce = false;
};

}  // namespace game
