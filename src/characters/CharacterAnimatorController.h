#pragma once
#include "core/Engine.h"
#include "engine/animation/Animator.h"

namespace game {

/// Hears the clips of a figure's animator.
class CharacterAnimatorEventHandler : public Component {
  FIELDS(CharacterAnimatorEventHandler, Component)
 public:
  /// The moment of an attack's clip at which it leaves the hand. Each listener hears one attack.
  Event<> OnAttackEvent;
  void OnAttack() { OnAttackEvent.RaiseOnce(); }
};

/// How somebody shows that he has won.
enum class CheerType : int32_t { Leaps = 0, RareDance = 1, EpicDance = 2, LegendaryDance = 3, Laughs = 4, Bows = 5 };

/// A figure's animator, by the words of the game.
class CharacterAnimatorController : public Component {
  FIELDS(CharacterAnimatorController, Component, _animator, _speedLerp, _eventHandler, _getUpDuration, _props)
 public:
  static constexpr const char* SpeedParameter = "Speed";
  static constexpr const char* AttackParameter = "Attack";
  static constexpr const char* ArenaStateParameter = "ArenaState";
  static constexpr const char* AimingParameter = "IsAiming";
  static constexpr const char* FallingParameter = "IsFalling";
  static constexpr const char* JoyParameter = "Joy";

  engine::Animator* Animator() const { return _animator; }
  CharacterAnimatorEventHandler* EventHandler() const { return _eventHandler; }

  void Initialize();
  void Dispose() { _hasSpeedParameter = false; }
  bool IsAttack() const { return _isAttack; }
  void SetIsAttack(bool isAttack);
  void SetIsAiming(bool isAiming);
  /// Nothing carries him, and he is no ragdoll.
  void SetIsFalling(bool isFalling);
  void SetAvatar(Avatar* avatar);
  void SetTrigger(const std::string& name);
  void SwitchActivity(bool isActive);
  /// As soon as it is active again.
  void GetUp(bool isOnBack);
  bool IsGettingUp() const;
  /// At once, also while the figure is a ragdoll.
  void TakePose(const std::string& state);
  /// 0 stands, 1 runs; it gets there softly.
  void SetSpeed(float speed) { _targetSpeed = std::clamp(speed, 0.f, 1.f); }
  void SetClip(const std::string& clipName, AnimationClip* clip);
  /// The pose in which an opponent waits in the lobby.
  void SetArenaTrigger(int positionNumber);
  void Cheer(CheerType type);

  void OnFrame() override;

 private:
  Ref<engine::Animator> _animator;  // its own object's, when unset
  float _speedLerp = 0.1f;
  Ref<CharacterAnimatorEventHandler> _eventHandler;
  float _getUpDuration = 0.25f;          // from wherever the fall has left it
  std::vector<Ref<SceneObject>> _props;  // which clips put into his hands; whoever falls has lost them

  float _targetSpeed = 0, _currentSpeed = 0;
  bool _hasSpeedParameter = false;
  bool _isAttack = false;
  bool _isFalling = false;
  uint64_t _fellInFrame = 0;
};

}  // namespace game
