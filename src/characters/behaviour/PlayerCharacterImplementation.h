#pragma once
#include "characters/CharacterState.h"
#include "characters/behaviour/BlowSettings.h"
#include "characters/behaviour/CharacterImplementation.h"
#include "characters/weapons/WeaponInputInfo.h"
#include "core/events/Listeners.h"
#include "core/time/TimeChangeInfo.h"
#include "core/utils/MinMax.h"
#include "levels/damage/DamageInfo.h"
#include "ui/input/CommonInputReader.h"

namespace game {

/// Led by a finger: a press slows the time and takes the figure to its weapon, a drag aims, a release throws.
class PlayerCharacterImplementation : public CharacterImplementation {
  FIELDS(PlayerCharacterImplementation, CharacterImplementation, _inputReader, _throwTimeScale, _defaultTimeScale,
         _dragOffsets, _blows)
 public:
  /// Of all changes of the time that are made here.
  static constexpr const char* Key = "player_ingame";

  Event<bool> OnSwitchInputActivityEvent;
  /// Against the throw, as a bow is drawn; the magnitude is 0 to 1.
  Event<const WeaponInputInfo&> OnChangeInfoEvent;

  bool IsDragging() const { return _isDragging; }
  /// Of his weapon.
  virtual glm::vec3 WorldObjectPosition() const;

  /// The rarer his skin, the better he dances.
  CheerType Cheer() const override;
  void Initialize() override;
  void Dispose() override;
  void StartLevel() override;
  void OnKilled() override;
  void BlockAll() override;
  void FinishLevel() override;

 protected:
  virtual void PointerDown(const glm::vec2& position);
  virtual void PointerUp();
  virtual void AnybodyDamaged(DamageInfo& info);
  bool ShouldDamageTimeScale = true;  // a hit is felt as a short pause

 private:
  void Drag(const NewInputInfo& info);
  void FinishDrag();
  void StateChanged(CharacterState state);
  void SwitchDraggingActivity(bool isDragging);
  void StopDamageAffect();
  void Feel(const BlowInfo& blow);
  Task<> DamageAffect(float seconds, TimeChangeInfo back);
  void ReleaseTime();

  Ref<CommonInputReader> _inputReader;  // its own object's, when unset
  TimeChangeInfo _throwTimeScale = TimeChangeInfo::To(0.15f, 0.1f);
  TimeChangeInfo _defaultTimeScale = TimeChangeInfo::To(1, 0.1f);
  MinMaxFloat _dragOffsets{10, 160};  // pixels of the screen
  Ref<BlowSettings> _blows;

  WeaponInputInfo _currentInfo;
  Task<> _damageAffect;
  bool _isDragging = false;
  Listeners _heard;
};

}  // namespace game
